#pragma once

#include <memory>
#include <optional>
#include <set>

#include "engine/tasks/Task.h"
#include "libs/analytics/CustomAnalyticsSettings.h"

namespace Engine {
class HttpCall;
}

namespace QL {

/// Learns the device's public address from a service that echoes it. It asks at the start, and again when a
/// look at the device's network, once a minute, shows a change or the last attempt has failed.
class IpResolver {
public:
    static constexpr double IpCheckMinInterval = 60;

    IpResolver(const CustomAnalyticsSettings& settings, std::function<void(const std::string&)> onIpResolved)
        : _settings(settings), _onIpResolved(std::move(onIpResolved)) {}

    void Update();

private:
    enum class State { Idle, Dirty, InProgress };
    struct Environment {
        Engine::NetworkReachability Reachability;
        std::string HostName;
        std::optional<std::set<std::string>> Addresses;
        bool operator==(const Environment&) const = default;
    };

    /// Has settings of its own, as it may outlast the client.
    static Engine::Task<Environment> DetectEnvironment(CustomAnalyticsSettings settings);
    void SendRequest();
    void HandleRequestResult();

    const CustomAnalyticsSettings& _settings;
    const std::function<void(const std::string&)> _onIpResolved;
    State _state = State::Dirty;
    double _idleTimer = 0;
    std::shared_ptr<Engine::HttpCall> _call;
    /// The look at the network that is under way, or was the last.
    Engine::Promise<Environment> _environment;
    bool _isLooking = false;
    std::optional<Environment> _resolved;
};

}  // namespace QL
