/*
 * Keeps options and recent log lines and draws both in one panel. Init hooks Draw into the debug
 * GUI and Remember into the log, and OnDestroy undoes both. Options are put in order as they are
 * added, so drawing just walks the list. Log lines wait in a queue behind a mutex and are copied
 * out before they are drawn.
 */
#include "game/debug/console/DebugConsole.h"

#include <algorithm>
#include <tuple>

#include "engine/debug/DebugGui.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "game/debug/DebugElements.h"
#include "game/debug/DebugGuiController.h"
#include "game/debug/DebugGuiUtils.h"
#include "game/debug/DebugTapCatcher.h"

namespace Rerorod {

void DebugConsole::Init() {
    Engine::DebugGui::Get().AddMenu({this, &DebugConsole::Draw});
    Engine::Console::Listen(this, [this](const Engine::ConsoleLine& line) { Remember(line); });
}

void DebugConsole::OnDestroy() {
    Engine::Console::StopListening(this);
    Engine::DebugGui::Get().RemoveMenu({this, &DebugConsole::Draw});
}

void DebugConsole::SetPanelVisible(bool isVisible) {
    _isPanelVisible = isVisible;
    DebugGuiController::Instance().SetActive(!isVisible);
    DebugTapCatcher::SetCatching(isVisible);
    // There may be no game state, and the panel must still open and close.
    if (const GameState* state = GameState::Find())
        state->AdvertisementController->OnDebugPanelVisibilityChanged(isVisible);
}

void DebugConsole::AddOption(Option option) {
    const auto place = [](const Option& of) { return std::tie(of->Category, of->SortPriority); };
    // The search lands after equals, so options of one category and priority keep the order of
    // adding: among priorities 0, 0, 5 a new 0 takes third place.
    const auto behind = std::ranges::upper_bound(_options, place(option), {}, place);
    _options.insert(behind, std::move(option));
}

void DebugConsole::Remember(const Engine::ConsoleLine& line) {
    const std::lock_guard lock(_linesMutex);
    _lines.push_front(
        {line.Level, line.Text.substr(0, line.Text.find('\n')), {}});  // without the trace of calls
    // New lines go in front, so the 51st pushes out the oldest.
    if (_lines.size() > KeptLines) _lines.pop_back();
}

void DebugConsole::Draw() {
    const auto button = [this] {
        if (DebugGuiUtils::Button(_isPanelVisible ? "Close console" : "Console", /*bold*/ true, true,
                                  DebugGuiUtils::ButtonHeight))
            SetPanelVisible(!_isPanelVisible);
    };
    if (_isPanelVisible) {
        DebugTapCatcher::SetCatching(true);  // a scene's cheats let go of the taps when it ends
        DebugGuiUtils::Panel("Console", _scrollPos, button, [this] {
            DrawOptions();
            DrawLog();
        });
    } else if (!DebugTapCatcher::IsCatching()) {
        DebugGuiUtils::Tab(1, button);
    }
}

void DebugConsole::DrawOptions() const {
    // The copied pointers also keep a widget alive when its own click removes its option.
    const std::vector<Option> options = _options;  // a click may change them
    std::string category;
    for (const Option& option : options) {
        // The exchange hands back the previous category, so a heading comes only at a change: A,
        // A, B gives two. Options with an empty category sort first and get none.
        if (std::exchange(category, option->Category) != option->Category)
            DebugGuiUtils::LabelExtendable(category + ":", /*bold*/ true);
        option->Widget->Apply();
    }
}

static DebugGuiUtils::Style StyleOf(Engine::ConsoleLevel level) {
    DebugGuiUtils::Style style = DebugGuiUtils::LabelStyle();
    if (level == Engine::ConsoleLevel::Log) return style;
    // Levels other than Log and Warning are bold, and that flag then picks the colour.
    style.Bold = level != Engine::ConsoleLevel::Warning;
    style.Color = style.Bold ? Engine::Color{1, 0.5f, 0.45f, 1} : Engine::Color{1, 0.85f, 0.4f, 1};
    return style;
}

void DebugConsole::DrawLog() {
    std::unique_lock lock(_linesMutex);
    // Remember takes the same mutex, which a thread cannot lock twice, so the copy lets drawing go
    // on without holding it.
    const std::deque<Engine::ConsoleLine> lines = _lines;
    lock.unlock();  // drawing may log
    if (lines.empty()) DebugGuiUtils::Label("Nothing has been logged.");
    for (const Engine::ConsoleLine& line : lines)
        Engine::DebugGui::Get().Label(line.Text, StyleOf(line.Level));
}

}  // namespace Rerorod
