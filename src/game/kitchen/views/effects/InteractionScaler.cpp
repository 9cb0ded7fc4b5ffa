/*
 * Makes a group of items react to touch: each tap on the listener shrinks them at once and tweens
 * them back. Init makes the subscription, so taps before it have no effect here.
 */
#include "game/kitchen/views/effects/InteractionScaler.h"

#include "engine/motion/TransformTweens.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(InteractionScaler, "Rerorod.Kitchen.Views.InteractionScaler") {
    type.base<BaseLevelComponent>();
    type.member("ScalingItemsTransform", &InteractionScaler::ScalingItemsTransform);
    type.member("TapListener", &InteractionScaler::TapListener);
    type.member("ItemsInScale", &InteractionScaler::ItemsInScale);
    type.member("ItemsOutScale", &InteractionScaler::ItemsOutScale);
    type.member("RestoreScaleDuration", &InteractionScaler::RestoreScaleDuration);
    type.member("ScaleEase", &InteractionScaler::ScaleEase);
}

void InteractionScaler::Init(LevelStarter&) {
    TapListener->OnTap.Subscribe(this, {this, &InteractionScaler::OnTap});
}

void InteractionScaler::OnTap(const Engine::PointerEvent&) {
    for (const auto& item : ScalingItemsTransform) {
        // Set before the tween is made, so that it has a way to go: with the default fields from
        // 0.95 to 1 in 0.2 seconds. The item's earlier scale is overwritten, not multiplied.
        item->Transform.LocalScale = {ItemsInScale, ItemsInScale, ItemsInScale};
        Engine::ScaleTo(*item, ItemsOutScale, RestoreScaleDuration).SetEase(ScaleEase);
    }
}

}  // namespace Rerorod
