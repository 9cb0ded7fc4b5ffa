#pragma once

#include "libs/ad_network/Json.h"
#include "libs/ad_network/NetworkContext.h"

namespace Quenlor::Ostrel {

/// Only Enabled lets ads show.
enum class AdNetworkStatus : int32_t {
    Unknown,
    Enabled,
    ConfigNotYetReady,
    ConfigUnavailable,
    DisabledByConfig,
    DisabledBySessionLimit
};

struct RuntimeState {
    AdNetworkStatus Status = AdNetworkStatus::Unknown;
};

struct RuntimeStateManager {
    RuntimeState State;
};

struct AnalyticsState {
    /// The advertising id for which "install" was sent.
    Text FirstStartUserId;
    bool IsFirstStartEventSent = false;
    /// How many starts of the network came before this one.
    int32_t SessionIndex = -1;
};

struct PersistantState {
    std::optional<AnalyticsState> Analytics = AnalyticsState();
};

/// Keeps what the network remembers between runs in the device's preferences. What cannot be read counts as
/// nothing, so the state that it gives always has its Analytics.
class PersistantStateManager {
public:
    static constexpr const char* Key = "OstrelAdNetworkRuntimeState";

    explicit PersistantStateManager(const NetworkContext& context) : _context(context) {}

    PersistantState& CurrentState();
    PersistantState Load() const;
    void Save();

private:
    const NetworkContext& _context;
    std::optional<PersistantState> _state;
};

}  // namespace Quenlor::Ostrel
