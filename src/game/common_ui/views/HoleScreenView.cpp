/*
 * Keeps a list of holes and turns it into the holes of the HoleOverlay on the same object.
 * SetupHole adds a state and, if there is a target, remembers where it was; after a change of
 * screen, OnLateFrame shifts the holes along with their targets. A target finds its hole by index,
 * so HoleScreens and _targets have to be cleared together. A change made directly to HoleScreens
 * shows after the next Cut, which ForceUpdate calls.
 */
#include "game/common_ui/views/HoleScreenView.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/HoleOverlay.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/SafeRectangle.h"
#include "ql/log/Log.h"

namespace Rerorod {

using Engine::Vector2;

DESCRIBE(HoleScreenState, "Rerorod.Common.HoleScreen.HoleScreenState") {
    type.member("Anchor", &HoleScreenState::Anchor);
    type.member("Scale", &HoleScreenState::Scale);
    type.member("AnchoredPosition", &HoleScreenState::AnchoredPosition);
}

DESCRIBE(HoleScreenView, "Rerorod.Common.HoleScreen.HoleScreenView") {
    type.base<Engine::Component>();
    type.member("HoleScreens", &HoleScreenView::HoleScreens);
}

/// Where positions are counted from, in units of the canvas.
static float AnchorX(HoleAnchor anchor, const Engine::Canvas& canvas) {
    const float halfWidth = canvas.Owner().Transform.GetSize().X / 2;
    const Engine::Rect full = SafeRectangle::FullScreen(), safe = SafeRectangle::SafeScreen();
    switch (anchor) {
        case HoleAnchor::Left:
            // The safe area is in pixels, so the scale factor turns it into canvas units. With a
            // canvas 1000 wide, a factor of 2 and 80 pixels cut off at the left: -500 + 80 / 2 =
            // -460.
            return -halfWidth + (safe.X - full.X) / canvas.ScaleFactor();
        case HoleAnchor::Right:
            return halfWidth - (full.XMax() - safe.XMax()) / canvas.ScaleFactor();
        default:
            return 0;
    }
}

Engine::Ref<Engine::HoleOverlay> HoleScreenView::Overlay() const {
    return Owner().GetComponent<Engine::HoleOverlay>();
}

Engine::Canvas& HoleScreenView::Canvas() const {
    return Engine::Canvas::Of(Owner())->Root();
}

float HoleScreenView::CanvasScale() const {
    // How much the objects between the root canvas and this one scale it: 0.5 when it is drawn at
    // half size.
    return Owner().Transform.LossyScale().X / Canvas().Owner().Transform.LossyScale().X;
}

Vector2 HoleScreenView::PlaceOf(const Engine::SceneObject& target) const {
    const Engine::Vector3 position = target.Transform.GetPosition();
    // The way leads over screen pixels, so the target need not share a camera or canvas with this
    // view.
    const Vector2 pixel = Engine::WorldToScreen(target, {position.X, position.Y});
    return Canvas().Owner().Transform.ToLocal(Engine::ScreenToWorld(Owner(), pixel));
}

HoleScreenState HoleScreenView::SetupHole(const Engine::Ref<Engine::SceneObject>& target, Vector2 holeScale,
                                          Vector2 offset, bool ignoreCanvasScale) {
    HoleScreenState state;
    if (target) {
        // Cut multiplies sizes by CanvasScale, so dividing here cancels that: at 0.5 a hole scale
        // of 2 is stored as 4, and 4 * 0.5 is 2 again.
        const float unit = ignoreCanvasScale ? CanvasScale() : 1;
        // The size is read before the state is added below, so it is the index that the new hole
        // will get.
        _targets.push_back({target, HoleScreens.size(), PlaceOf(*target)});
        _screenSize = Engine::ScreenSize();
        _safeScreen = SafeRectangle::SafeScreen();
        state.Scale = holeScale / unit;
        state.AnchoredPosition = _targets.back().Place + offset / unit;
    }
    // Without a target a default state is added all the same, so each call makes one hole.
    HoleScreens.push_back(state);
    ForceUpdate();
    return state;
}

void HoleScreenView::ClearHoles() {
    HoleScreens.clear();
    _targets.clear();
    _follows = false;
    ForceUpdate();
}

void HoleScreenView::OnLateFrame() {
    if (_targets.empty()) return;
    // Layouts take some frames to settle on a new screen.
    _follows = _follows || Engine::ScreenSize() != _screenSize || SafeRectangle::SafeScreen() != _safeScreen;
    // Until the screen changes, a target that moves does not take its hole along. From then on it
    // is followed each frame, until ClearHoles.
    if (!_follows) return;
    for (Target& target : _targets) {
        if (!target.Object) continue;
        const Vector2 way = PlaceOf(*target.Object) - target.Place;
        if (way == Vector2()) continue;
        target.Place += way;
        // Shifts by the difference instead of setting the place, which keeps the offset: a target
        // going from 100 to 130 takes a hole at 110 to 140.
        HoleScreens.at(target.Hole).AnchoredPosition += way;
        if (OnHoleMoved) OnHoleMoved(target.Hole, way);
        Cut();
    }
}

void HoleScreenView::SetupBackground(bool isVisible) {
    Overlay()->CrossFadeAlpha(isVisible ? 1 : 0, 0);
}

void HoleScreenView::ForceUpdate() {
    // Adding or clearing holes thus brings back a background that SetupBackground(false) has
    // hidden.
    SetupBackground(true);
    Cut();
}

void HoleScreenView::Cut() {
    const Engine::Ref<Engine::HoleOverlay> overlay = Overlay();
    overlay->Holes.clear();
    const Engine::Rect area = Owner().Transform.GetRect();
    for (const HoleScreenState& state : HoleScreens) {
        // Checked before adding: the holes up to the limit stay, the rest are left out.
        if (overlay->Holes.size() == Engine::HoleOverlay::MaxHoles) {
            QL::Log::TraceError(RerorodLogTag::Behaviour, "HoleScreens.Count > MaxHolesCount");
            return;
        }
        // A height of 0 means "as wide as high": {2, 0} is cut as 2 by 2.
        const float height = state.Scale.Y == 0 ? state.Scale.X : state.Scale.Y;
        // Sizes count in parts of the view's height: at a height of 1000 and a canvas scale of 1,
        // a unit is 85, and a scale of 2 gives 170.
        const float unit = 0.085f * area.Height * CanvasScale();
        const float anchor = AnchorX(state.Anchor, Canvas());
        overlay->Holes.push_back({.Center = area.Center() + state.AnchoredPosition + Vector2{anchor, 0},
                                  .Size = Vector2{state.Scale.X, height} * unit});
    }
}

void HoleScreenView::OnDisable() {
    // Just the overlay is emptied; HoleScreens and the targets are kept.
    if (Overlay()) Overlay()->Holes.clear();
}

}  // namespace Rerorod
