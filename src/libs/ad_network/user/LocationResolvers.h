#pragma once

#include "libs/ad_network/NetworkContext.h"

namespace Quenlor::Ostrel {

/// Asks an echo service for the device's public address: at the start, and again when the device's
/// connection has changed, which it looks at once a minute. A failure keeps the address it had.
class IpResolver : public IIpResolver {
public:
    static constexpr float CheckInterval = 60;

    explicit IpResolver(NetworkContext& context);

    std::optional<std::string> IP() const override { return _ip; }

private:
    enum class State { Idle, Dirty, InProgress };
    struct Environment {
        Engine::NetworkReachability Reachability = Engine::NetworkReachability::NotReachable;
        std::string HostName;
        std::optional<std::vector<std::string>> AddressList;
    };

    void Update();
    Engine::Task<Environment> DetectEnvironment();
    Engine::Task<> CheckEnvironmentRoutine();
    bool IsEnvironmentChanged(const Environment& now) const;
    Engine::Task<> SendRequestRoutine();
    void OnRequestDone(const std::string& text);

    NetworkContext& _context;
    const QL::PrefixedLog _log;
    std::optional<std::string> _ip;
    State _state = State::Dirty;
    float _idleTimer = CheckInterval;
    /// The one in which the last answer was asked for.
    Environment _environment;
};

/// Asks a service for the player's country, every half hour until it has an answer.
class GeoResolver : public IGeoResolver {
public:
    static constexpr float CheckInterval = 30 * 60;

    explicit GeoResolver(NetworkContext& context);

    std::string CountryCode() const override { return _countryCode; }

private:
    enum class State { Idle, InProgress, Done };

    void Update();
    Engine::Task<> SendRequestRoutine();

    NetworkContext& _context;
    const QL::PrefixedLog _log;
    std::string _countryCode;
    State _state = State::Idle;
    float _idleTimer = CheckInterval;
};

}  // namespace Quenlor::Ostrel
