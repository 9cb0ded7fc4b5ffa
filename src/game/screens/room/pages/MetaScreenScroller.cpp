/*
 * Places the pages on one strip and moves the strip so that the chosen page stands in front. Init
 * registers the pages, lays them out, and then treats the manager's current selection as if it had
 * just been made; later ones come by event. The page in front is remembered, so that a new layout
 * after a resize can put the strip back on it.
 */
#include "game/screens/room/pages/MetaScreenScroller.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LinearLayout.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/state/GameState.h"
#include "game/events/WindowEvents.h"
#include "game/screens/room/MetaScreenManager.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/pages/BaseMetaScreen.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(MetaScreenScroller, "Rerorod.Room.UI.MetaScreenScroller") {
    type.base<GameComponent>();
    type.member("ScreenMoveEase", &MetaScreenScroller::ScreenMoveEase);
    type.member("ScreenMoveDuration", &MetaScreenScroller::ScreenMoveDuration);
    type.member("RootRectTransform", &MetaScreenScroller::RootRectTransform);
    type.member("PlayAreaRectTransform", &MetaScreenScroller::PlayAreaRectTransform);
    type.member("ScreensLayout", &MetaScreenScroller::ScreensLayout);
    type.member("ScreensRectTransform", &MetaScreenScroller::ScreensRectTransform);
    type.member("Screens", &MetaScreenScroller::Screens);
}

void MetaScreenScroller::Init(StartStarter&) {
    for (const Engine::Ref<BaseMetaScreen>& screen : Screens) {
        _screensByType.Add(screen->ScreenType, screen);
        // A locked page is switched off but stays in the map.
        screen->SetActive(!MetaScreenManager::IsMetaScreenLocked(screen->ScreenType));
    }
    // Must come before the first selection, which reads the positions of the pages.
    LayOut();
    const auto manager = GameState::TryGetManager<MetaScreenManager>();
    if (!manager) return;
    manager->OnMetaScreenSelected.Subscribe(this, {this, &MetaScreenScroller::OnScreenSelected});
    // At the start both types may be Main; that page then gets OnHide followed by OnShow.
    OnScreenSelected({MetaScreenType::Main, manager->SelectedMetaScreenType()});
}

void MetaScreenScroller::LayOut() {
    _laidOutWidth = RootRectTransform->Transform.GetSize().X;
    const float pageWidth = PlayAreaRectTransform->Transform.GetSize().X;
    // Page and gap together make one root width. With a root of 1200 and pages of 900 the gap is
    // 300, so neighbours start 1200 apart and do not show beside the page in front.
    ScreensLayout->Spacing = _laidOutWidth - pageWidth;
    for (const Engine::Ref<BaseMetaScreen>& screen : Screens) screen->SetWidth(pageWidth);
    // The positions are read right below, so the layout cannot wait for its usual turn.
    Engine::Layout::RebuildNow(ScreensRectTransform);
    if (_screensByType.Contains(_front))
        ScreensRectTransform->Transform.AnchoredPosition.X = GetScreenPosition(_front);
}

void MetaScreenScroller::OnLateFrame() {
    if (_screensByType.IsEmpty() || RootRectTransform->Transform.GetSize().X == _laidOutWidth) return;
    // Completed, not killed, so that the page still gets its OnShown; LayOut then moves the strip
    // to the new place.
    _move.Complete();
    LayOut();
}

float MetaScreenScroller::GetScreenPosition(MetaScreenType type) const {
    // The strip moves against the page: one that lies at 1200 comes to the front when the strip is
    // at -1200.
    return -_screensByType.At(type)->Owner().Transform.GetLocalPosition().X;
}

void MetaScreenScroller::OnScreenSelected(const MetaScreenSelected& event) {
    const Engine::Ref<BaseMetaScreen> screen = _screensByType.Get(event.NewMetaScreenType);
    if (!screen) {
        QL::Log::TraceErrorFormat(RerorodLogTag::Ui, "Screen of type '{0}' not found",
                                  event.NewMetaScreenType);
        return;
    }
    // The interrupted slide must not report its page as shown any more.
    _move.Kill();
    _front = event.NewMetaScreenType;
    // Hiding comes before showing. The room page suspends rewards in one and resumes them in the
    // other, so the reverse order would leave them suspended when both calls reach the same page.
    if (const auto previous = _screensByType.Get(event.PreviousMetaScreenType)) previous->OnHide();
    screen->OnShow();
    _move = MoveTo(*ScreensRectTransform, Engine::Coordinate::X, GetScreenPosition(_front),
                   ScreenMoveDuration, Engine::Space::Anchored);
    _move.SetEase(ScreenMoveEase).OnComplete([screen] {
        screen->OnShown();
        QL::EventManager::Fire(MetaScreenShown{screen.Get()});
    });
}

}  // namespace Rerorod
