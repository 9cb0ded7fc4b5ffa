#pragma once

#include "app/Program.h"
#include "engine/files/Files.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"

/// The whole game without drawing, on the main screen of somebody who has come to the longest level.
class LatePlayer {
public:
    LatePlayer() : _program(Fresh()) {
        Rerorod::GameState::TryCreate();
        dynamic_cast<Rerorod::ProgressControllerState&>(
            *Rerorod::GameState::Instance().ProgressController->Save())
            .CurrentLevelIndex = 199;
        while (!Engine::World::Get().FindScene("Start") || IsLoading()) Frame();
    }

    void Frame() { _program.Frame(1.0 / 60); }
    void StartLevel() {
        Rerorod::GameState::Instance().LevelController->StartLevel({{{"Rido"}, 199}});
        while (!Rerorod::IsLevelBeingPlayed() || IsLoading()) Frame();
    }
    /// Until all has arrived, and the windows that came by themselves are gone.
    void Settle() {
        for (int i = 0; i < 900; ++i) {
            Rerorod::WindowManager::Get().TryToHideAllWindows();
            Frame();
        }
    }

private:
    static Program::Options Fresh() {
        Engine::Files::DeleteFolder("/tmp/orvanta-bench");
        return Program::Parse({"--headless", "--data", "/tmp/orvanta-bench"});
    }
    static bool IsLoading() { return Rerorod::OrvantaContext::Instance().LoadingService->LoadingInProcess(); }

    Program _program;
};
