/*
 * Loads the network's saved state from the device's preferences on first use, keeps one copy in
 * memory and writes it back as JSON. Callers change that copy through the reference from
 * CurrentState and must then call Save, or the change is lost with the manager. Failures to parse
 * or to save are reported to the host and do not reach the caller.
 */
#include "libs/ad_network/NetworkState.h"

#include "engine/files/Preferences.h"
#include "libs/ad_network/DescribeRecord.h"
#include "libs/ad_network/LogUtility.h"

namespace Quenlor::Ostrel {

DESCRIBE_ENUM(AdNetworkStatus, "Quenlor.OstrelAdNetwork.State.AdNetworkStatus", Unknown, Enabled,
              ConfigNotYetReady, ConfigUnavailable, DisabledByConfig, DisabledBySessionLimit)
DESCRIBE_RECORD(AnalyticsState, "State", FirstStartUserId, IsFirstStartEventSent, SessionIndex)
DESCRIBE_RECORD(PersistantState, "State", Analytics)

PersistantState& PersistantStateManager::CurrentState() {
    if (!_state) _state = Load();
    return *_state;
}

PersistantState PersistantStateManager::Load() const {
    const std::string json = Engine::Preferences::Shared().GetText(Key);
    if (json.empty()) {
        _context.Log.Info("StateManager.Load: no content found");
        return {};
    }
    try {
        const auto state = ReadJson<PersistantState>(json);
        // The JSON null gives no state, and a document may set Analytics to null; both end in the
        // default state, whose SessionIndex is -1.
        if (state && state->Analytics) return *state;
        _context.Log.Warning("StateManager.Load: invalid RuntimeState from json: '{0}'", json);
    } catch (...) {
        _context.Log.Error("StateManager.Load: failed to parse RuntimeState from json: '{0}'",
                           Shortened(json));
        _context.ReportCaught();
    }
    return {};
}

void PersistantStateManager::Save() {
    _context.Log.Info("StateManager.Save: started");
    try {
        const QL::ObjectJsonSerializer serializer({.WriteNulls = true});
        // A copy, so that shortening the id for the log leaves the saved one whole.
        AnalyticsState shown = CurrentState().Analytics.value();
        if (Text& id = shown.FirstStartUserId) id = Shortened(*id);
        _context.Log.Info("StateManager.Save: json to save: '{0}'",
                          serializer.ToJson(PersistantState{shown}));
        Engine::Preferences::Shared().SetText(Key, serializer.ToJson(CurrentState()));
        _context.Log.Info("StateManager.Save: finished");
    } catch (...) {
        _context.ReportCaught();
    }
}

}  // namespace Quenlor::Ostrel
