/*
 * Gives banner-aware views their shared measurements and their timing. OnStart subscribes to
 * banner changes and schedules a first layout for the end of the frame, and subclasses do the
 * actual work in Arrange. They combine IsBannerEnabled, CanvasFor and GetBannerHeightInUnits to
 * learn whether to make room and how much.
 */
#include "game/screens/ads/BaseBannerView.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/basics/Configs.h"
#include "game/basics/ScaleUtilsIOS.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/providers/IAdvertisementProvider.h"
#include "game/core/state/GameState.h"
#include "game/events/AdEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

float BaseBannerView::GetBannerHeightPx() {
    constexpr float heightInPoints = 50;
    // Density relative to Android's 160 dpi baseline: 480 dpi gives 3 pixels per point, hence 150
    // pixels.
    const float pixelsPerPoint = Engine::Device::Shared().Profile.Screen.Dpi / 160;
    if (Configs::IsAndroid()) return pixelsPerPoint * heightInPoints;
    // Platforms other than Android and iOS get 0 here, but GetBannerHeightInUnits still adds its
    // margins, so callers must check IsBannerEnabled if they want no gap.
    return Configs::IsIos() ? ScaleUtilsIOS::GetScaleFactor() * heightInPoints : 0;
}

float BaseBannerView::GetDynamicOffset(float baseValue) {
    const Engine::Vector2 screen = Engine::ScreenSize();
    // The limit is strict: a ratio of exactly 0.75 keeps the base value, and 0.8 turns 24 into
    // 28.8.
    return screen.X / screen.Y > 0.75f ? baseValue * 1.2f : baseValue;
}

float BaseBannerView::GetBannerHeightInUnits(const Engine::SceneObject& canvas) {
    // The canvas has its own scale, so the pixel height is converted by its share of the screen:
    // 150 of 2400 pixels on a canvas 1600 high is 100 units.
    const float banner = GetBannerHeightPx() / Engine::ScreenSize().Y * canvas.Transform.GetSize().Y;
    return GetDynamicOffset(BannerBackOffsetToSolidPixels) + banner + GetDynamicOffset(OffsetFromTop);
}

bool BaseBannerView::IsBannerEnabled() {
    if (!GameState::Find()) return false;
    const AdvertisementController& ads = *GameState::Instance().AdvertisementController;
    // May be null, in which case the level check alone decides, provided banners are enabled.
    const IAdvertisementProvider* provider = ads.ActiveProvider();
    // Beginners get none yet. One that is there stays, whatever the level.
    return ads.IsBannerEnabled() &&
           ((provider && provider->IsBannerVisible()) ||
            ads.IsPlacementAvailableForCurrentLevel(AdvertisementController::BannerPlacementName));
}

void BaseBannerView::OnStart() {
    QL::EventManager::Subscribe<BannerStateChanged>(this, {this, &BaseBannerView::OnBannerStateChanged});
    ArrangeAtFrameEnd().Forget();
}

Engine::Task<> BaseBannerView::ArrangeAtFrameEnd() {
    const bool isThere = co_await Engine::FrameEnd(LifeToken());
    if (isThere) Arrange();
}

const Engine::SceneObject& BaseBannerView::CanvasFor(const Engine::Component& view,
                                                     const Engine::Ref<Engine::SceneObject>& named) {
    return named ? *named : Engine::Canvas::Of(view.Owner())->Root().Owner();
}

}  // namespace Rerorod
