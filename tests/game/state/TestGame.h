#pragma once

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/objects/World.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateController.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

/// A world whose player's files lie in a folder of the test's own.
struct TestWorld {
    TestWorld() { Engine::Device::Shared().Profile.DataFolder = Folder.Path; }
    ~TestWorld() {
        Engine::Device::Shared() = Engine::Device();
        Engine::Preferences::Shared() = {};
    }

    const TemporaryFolder Folder;
    LogRecorder Log;
    Engine::World World;
};

/// The game's state as the program has it, with the configs that ship.
struct TestGame : TestWorld {
    TestGame() {
        Engine::Resources::Shared().AddFolder("content/app");
        GameState::TryCreate();
    }
    ~TestGame() { Engine::Resources::Shared() = {}; }

    static GameState& State() { return GameState::Instance(); }
};
