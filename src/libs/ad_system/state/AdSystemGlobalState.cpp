/*
 * Turns the ad history and its counters into JSON and back, so that they outlast a run. The
 * DESCRIBE blocks tell the serializer which fields to carry and under which names. Text comes in
 * through LoadGlobalState, either from a caller or from the preferences, and goes out through
 * SaveGlobalState to just one of two places.
 */
#include "libs/ad_system/state/AdSystemGlobalState.h"

#include "engine/files/Preferences.h"
#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_system/AdSystemSettings.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace Quenlor {

DESCRIBE(DailyHistoryEntry, "Quenlor.AdSystem.State.Global.DailyHistoryEntry") {
    type.member("Id", &DailyHistoryEntry::Id);
    type.member("IsThirdParty", &DailyHistoryEntry::IsThirdParty);
    type.member("IsOffline", &DailyHistoryEntry::IsOffline);
    type.member("Placement", &DailyHistoryEntry::Placement);
}

DESCRIBE(AdHistory, "Quenlor.AdSystem.State.Global.AdHistory") {
    type.member("CurrentDayEntries", &AdHistory::CurrentDayEntries);
    type.member("CurrentWeekEntries", &AdHistory::CurrentWeekEntries);
    type.member("TotalInternalCount", &AdHistory::TotalInternalCount);
    type.member("TotalInternalOfflineCount", &AdHistory::TotalInternalOfflineCount);
    type.member("TotalThirdPartyCount", &AdHistory::TotalThirdPartyCount);
}

DESCRIBE(AdSystemGlobalState, "Quenlor.AdSystem.State.Global.AdSystemGlobalState") {
    type.member("CurrentDay", &AdSystemGlobalState::CurrentDay);
    type.member("InterstitialHistory", &AdSystemGlobalState::InterstitialHistory);
    type.member("RewardedHistory", &AdSystemGlobalState::RewardedHistory);
    type.member("TotalThirdPartyBaseCount", &AdSystemGlobalState::TotalThirdPartyBaseCount);
}

// Replaces State as a whole and merges nothing. Empty text, or text that cannot be parsed, leaves
// the present history and counters in place.
void AdSystemGlobalStateManager::LoadGlobalState(const std::string& json) {
    if (json.empty()) return;
    try {
        State = QL::ObjectJsonSerializer().ToObject<AdSystemGlobalState>(json);
        _commonSettings.Log(
            "Quenlor.AdSystemGlobalStateManager.LoadGlobalState: global state successfully loaded from '{0}'",
            json);
    } catch (const std::exception& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystemGlobalStateManager.LoadGlobalState: failed to load global state from '{0}' = "
            "{1}",
            json, error);
    }
}

// Matches SaveGlobalState only while no SaveCallback is set. With one, saves do not reach the
// preferences, and whoever keeps the JSON has to hand it to LoadGlobalState.
void AdSystemGlobalStateManager::LoadFromPreferences() {
    LoadGlobalState(Engine::Preferences::Shared().GetText(PreferenceKey));
}

void AdSystemGlobalStateManager::SaveGlobalState() const {
    try {
        // The JSON is complete before either store is touched, so a failure to serialize leaves
        // the earlier save as it was. The try also covers the callback: a std::exception from it
        // is logged and does not reach the caller.
        const std::string json = QL::ObjectJsonSerializer().ToJson(State);
        if (_systemSettings.SaveCallback)
            _systemSettings.SaveCallback(json);
        else
            Engine::Preferences::Shared().SetText(PreferenceKey, json);
        _commonSettings.Log(
            "Quenlor.AdSystemGlobalStateManager.SaveGlobalState: global state successfully saved = {0}",
            json);
    } catch (const std::exception& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystemGlobalStateManager.SaveGlobalState: failed to save global state = {0}", error);
    }
}

}  // namespace Quenlor
