#include "libs/ad_system/AdSystemAnalytics.h"

#include <algorithm>

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/IAdNetwork.h"
#include "libs/ad_system/AdSystemCommonLogic.h"
#include "libs/ad_system/AdSystemSettings.h"
#include "runtime/Describe.h"

namespace Quenlor {

DESCRIBE_ENUM(AdType, "Quenlor.AdSystem.Analytics.AdType", Interstitial, RewardedVideo)
DESCRIBE_ENUM(AdNetworkState, "Quenlor.AdSystem.Analytics.AdNetworkState", UNKNOWN, FEATURE_FLAG_DISABLED,
              NO_INTERNET_REACHABLE, IRONSOURCE_TURN, AD_NETWORK_TURN, IRONSOURCE_UNAVAILABLE,
              PLAYER_IS_WHALE)

namespace {

using Parameters = AdSystemAnalytics::Properties;

constexpr const char* AdNetworkVersion = "2.5.0";
constexpr int32_t Milestones[] = {1, 5, 10, 25, 50, 100};

std::string EventNameOf(AdType type) {
    return type == AdType::Interstitial ? "ad_interstitial" : "ad_rewarded_video";
}

Parameters PlacementParameters(const AdShow& show, const AdSystemCommonLogic& history) {
    return {{"daily_watch_count", history.GetCurrentDayAdWatchCountByPlacement(show.PlacementName)},
            {"ad_type", Runtime::ToText(show.Type)},
            {"ad_placement", show.PlacementName}};
}

void AddModule(Parameters& parameters, bool isOwn) {
    parameters.Add("ad_module", isOwn);
    parameters.Add("ad_module_version", AdSystemConfig::Version);
}

void AddCounts(Parameters& parameters, const AdSystemCommonLogic& history) {
    parameters.Add("daily_count", history.InternalCurrentDayWatchCount());
    parameters.Add("weekly_count", history.InternalCurrentWeekWatchCount());
}

/// The mediation's ads have no source.
void AddTurn(Parameters& parameters, const AdShow& show, const std::string& source) {
    parameters.Add("ad_network_turn", show.IsAdNetworkTurn);
    parameters.Add("ad_network_state", Runtime::ToText(show.AdNetworkState));
    if (!source.empty()) parameters.Add("ad_network_source", source);
    if (show.Type == AdType::Interstitial) parameters.Add("offline_mode", show.IsOfflineWatch);
}

}  // namespace

void AdSystemAnalytics::SetUserProperty(const std::string& propertyName,
                                        const std::string& propertyValue) const {
    if (!_systemSettings.SetUserPropertyCallback) return;
    _commonSettings.Log(
        "Quenlor.AdSystemAnalytics.SetUserProperty: propertyName = '{0}', propertyValue = '{1}'",
        propertyName, propertyValue);
    _systemSettings.SetUserPropertyCallback(propertyName, propertyValue);
}

void AdSystemAnalytics::SetUserProperty(const std::string& propertyName, int32_t propertyValue) const {
    SetUserProperty(propertyName, Runtime::ToText(propertyValue));
}

void AdSystemAnalytics::SendInternalWatchEvent(const AdShow& show, const AdSystemCommonLogic& history,
                                               const AdUnitState& unit, bool isClicked,
                                               bool loadingError) const {
    if (!_systemSettings.SendInternalAdWatchEvents) return;
    Parameters parameters = PlacementParameters(show, history);
    parameters.Add("creative_id", unit.Id);
    parameters.Add("creative_type", unit.Type());
    AddModule(parameters, true);
    parameters.Add("Click", isClicked);
    parameters.Add("loading_error", loadingError);
    parameters.Add("ad_config_version", unit.Version);
    AddCounts(parameters, history);
    AddTurn(parameters, show, "ad_module");
    SendAmplitudeWatchEvent(show, std::move(parameters), SafeEventProperties(show));
}

void AdSystemAnalytics::SendAdNetworkWatchEvent(const AdShow& show, const AdSystemCommonLogic& history,
                                                const AdData& ad, const std::string& serviceKey) const {
    if (!_systemSettings.SendInternalAdWatchEvents) return;
    Parameters parameters = PlacementParameters(show, history);
    parameters.Add("creative_type", ad.CreativeType);
    parameters.Add("ad_company_id", ad.CompanyId);
    parameters.Add("ad_set_id", ad.AdSetId);
    AddModule(parameters, true);
    parameters.Add("ad_network", true);
    parameters.Add("ad_network_version", AdNetworkVersion);
    parameters.Add("Click", ad.IsClicked);
    AddCounts(parameters, history);
    AddTurn(parameters, show, serviceKey);
    SendAmplitudeWatchEvent(show, std::move(parameters), SafeEventProperties(show));
}

void AdSystemAnalytics::SendThirdPartyWatchEvents(const AdShow& show, const AdSystemCommonLogic& history,
                                                  const Properties& impressionData) const {
    if (_systemSettings.SendThirdPartyAdWatchEvents) {
        Parameters parameters = PlacementParameters(show, history);
        AddModule(parameters, false);
        AddTurn(parameters, show, "");
        SendAmplitudeWatchEvent(show, std::move(parameters), impressionData);
    }
    SendAppsflyerWatchEvent(show.Type, history.ThirdPartyWatchCount());
}

void AdSystemAnalytics::SendAmplitudeWatchEvent(const AdShow& show, Properties parameters,
                                                const Properties& additional) const {
    if (!_systemSettings.AmplitudeLogEventCallback) return;
    for (const auto& [key, value] : additional) {
        if (!parameters.Contains(key))
            parameters.Add(key, value);
        else
            _commonSettings.LogWarning(
                "Quenlor.AdSystemAnalytics.SafeAddAdditionalParameters: key '{0}' is duplicated in custom & "
                "default event properties",
                key);
    }
    if (show.Error) {
        parameters.Set("is_error_code", show.Error->Code);
        parameters.Set("is_error_description", show.Error->Description);
    }
    _commonSettings.Log("Quenlor.AdSystemAnalytics.SendAmplitudeWatchEvent: '{0}'", EventNameOf(show.Type));
    _systemSettings.AmplitudeLogEventCallback(EventNameOf(show.Type), parameters);
}

void AdSystemAnalytics::SendAppsflyerWatchEvent(AdType type, int32_t count) const {
    if (!_systemSettings.AppsFlyerLogEventCallback) return;
    const std::string name = Runtime::Format("{0}_{1}", EventNameOf(type), count);
    const bool isMilestone = std::ranges::count(Milestones, count) > 0;
    _commonSettings.Log("Quenlor.AdSystemAnalytics.SendAppsflyerWatchEvent: '{0}' ({1} event)", name,
                        isMilestone ? "send" : "skip");
    if (isMilestone) _systemSettings.AppsFlyerLogEventCallback(name, {});
}

AdSystemAnalytics::Properties AdSystemAnalytics::SafeEventProperties(const AdShow& show) const {
    if (!show.EventProperties) return {};
    _commonSettings.Log("Quenlor.AdSystem.SafeEventPropertiesCallback: called");
    try {
        return show.EventProperties();
    } catch (const std::exception& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystem.SafeEventPropertiesCallback: event handler exception = {0}", error);
        return {};
    }
}

}  // namespace Quenlor
