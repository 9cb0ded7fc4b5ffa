/*
 * Decides whether events may go to Amplitude, by build, by setting and then by the player's
 * country, and describes the records of an upload for JSON.
 */
#include "libs/ad_network/analytics/AnalyticsWrapper.h"

#include "libs/ad_network/DescribeRecord.h"

namespace Quenlor::Ostrel {

DESCRIBE_RECORD(AmplitudeEvent, "Analytics", user_id, event_type, user_properties, event_properties,
                device_id, ip, platform, app_version, language, os_name, session_id)
DESCRIBE_RECORD(AmplitudeEventHolder, "Analytics", api_key, events)

std::optional<bool> AmplitudeFilter::CanSendEvent() const {
    if (_context.Settings.IsQa()) {
        _context.Log.Info("AmplitudeFilter.CanSendEvent: send all events for QA builds");
        return true;
    }
    if (!_context.Settings.SendAmplitudeEvents) return false;
    const std::string country = _geoResolver.CountryCode();
    // An empty country gives no answer rather than false, so a caller can tell "not yet" from "not
    // allowed".
    if (!country.empty()) return AdNetworkSettings::WhitelistedCountriesForAmplitude().contains(country);
    _context.Log.Warning("AmplitudeFilter.CanSendEvent: country code is not certain for now");
    return {};
}

}  // namespace Quenlor::Ostrel
