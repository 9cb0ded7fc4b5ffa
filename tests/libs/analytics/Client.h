#pragma once

#include <doctest/doctest.h>

#include "engine/files/Files.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/objects/World.h"
#include "libs/analytics/AnalyticsFacade.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "support/AnalyticsServer.h"

/// An application that does nothing but log events, with its own folder and server.
struct Client {
    Client() {
        Engine::Device::Shared().Profile.DataFolder = Folder.Path;
        Engine::Http::SetShared(Server);
        World.Clock.UtcNow = Runtime::DateTime(2026, 3, 4, 5, 6, 7, 250, Runtime::DateTimeKind::Utc);
        Settings = {
            .Context = Engine::SceneObject::Create("Context"),
            .Store = "google",
            .Endpoint = AnalyticsServer::Endpoint,
            .AppId = "app",
            .ApiKey = "the key",
            .AppVersion = "1.2.3",
            .IsEnabled = [this] { return IsEnabled; },
            .LogCallback = [this](QL::LogType, std::string_view line) { Log.append(line) += '\n'; },
            .LogFormatCallback = QL::LogFormatCallback::Target(
                [this](QL::LogType, std::string_view pattern, const Runtime::FormatArgument* arguments,
                       size_t count) { Log += Runtime::FormatList(pattern, arguments, count) + '\n'; }),
            .LogExceptionCallback =
                [this](const Runtime::ExceptionPtr& fault) {
                    Faults.push_back(fault->TypeName());
                    Log += fault->Message() + '\n';
                },
            .InternetReachabilityCallback = [this] { return Engine::NetworkReachability(IsOnline); }};
    }
    ~Client() {
        Engine::Http::SetShared(nullptr);
        Engine::Device::Shared() = Engine::Device();
    }

    /// Also anew. The event that every start logs is left out unless it is wanted.
    QL::AnalyticsFacade& Start(bool announcesUser = false) {
        Facade.reset();
        IsEnabled = announcesUser;
        Facade.emplace(Settings);
        IsEnabled = true;
        Facade->CustomAnalytics->OnEventLogged.Subscribe(this, {this, &Client::Hear});
        return *Facade;
    }
    void Run(double seconds, double frameTime = 1) {
        for (double time = 0; time < seconds; time += frameTime) {
            Engine::Http::Shared().Poll();
            World.Step(frameTime);
        }
    }
    size_t Stored() const { return Facade->CustomAnalytics->QueueSize(); }
    std::string Path(const std::string& name) const { return Folder.Path + "/Analytics/" + name; }
    void Hear(const QL::AnalyticsEventState& event) { Logged.push_back(event); }

    const TemporaryFolder Folder;
    Engine::World World;
    const std::shared_ptr<AnalyticsServer> Server = std::make_shared<AnalyticsServer>();
    QL::CustomAnalyticsSettings Settings;
    bool IsEnabled = true;
    bool IsOnline = true;
    std::string Log;
    std::vector<std::string> Faults;
    std::vector<QL::AnalyticsEventState> Logged;
    std::optional<QL::AnalyticsFacade> Facade;
};

using Names = std::vector<std::string>;
