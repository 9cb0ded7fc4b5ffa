#include "game/core/state/GameState.h"

#include "engine/objects/World.h"
#include "game/core/state/BaseStateController.h"

namespace Rerorod {

namespace {

/// The running game's instance.
struct GameStatePart {
    std::unique_ptr<GameState> State;
};

}  // namespace

GameState* GameState::Find() {
    return Engine::World::Get().Part<GameStatePart>().State.get();
}

GameState& GameState::Instance() {
    GameState* state = Find();
    if (!state) throw Runtime::InvalidOperationException("There is no game state yet");
    return *state;
}

GameState::GameState(std::string documentPath) : DocumentPath(std::move(documentPath)) {}

GameState::~GameState() = default;

}  // namespace Rerorod
