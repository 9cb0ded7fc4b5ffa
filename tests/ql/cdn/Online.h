#pragma once

#include "engine/device/Device.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/net/ScriptedHttp.h"
#include "engine/objects/World.h"
#include "engine/tasks/Promise.h"
#include "support/LogRecorder.h"

/// A running game with a data folder of its own, whose servers the test scripts.
struct Online {
    Online() {
        Engine::Device::Shared().Profile.DataFolder = Folder.Path;
        SetReachable(true);
        NewServers();
        World.OnPhase(Engine::FramePhase::Input, {this, "poll", [this] { Http->Poll(); }});
    }
    ~Online() { Engine::Http::SetShared(nullptr); }

    /// They know no address and have been asked nothing.
    void NewServers() { Engine::Http::SetShared(Http = std::make_shared<Engine::ScriptedHttp>()); }
    void SetReachable(bool isReachable) {
        using enum Engine::NetworkReachability;
        Engine::Device::Shared().Reachability = [=] { return isReachable ? LocalNetwork : NotReachable; };
    }
    /// The message of its failure; empty after a success.
    template <class T>
    std::string Await(const Engine::Promise<T>& promise) {
        for (int i = 0; i < 2000 && !promise.IsSettled(); ++i) World.Step(0.1);
        REQUIRE(promise.IsSettled());
        return promise.IsRejected() ? promise.Error()->Message() : "";
    }

    TemporaryFolder Folder;
    LogRecorder Log;
    Engine::World World;
    std::shared_ptr<Engine::ScriptedHttp> Http;
};
