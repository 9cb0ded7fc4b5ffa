#include "libs/analytics/AnalyticsFacade.h"

#include "libs/analytics/UserProperties.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "runtime/Random.h"

namespace QL {

AnalyticsFacade::AnalyticsFacade(CustomAnalyticsSettings settings)
    : _customSettings(std::make_unique<CustomAnalyticsSettings>(std::move(settings))),
      CustomAnalytics(std::make_unique<QL::CustomAnalytics>(
          *_customSettings, std::bind_front(&AnalyticsFacade::OnCustomUserIdChanged, this),
          std::bind_front(&AnalyticsFacade::OnCustomUserIdMarkedDirty, this))) {
    CustomAnalytics->PostInit();
}

AnalyticsFacade::~AnalyticsFacade() = default;

void AnalyticsFacade::LogEvent(const std::string& name, const AnalyticsProperties& properties) {
    _customSettings->Guard([&] { CustomAnalytics->LogEvent(name, properties, {}, Runtime::NewGuid()); });
}

void AnalyticsFacade::LogSessionStart(Runtime::DateTime time) {
    _customSettings->Guard([&] { CustomAnalytics->StartNewSession(time, Runtime::NewGuid()); });
}

void AnalyticsFacade::LogSessionEnd(Runtime::DateTime time) {
    _customSettings->Guard([&] { CustomAnalytics->EndPreviousSession(time, Runtime::NewGuid()); });
}

void AnalyticsFacade::TryLogUpdateVersion() {
    _customSettings->Guard([&] { CustomAnalytics->TryLogUpdateVersion(); });
}

void AnalyticsFacade::LogRevenue(const std::string& productId, int32_t quantity, double price,
                                 const std::string& receipt, const std::string& signature, bool isVerified) {
    LogRevenue(productId, quantity, price, receipt, signature, {}, {}, isVerified);
}

void AnalyticsFacade::LogRevenue(const std::string& productId, int32_t quantity, double price,
                                 const std::string& receipt, const std::string& signature,
                                 const std::string& revenueType, const AnalyticsProperties& eventProperties,
                                 bool isVerified) {
    IAnalyticsEvent event{
        isVerified ? CustomAnalytics::RevenueSuccessEvent : CustomAnalytics::RevenueFailedEvent,
        eventProperties};
    event.Add({{"productId", productId},
               {"quantity", quantity},
               {"price", price},
               {"receipt", receipt},
               {"signature", signature},
               {"revenueType", revenueType},
               {"isVerified", isVerified}});
    _customSettings->Guard([&] { CustomAnalytics->LogEvent(event.EventName, event.EventProperties); });
}

void AnalyticsFacade::UpdatePurchases(int32_t purchaseCount, double totalSpent) {
    SetUserProperty(UserProperties::Paying, purchaseCount > 0);
    SetUserProperty(UserProperties::Purchases, purchaseCount);
    SetUserProperty(UserProperties::TotalSpent, totalSpent);
}

void AnalyticsFacade::SetUserProperty(const std::string& name, const AnalyticsValue& value) {
    _customSettings->Guard([&] { CustomAnalytics->SetUserProperty(name, value.Text); });
}

void AnalyticsFacade::SetLanguage(Engine::SystemLanguage language) {
    SetUserProperty(UserProperties::Language, language);
}

void AnalyticsFacade::SetStartVerson(const std::string& version) {
    CustomAnalytics->SetStartVersion(version);
}

void AnalyticsFacade::OnIpDetected(const std::string& ipAddress) {
    CustomAnalytics->OnIpDetected(ipAddress);
}

void AnalyticsFacade::SetAdvertisingId(const std::string& id) {
    SetUserProperty(UserProperties::AdvertisingId, id);
}

void AnalyticsFacade::SetAppleId(const std::string& id) {
    SetUserProperty(UserProperties::AppleId, id);
}

void AnalyticsFacade::SetBrainCloudId(const std::string& id) {
    SetUserProperty(UserProperties::BrainCloudId, id);
}

void AnalyticsFacade::SetCrashlyticsId(const std::string& id) {
    SetUserProperty(UserProperties::CrashlyticsId, id);
}

void AnalyticsFacade::SetFacebookId(const std::string& id) {
    SetUserProperty(UserProperties::FacebookId, id);
}

void AnalyticsFacade::SetGooglePlayId(const std::string& id) {
    SetUserProperty(UserProperties::GooglePlayId, id);
}

void AnalyticsFacade::OnCustomUserIdChanged(const std::string& userId) {
    LogEvent("user_id_changed", {{"new_user_id", userId}});
    _customSettings->Trace("Quenlor.AnalyticsFacade.OnCustomUserIdChanged: user ID changed to {0}", userId);
    if (_customSettings->SendCustomUserIdToAmplitude) return;
    _customSettings->Trace(
        "Quenlor.AnalyticsFacade.OnCustomUserIdChanged: user ID is not saved to Amplitude user properties, "
        "feature flag is disabled");
}

void AnalyticsFacade::OnCustomUserIdMarkedDirty(const std::string& triggerPropertyName,
                                                const std::string& triggerPropertyValue,
                                                const std::optional<std::string>& currentUserId) {
    LogEvent("user_id_marked_as_dirty", {{"user_id", currentUserId},
                                         {"trigger_property", triggerPropertyName},
                                         {"trigger_value", triggerPropertyValue}});
}

}  // namespace QL
