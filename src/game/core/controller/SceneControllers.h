#pragma once

#include "game/core/state/StateController.h"

/// Scenes, what they are made of, and how a level is played in them. Where a controller has no operations
/// yet, it keeps its record through loads and saves, and nothing more.
namespace Rerorod {

class OrvantaContext;

struct LevelFontControllerState;
struct TutorialsControllerState;

class SceneController : public StateController<BaseState> {
public:
    SceneController(GameState& owner, OrvantaContext&);
    ~SceneController() override;
};

class BundleController : public StateController<BaseState> {
public:
    BundleController(GameState& owner, OrvantaContext&);
    ~BundleController() override;
};

class ObjectTemplatesController : public BaseStateController {
public:
    using BaseStateController::BaseStateController;
};

class LevelController : public StateController<BaseState> {
public:
    using StateController::StateController;
};

class TarvelgameLevelController : public StateController<BaseState> {
public:
    using StateController::StateController;
};

class LevelFontController : public StateController<LevelFontControllerState> {
public:
    explicit LevelFontController(GameState& owner);
    ~LevelFontController() override;
};

class TutorialsController : public StateController<TutorialsControllerState> {
public:
    explicit TutorialsController(GameState& owner);
    ~TutorialsController() override;
};

}  // namespace Rerorod
