/*
 * Computes how much room the banner takes at the bottom of the screen and lays out two kinds of
 * view around it. The base class subscribes to banner changes and also waits for the end of the
 * first frame; both routes lead to the virtual Arrange. There the safe rect lifts its lower edge,
 * while the runtime view places a frame and switches it on or off, both using the same height in
 * canvas units.
 */
#include "game/screens/ads/BannerViews.h"

#include "engine/tasks/Waits.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "game/basics/Configs.h"
#include "game/basics/ScaleUtilsIOS.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "game/events/AdEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

// Falls back to the object of the root canvas above the view, so the height is measured against
// the whole canvas and not a nested one.
const Engine::SceneObject& CanvasFor(const Engine::Component& view, const Engine::Ref<Engine::SceneObject>& named) {
    return named ? *named : Engine::Canvas::Of(view.Owner())->Root().Owner();
}

}  // namespace

DESCRIBE(BannerSafeRectAddon, "Rerorod.Room.UI.BannerSafeRectAddon") {
    type.base<Engine::Component>();
    type.member("CanvasRootRect", &BannerSafeRectAddon::CanvasRootRect);
}

DESCRIBE(RuntimeBannerView, "Rerorod.Room.UI.RuntimeBannerView") {
    type.base<Engine::Component>();
    type.member("ViewRoot", &RuntimeBannerView::ViewRoot);
    type.member("CanvasTransform", &RuntimeBannerView::CanvasTransform);
}

float BaseBannerView::GetBannerHeightPx() {
    constexpr float heightInPoints = 50;
    // Android counts 160 dpi as one pixel per point, so a 320 dpi screen gives 2 and a banner of
    // 100 pixels.
    const float pixelsPerPoint = Engine::Device::Shared().Profile.Screen.Dpi / 160;
    if (Configs::IsAndroid()) return pixelsPerPoint * heightInPoints;
    return Configs::IsIos() ? ScaleUtilsIOS::GetScaleFactor() * heightInPoints : 0;
}

float BaseBannerView::GetDynamicOffset(float baseValue) {
    const Engine::Vector2 screen = Engine::ScreenSize();
    // Width over height: 1600 by 2000 gives 0.8 and turns 12 into 14.4, while 1080 by 1920 gives
    // about 0.56 and keeps 12.
    return screen.X / screen.Y > 0.75f ? baseValue * 1.2f : baseValue;
}

float BaseBannerView::GetBannerHeightInUnits(const Engine::SceneObject& canvas) {
    // Pixels become a share of the screen height and then canvas units: 100 pixels of 2000 on a
    // canvas 1000 high make 50. With unwidened margins the result is 12 + 50 + 24 = 86.
    const float banner = GetBannerHeightPx() / Engine::ScreenSize().Y * canvas.Transform.GetSize().Y;
    return GetDynamicOffset(BannerBackOffsetToSolidPixels) + banner + GetDynamicOffset(OffsetFromTop);
}

bool BaseBannerView::IsBannerEnabled() {
    // Find guards the Instance call, so a scene without a game state simply reports no banner.
    return GameState::Find() && GameState::Instance().AdvertisementController->IsBannerEnabled();
}

void BaseBannerView::OnStart() {
    QL::EventManager::Subscribe<BannerStateChanged>(this, {this, &BaseBannerView::OnBannerStateChanged});
    ArrangeAtFrameEnd().Forget();
}

Engine::Task<> BaseBannerView::ArrangeAtFrameEnd() {
    // The wait is tied to this component's life token, and Arrange is skipped unless it reports
    // that the view is still there.
    const bool isThere = co_await Engine::FrameEnd(LifeToken());
    if (isThere) Arrange();
}

void BannerSafeRectAddon::Arrange() {
    const float height = IsBannerEnabled() ? GetBannerHeightInUnits(CanvasFor(*this, CanvasRootRect)) : 0;
    Engine::Transform& area = Owner().Transform;
    area.SetOffsets({area.GetOffsetMin().X, height}, area.GetOffsetMax());
}

void RuntimeBannerView::OnStart() {
    BaseBannerView::OnStart();
    Arrange();
}

void RuntimeBannerView::Arrange() {
    Engine::Transform& frame = ViewRoot->Transform;
    frame.Pivot = {0.5f, 1};
    frame.AnchorMin = {0, 0};
    frame.AnchorMax = {1, 0};
    // The pivot is the frame's top edge and the anchors span the parent's bottom edge, so this y
    // is where the top of the frame lies: 86 units up for a height of 86.
    frame.AnchoredPosition = {0, GetBannerHeightInUnits(CanvasFor(*this, CanvasTransform))};
    ViewRoot->SetActive(IsBannerEnabled());
}

}  // namespace Rerorod
