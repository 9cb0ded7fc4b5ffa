/*
 * Keeps a drawing callback registered with the debug GUI from Init to OnDestroy, and passes each
 * call on to the current menu.
 */
#include "game/debug/DebugGuiController.h"

#include "engine/debug/DebugGui.h"
#include "game/debug/DebugElements.h"

namespace Rerorod {

void DebugGuiController::Init() {
    Engine::DebugGui::Get().AddMenu({this, &DebugGuiController::Draw});
}

void DebugGuiController::OnDestroy() {
    Engine::DebugGui::Get().RemoveMenu({this, &DebugGuiController::Draw});
}

void DebugGuiController::SetActive(bool isActive) {
    _isActive = isActive;
    OnIsActiveChanged.Fire(isActive);
}

void DebugGuiController::Draw() {
    const std::shared_ptr<IDebugElement> group = _currentGroup;  // a click may replace the menu
    // An inactive controller keeps its menu and draws the same one when it is made active again.
    if (_isActive && group) group->Apply();
}

}  // namespace Rerorod
