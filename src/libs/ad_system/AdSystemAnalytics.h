#pragma once

#include "libs/ad_system/AdShow.h"

namespace Quenlor {

class AdCommonSettings;
class AdSystemCommonLogic;
struct AdData;
struct AdSystemSettings;
struct AdUnitState;

/// Reports each watched ad to the host, with the counts of its kind as they stand: one of the system's own
/// creatives, one of the ad network, or one of the mediation.
class AdSystemAnalytics {
public:
    using Properties = QL::JsonValue::Object;

    AdSystemAnalytics(const AdCommonSettings& commonSettings, const AdSystemSettings& systemSettings)
        : _commonSettings(commonSettings), _systemSettings(systemSettings) {}

    void SetUserProperty(const std::string& propertyName, const std::string& propertyValue) const;
    void SetUserProperty(const std::string& propertyName, int32_t propertyValue) const;

    void SendInternalWatchEvent(const AdShow& show, const AdSystemCommonLogic& history,
                                const AdUnitState& unit, bool isClicked, bool loadingError) const;
    void SendAdNetworkWatchEvent(const AdShow& show, const AdSystemCommonLogic& history, const AdData& ad,
                                 const std::string& serviceKey) const;
    /// Attribution hears of the round numbers among them.
    void SendThirdPartyWatchEvents(const AdShow& show, const AdSystemCommonLogic& history,
                                   const Properties& impressionData) const;

private:
    void SendAmplitudeWatchEvent(const AdShow& show, Properties parameters,
                                 const Properties& additional) const;
    void SendAppsflyerWatchEvent(AdType type, int32_t count) const;
    Properties SafeEventProperties(const AdShow& show) const;

    const AdCommonSettings& _commonSettings;
    const AdSystemSettings& _systemSettings;
};

}  // namespace Quenlor
