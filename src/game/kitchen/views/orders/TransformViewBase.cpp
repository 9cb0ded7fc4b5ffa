/*
 * Registers the adjustments and the view that applies them: ShowOrder saves the object's pose and
 * applies the change for the food's level, and Hide restores it.
 */
#include "game/kitchen/views/orders/TransformViewBase.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TransformInfo, "Rerorod.Kitchen.Food.FoodView.TransformInfo") {
    type.member("Position", &TransformInfo::Position);
    type.member("Rotation", &TransformInfo::Rotation);
    type.member("Scale", &TransformInfo::Scale);
}

DESCRIBE(TransformOrderView, "Rerorod.Kitchen.Food.FoodView.TransformOrderView") {
    type.base<Engine::Component>();
    type.member("LevelTransforms", &TransformOrderView::LevelTransforms);
}

}  // namespace Rerorod
