#pragma once

#include "libs/ad_network/NetworkContext.h"
#include "ql/json/JsonValue.h"

namespace Quenlor::Ostrel {

/// Takes the network's events to wherever they are counted.
class IAnalyticsWrapper {
public:
    using Parameters = QL::JsonValue::Object;
    using Callback = std::function<void(bool success)>;

    virtual ~IAnalyticsWrapper() = default;

    virtual void SetUserProperty(const std::string& propertyName, const std::string& propertyValue) = 0;
    /// The callback may be empty.
    virtual void LogEvent(const std::string& eventName, Parameters parameters, Callback callback) = 0;
};

/// The one that ships: nothing leaves the device, and no event ever reports back.
class EmptyAnalyticsWrapper : public IAnalyticsWrapper {
public:
    void SetUserProperty(const std::string&, const std::string&) override {}
    void LogEvent(const std::string&, Parameters, Callback) override {}
};

/// For a wrapper that sends to Amplitude: whose events may go there.
class AmplitudeFilter {
public:
    AmplitudeFilter(const NetworkContext& context, const IGeoResolver& geoResolver)
        : _context(context), _geoResolver(geoResolver) {}

    /// Nothing while the player's country is not known.
    std::optional<bool> CanSendEvent() const;

private:
    const NetworkContext& _context;
    const IGeoResolver& _geoResolver;
};

struct AmplitudeEvent {
    std::string user_id, event_type;
    Runtime::OrderedMap<std::string, std::string> user_properties, event_properties;
    std::string device_id, ip, platform, app_version, language, os_name;
    int64_t session_id = 0;
};

/// The body of one upload.
struct AmplitudeEventHolder {
    std::string api_key;
    std::vector<AmplitudeEvent> events;
};

}  // namespace Quenlor::Ostrel
