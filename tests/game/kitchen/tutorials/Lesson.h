/*
 * Runs a tutorial script with settings made up on the spot and reports its step and its end. The
 * game has to be running first, because the constructor looks up the tutorials manager and creates
 * a scene object. Arming only prepares the script; an event such as the one Open fires sets it
 * off.
 */
#pragma once

#include <doctest/doctest.h>

#include "engine/objects/SceneObject.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/core/tutorials/TutorialsController.h"
#include "game/events/SceneEvents.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialView.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "support/Player.h"

using namespace Rerorod;

/// A tutorial that no config knows, with so many steps. Each step has a hole of a finger's size for each of
/// two targets.
struct Lesson {
    Lesson(std::shared_ptr<BaseTutorialHandler> script, int steps) : Script(std::move(script)) {
        Settings->TutorialSteps.resize(static_cast<size_t>(steps));
        for (TutorialStep& step : Settings->TutorialSteps) {
            step.HoleScreens.resize(2);
            for (TutorialHoleScreenState& hole : step.HoleScreens) hole.HoleScale = {1, 1};
        }
        GameState::TryGetManager<TutorialsManager>()->AddTutorialHandler(Script);
        Arm();
    }
    TutorialInfo Info() const {
        TutorialInfo info;
        info.Name = Script->TutorialName();
        info.Restaurant = Script->Restaurant();
        return info;
    }
    // Can be called again after the script's DeInitHandler. The same settings object is handed
    // over, so changed holes carry over to the next run.
    void Arm() const { Script->Init(Settings, Info()); }
    static void Open(SceneType scene = SceneType::Kitchen) {
        QL::EventManager::Fire(SceneInitializedPost{{{}, scene}});
    }

    int32_t Step() const { return Script->CurrentStepIndex(); }
    // The record alone is not enough: the view must have closed as well.
    bool IsDone() const {
        return Player::State().TutorialsController->IsShownTutorial(Info()) &&
               !TutorialView::Current()->IsActive();
    }

    const std::shared_ptr<BaseTutorialHandler> Script;
    // Exists before the constructor's body runs, which fills in its steps.
    const Engine::Ref<TutorialSettings> Settings =
        Engine::SceneObject::Create("Lesson")->AddComponent<TutorialSettings>();
};

/// A pixel that no hole lies over.
inline constexpr Engine::Vector2 BesideTheHoles{20, 1200};
