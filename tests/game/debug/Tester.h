#pragma once

#include <algorithm>

#include "engine/debug/DebugGui.h"
#include "game/core/levels/ProgressController.h"
#include "game/debug/CheatsRoot.h"
#include "game/debug/DebugHolder.h"
#include "runtime/Text.h"
#include "services/Services.h"
#include "services/crash_reports/CrashReportsStandIn.h"
#include "support/Player.h"

/// A player of the version for testers, who uses its menus by their labels.
class Tester : public Player {
public:
    static constexpr int Wins = 3;
    /// Enough for the collection event and the tournament, on a day when both are on.
    static constexpr int EventWins = 30;
    static inline const Runtime::DateTime EventDay{2026, 12, 26, 12, 0, 0, 0, Runtime::DateTimeKind::Utc};

    explicit Tester(Progress progress = Progress::AfterWins(Wins), Launch launch = {})
        : Player(std::move(progress), ForTesters(std::move(launch))) {
        Wait(0.2);
    }

    static Engine::DebugGui& Gui() { return Engine::DebugGui::Get(); }
    /// Whether some row has that in its text.
    static bool Reads(const std::string& part) { return Menu().find(part) != std::string::npos; }
    static std::string Menu() { return Runtime::Join("|", Gui().Texts()); }

    void Press(const std::string& label, int skipped = 0) {
        Gui().Click(label, skipped);
        Wait(0.06);
    }
    void Enter(const std::string& field, const std::string& text) {
        Gui().Type(field, text);
        Press(field);
    }
    /// Opens the menu and those groups in it, as far as they are folded.
    void Open(const std::vector<std::string>& groups = {}) {
        Unfold("Show cheats");
        for (const std::string& group : groups) Unfold(group);
    }
    /// In place of the scene's menu.
    template <class Group>
    void Show(std::shared_ptr<Group> group = std::make_shared<Group>()) {
        Rerorod::DebugHolder::Instance().SetCheatRoot(std::make_shared<Rerorod::CheatsRoot>(group));
        Wait(0.06);
        Open();
    }
    /// When a cheat has begun to load a scene: until the game has arrived, with a new menu.
    void Settle() {
        WaitUntil([this] { return !Scene().empty() && Scene() != "EntryPoint"; }, "a scene with a menu");
        Wait(0.06);
    }
    void StartLevel() {
        Tap("Level " + std::to_string(Finished() + 1));
        WaitForPuzzle();
    }
    static int Finished() { return State().ProgressController->FinishedRegularLevelsCount(); }

private:
    void Unfold(const std::string& group) {
        if (Gui().IsShown("V " + group + " V")) Press("V " + group + " V");
    }

    static Launch ForTesters(Launch launch) {
        Rerorod::DebugHolder::Install();
        launch.Arguments.push_back("--qa");
        launch.Prepare = [prepare = launch.Prepare] {
            Services::Script<Services::CrashReportsStandIn>().SurvivesCrashes = true;
            if (prepare) prepare();
        };
        return launch;
    }
};
