/*
 * Shares the width of the bar among its tab buttons and hands their taps to the screen manager. A
 * tap does not redraw the bar itself: it asks the manager for a page, and the manager's selection
 * event leads back to UpdateView. The same layout runs again when the bar's width differs from the
 * one last shared out.
 */
#include "game/screens/room/pages/MetaBottomBar.h"

#include <cmath>

#include "engine/objects/SceneObject.h"
#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/SafeRectangle.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaScreenManager.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/pages/MetaBottomBarButton.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(MetaBottomBar, "Rerorod.Room.UI.MetaBottomBar") {
    type.base<GameComponent>();
    type.member("DefaultPosition", &MetaBottomBar::DefaultPosition);
    type.member("ReducedIosCutoutPosition", &MetaBottomBar::ReducedIosCutoutPosition);
    type.member("Buttons", &MetaBottomBar::Buttons);
}

static void OnTabTapped(MetaScreenType type) {
    // A locked button passes its taps on as well, so the lock is checked here, at each tap.
    const auto manager = GameState::TryGetManager<MetaScreenManager>();
    if (manager && !MetaScreenManager::IsMetaScreenLocked(type)) manager->SelectMetaScreen(type);
}

void MetaBottomBar::PostInit(StartStarter&) {
    for (const Engine::Ref<MetaBottomBarButton>& button : Buttons) {
        button->Init(MetaScreenManager::IsMetaScreenLocked(button->ButtonType), &OnTabTapped);
        _buttonsByType.Add(button->ButtonType, button);
    }
    // Without a manager the bar is still drawn, with the main tab as the chosen one, but follows
    // no selection.
    if (const auto manager = GameState::TryGetManager<MetaScreenManager>())
        manager->OnMetaScreenSelected.Subscribe(this, {this, &MetaBottomBar::OnPanelSelected});
    OffsetPanel();
    UpdateView();
}

MetaScreenType MetaBottomBar::SelectedMetaScreenType() const {
    const auto manager = GameState::TryGetManager<MetaScreenManager>();
    return manager ? manager->SelectedMetaScreenType() : MetaScreenType::Main;
}

void MetaBottomBar::OffsetPanel() {
    // The lower anchor is 0 when the safe area reaches the bottom edge. Elsewhere than on iOS a
    // raised one changes nothing.
    const bool isRaised =
        SafeRectangle::GetMinAnchor(SafeRectangle::FullScreen(), SafeRectangle::SafeScreen()).Y != 0;
    Owner().Transform.AnchoredPosition =
        isRaised && Configs::IsIos() ? ReducedIosCutoutPosition : DefaultPosition;
}

void MetaBottomBar::UpdateView() {
    const MetaScreenType selected = SelectedMetaScreenType();
    float shares = 0;
    for (const Engine::Ref<MetaBottomBarButton>& button : Buttons)
        shares += button->GetRelativeWidth(button->ButtonType == selected);

    _sharedWidth = Owner().Transform.GetSize().X;
    // Widths are rounded up, and the last button takes what is left, so that together they fill a
    // bar of whole width exactly. For a bar of 1000 and shares of 1, 1.5 and 1 the sum is 3.5, and
    // the widths are 286, 429 and 285.
    float left = _sharedWidth;
    for (const Engine::Ref<MetaBottomBarButton>& button : Buttons) {
        const bool isSelected = button->ButtonType == selected;
        const float width = std::ceil(
            button == Buttons.back() ? left : _sharedWidth / shares * button->GetRelativeWidth(isSelected));
        left -= width;
        button->SetSelected(isSelected, width);
    }
}

void MetaBottomBar::OnPanelSelected(const MetaScreenSelected& event) {
    // The event's type serves only for this check. UpdateView asks the manager, which must
    // therefore hold the new selection before it sends the event.
    if (_buttonsByType.Contains(event.NewMetaScreenType))
        UpdateView();
    else
        QL::Log::TraceErrorFormat(RerorodLogTag::Ui, "Button of type '{0}' not found",
                                  event.NewMetaScreenType);
}

void MetaBottomBar::OnLateFrame() {
    // The map is empty until PostInit, so no button is resized before its own Init.
    if (!_buttonsByType.IsEmpty() && Owner().Transform.GetSize().X != _sharedWidth) UpdateView();
}

}  // namespace Rerorod
