/*
 * Presents one reward by popping up its icon and its number, and later counts that number on.
 * PlayAppearingAnimationAsync resets the item and sets the starting number, and
 * PlaySetNewValueAnimation then counts from whatever number the counter holds. The motion itself
 * is left to the two appear providers and the counter provider.
 */
#include "game/screens/level/effects/WinWindowRewardItemView.h"

#include "game/common_ui/InOutAnimationEffect.h"
#include "game/core/sound/SoundHelper.h"
#include "game/screens/level/effects/CounterAnimationProvider.h"
#include "game/screens/level/effects/ItemAppearAnimationProvider.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowRewardItemView, "Rerorod.Windows.Kitchen.WinWindowRewardItemView") {
    type.base<Engine::Component>();
    type.member("BackgroundAnimationWrapper", &WinWindowRewardItemView::BackgroundAnimationWrapper);
    type.member("IconAppearAnimationProvider", &WinWindowRewardItemView::IconAppearAnimationProvider);
    type.member("CounterAppearAnimationProvider", &WinWindowRewardItemView::CounterAppearAnimationProvider);
    type.member("CounterAnimationProvider", &WinWindowRewardItemView::CounterAnimationProvider);
    type.member("DefaultPosition", &WinWindowRewardItemView::DefaultPosition);
    type.member("AppearSound", &WinWindowRewardItemView::AppearSound);
}

void WinWindowRewardItemView::ResetView() {
    IconAppearAnimationProvider->Deinit();
    CounterAppearAnimationProvider->Deinit();
    Owner().SetActive(false);
    Owner().Transform.SetLocalPosition(DefaultPosition);
}

Engine::Task<> WinWindowRewardItemView::PlayAppearingAnimationAsync(int32_t initialValue) {
    ResetView();
    // ResetView has just switched this object off, and the appear providers switch on only their
    // own objects.
    Owner().SetActive(true);
    BackgroundAnimationWrapper->PlayAppearAnimation();
    // Set without animation, as the base from which a later count starts.
    CounterAnimationProvider->ForceSetCounter(initialValue);
    SoundHelper::PlaySound(AppearSound);
    // Both animations are started before either is awaited, so icon and number pop up together
    // instead of in turn.
    const auto icon = IconAppearAnimationProvider->AppearAsync();
    const auto counter = CounterAppearAnimationProvider->AppearAsync();
    co_await icon;
    co_await counter;
}

Engine::Promise<bool> WinWindowRewardItemView::PlaySetNewValueAnimation(int32_t newValue) {
    return CounterAnimationProvider->PlayCounterIncreaseAnimation(newValue, 0);
}

}  // namespace Rerorod
