/*
 * Shows the picture of an ordered food: the derived class chooses the sprite, and ShowOrder then
 * places, scales and turns it before it activates the object.
 */
#include "game/kitchen/views/orders/SpriteOrderViewBase.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteOrderViewBase, "Rerorod.Kitchen.Food.OrderView.SpriteOrderViewBase") {
    type.base<Engine::Component>();
    type.member("SortingOrder", &SpriteOrderViewBase::SortingOrder);
    type.member("UseNewOffsets", &SpriteOrderViewBase::UseNewOffsets);
    type.member("Offsets", &SpriteOrderViewBase::Offsets);
    type.member("Offset", &SpriteOrderViewBase::Offset);
    type.member("Scale", &SpriteOrderViewBase::Scale);
    type.member("Rotation", &SpriteOrderViewBase::Rotation);
}

// Adds up the rotations from the object to the root; the missing parent there ends the recursion
// with 0.
static float WorldRotationOf(const Engine::Ref<Engine::SceneObject>& object) {
    return object ? object->Transform.Rotation + WorldRotationOf(object->Parent()) : 0;
}

void SpriteOrderViewBase::ShowOrder(FoodController& food, const FoodControllers& foods) {
    Fc = &food;
    ShowSprite(CurrentSprite(foods));
    Picture().SetLocalPosition(
        UseNewOffsets ? FoodOffsetUtils::GetOffset(Offsets, static_cast<int32_t>(foods.size())) : Offset);
    Picture().LocalScale = {Scale, Scale, Scale};
    // Takes away what the picture inherits: a Rotation of 10 under objects turned by 30 in all
    // becomes -20.
    Picture().Rotation = Rotation - WorldRotationOf(&Owner());
    Owner().SetActive(true);
}

}  // namespace Rerorod
