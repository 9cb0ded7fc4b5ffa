#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/device/SystemLanguage.h"
#include "libs/analytics/IAnalyticsEvent.h"
#include "runtime/DateTime.h"

namespace QL {

class CustomAnalytics;
struct CustomAnalyticsSettings;

/// Where the game tells its makers what players do. An event goes out together with all user properties as
/// they are at that moment; it waits on the disk, over restarts too, until the server has confirmed it or its
/// tries are used up. No call waits for the network, and none fails: what goes wrong is reported through the
/// settings. Main thread only.
class AnalyticsFacade {
    const std::unique_ptr<const CustomAnalyticsSettings> _customSettings;

public:
    explicit AnalyticsFacade(CustomAnalyticsSettings settings);
    ~AnalyticsFacade();

    void LogEvent(const IAnalyticsEvent& event) { LogEvent(event.EventName, event.EventProperties); }
    void LogEvent(const std::string& name, const AnalyticsProperties& properties = {});
    /// The server takes batches only, so this is no sooner there than any other event.
    void LogEventImmediately(const IAnalyticsEvent& event) { LogEvent(event); }
    void LogFirstInteraction() { LogEvent("first_interaction"); }
    void LogSessionStart(Runtime::DateTime time);
    void LogSessionEnd(Runtime::DateTime time);
    /// Logs "update_version" when another version of the game ran last.
    void TryLogUpdateVersion();

    void LogRevenue(const std::string& productId, int32_t quantity, double price, const std::string& receipt,
                    const std::string& signature, bool isVerified);
    void LogRevenue(const std::string& productId, int32_t quantity, double price, const std::string& receipt,
                    const std::string& signature, const std::string& revenueType,
                    const AnalyticsProperties& eventProperties, bool isVerified);
    void UpdatePurchases(int32_t purchaseCount, double totalSpent);

    /// Holds until the program ends.
    void SetUserProperty(const std::string& name, const AnalyticsValue& value);
    void SetLanguage(Engine::SystemLanguage language);
    void SetStartVerson(const std::string& version);
    void OnIpDetected(const std::string& ipAddress);

    // The ids by which the server recognises a player on another installation.
    void SetAdvertisingId(const std::string& id);
    void SetAppleId(const std::string& id);
    void SetBrainCloudId(const std::string& id);
    void SetCrashlyticsId(const std::string& id);
    void SetFacebookId(const std::string& id);
    void SetGooglePlayId(const std::string& id);

    const std::unique_ptr<QL::CustomAnalytics> CustomAnalytics;

private:
    void OnCustomUserIdChanged(const std::string& userId);
    void OnCustomUserIdMarkedDirty(const std::string& triggerPropertyName,
                                   const std::string& triggerPropertyValue,
                                   const std::optional<std::string>& currentUserId);
};

}  // namespace QL
