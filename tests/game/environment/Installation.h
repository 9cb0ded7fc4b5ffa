#pragma once

#include "engine/files/Resources.h"
#include "engine/net/ScriptedHttp.h"
#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "support/Additions.h"
#include "support/AnalyticsRecorder.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

/// The game's state on one device, without any screen, with the configs that ship and those that a test puts
/// in their place. It can be ended and started again.
class Installation {
public:
    Installation() {
        Engine::Resources::Shared().AddFolder("content/app");
        WithdrawAdditions();
        Engine::Device::Shared() = Engine::Device({.DataFolder = Folder.Path});
        Engine::Device::Shared().Reachability = [this] { return Network; };
        Engine::Http::SetShared(Http);
        Edit("Main/DefsConfig", R"(custom_analytics="false")", R"(custom_analytics="true")");
    }
    ~Installation() {
        _world.reset();
        Engine::Http::SetShared(nullptr);
        Engine::Resources::Shared() = _resources;
        Engine::Device::Shared() = Engine::Device();
        Configs::Current() = {};
    }

    /// `prepare` runs when there is a world and no game in it yet.
    GameState& Start(const std::function<void()>& prepare = {}) {
        if (_world) {
            State().Save(true);
            Date = _world->Clock.UtcNow.AddDays(1);
        }
        _world.emplace().Clock.UtcNow = Date;
        if (prepare) prepare();
        Analytics.Listen();
        GameState::TryCreate();
        return State();
    }
    static GameState& State() { return GameState::Instance(); }
    void Run(double seconds) {
        for (double time = 0; time < seconds; time += 0.25) {
            Http->Poll();
            _world->Step(0.25);
        }
    }

    /// As if an update had brought it: "Main/AbTestConfig".
    void Publish(const std::string& config, const std::string& document) {
        Engine::Resources::Shared().Add("Configs/" + config + ".xml", document);
        if (!_world) return;
        OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
        State().TryRefreshConfigs();
    }
    void Edit(const std::string& config, const std::string& from, const std::string& to) {
        Publish(config,
                Runtime::ReplaceAll(Engine::Resources::Shared().Text("Configs/" + config).value(), from, to));
    }
    /// Whether the log has such a line since it was last asked.
    bool HasLogged(const std::string& part) {
        return Runtime::Join("\n", Log.Take()).find(part) != std::string::npos;
    }

    const TemporaryFolder Folder;
    const std::shared_ptr<Engine::ScriptedHttp> Http = std::make_shared<Engine::ScriptedHttp>();
    Engine::NetworkReachability Network = Engine::NetworkReachability::LocalNetwork;
    Runtime::DateTime Date{2026, 12, 2, 12, 0, 0, 0, Runtime::DateTimeKind::Utc};
    LogRecorder Log;
    AnalyticsRecorder Analytics;

private:
    const Engine::Resources _resources = Engine::Resources::Shared();
    std::optional<Engine::World> _world;
};
