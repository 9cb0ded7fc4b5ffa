/*
 * Draws one booster as a picture with a counter. The overload for a reward looks up the sprite by
 * the booster's name, hides the whole object when there is none, and otherwise hands over to the
 * overload that sets the picture and the counter. A timer, if there is one, is set up last and
 * decides whether the counter stays visible.
 */
#include "game/screens/shop/contents/BundleBoosterView.h"

#include "engine/assets/Assets.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/TextStyle.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/BoosterCategory.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BundleBoosterView, "Rerorod.Common.UI.Shop.BundleBoosterView") {
    type.base<Engine::Component>();
    type.member("CounterText", &BundleBoosterView::CounterText);
    type.member("Image", &BundleBoosterView::Image);
    type.member("Timer", &BundleBoosterView::Timer);
    type.member("EndlessTextSize", &BundleBoosterView::EndlessTextSize);
    type.member("DefaultTextSize", &BundleBoosterView::DefaultTextSize);
    type.member("DisableSetNativeSize", &BundleBoosterView::DisableSetNativeSize);
    type.member("AddXToCounter", &BundleBoosterView::AddXToCounter);
    type.member("IsForceLeftAlignment", &BundleBoosterView::IsForceLeftAlignment);
}

void BundleBoosterView::Init(int32_t count, const Engine::Asset<Engine::Sprite>& sprite,
                             const std::string& outlineMaterial, RewardItemType type) {
    Image->Sprite = sprite;
    Image->Material =
        outlineMaterial.empty() ? Engine::Material::Plain() : Engine::Assets::Get().Material(outlineMaterial);
    // Comes after the sprite is set, since the native size is that of the current sprite.
    if (!DisableSetNativeSize) Image->SetNativeSize();

    const bool isEndless = type == RewardItemType::EndlessBooster;
    CounterText->FontSize = static_cast<float>(isEndless ? EndlessTextSize : DefaultTextSize);
    // Only an endless booster without IsForceLeftAlignment is centred.
    CounterText->Horizontal = isEndless && !IsForceLeftAlignment ? Engine::HorizontalAlignment::Center
                                                                 : Engine::HorizontalAlignment::Left;
    // A count of 3 reads "x3" with AddXToCounter and "3" without; an endless booster ignores the
    // count.
    CounterText->Value = isEndless ? "∞" : Runtime::Format(AddXToCounter ? "x{0}" : "{0}", count);
}

void BundleBoosterView::Init(const RewardItemInfo& booster, const ShopMultiBoosterSpriteSetup& sprites,
                             const std::string& outlineMaterial) {
    const auto sprite =
        sprites.GetSingleBoostSprite(BoosterTypeExtensions::GetBoosterTypeByName(booster.Name));
    // Set both ways, so that a view hidden for one booster comes back when it is reused for
    // another.
    Owner().SetActive(sprite != nullptr);
    if (!sprite) return;
    Init(booster.Value, sprite, outlineMaterial, booster.Type);
    if (!Timer) return;
    Timer->SetupStaticTimer(&booster);
    // Must follow the timer's setup, as the counter shows only when the timer has ended up
    // inactive.
    CounterText->Owner().SetActive(!Timer->Owner().IsActive());
}

}  // namespace Rerorod
