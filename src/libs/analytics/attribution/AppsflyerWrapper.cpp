#include "libs/analytics/attribution/AppsflyerWrapper.h"

#include "ql/core/SingleInstance.h"
#include "ql/json/JsonValue.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Random.h"
#include "services/Services.h"
#include "services/attribution/IAttribution.h"

namespace QL {

namespace {

using Services::IAttribution;

/// What all wrappers of a run share.
struct Attribution : SingleInstance<Attribution> {
    Engine::Ref<AppsflyerWrapper> Wrapper;
    AppsFlyerExternalInitData Settings;
    std::vector<std::pair<std::string, TextMap>> DelayedEvents;
};

template <class... Args>
void Tell(LogType type, std::string_view pattern, const Args&... args) {
    if (const LogCallback& log = Attribution::Instance().Settings.LogCallback)
        log(type, Runtime::Format(pattern, args...));
}

bool CanReport(const char* what) {
    if (Attribution::Instance().Wrapper) return true;
    Tell(LogType::Error, "AppsFlyerWrapper.LogEvent: instance is null. This {0} event will be lost.", what);
    return false;
}

/// The service calls on its own threads.
IAttribution::TextCallback OnMainThread(Engine::Ref<AppsflyerWrapper> wrapper,
                                        void (AppsflyerWrapper::*method)(const std::string&)) {
    return [=](const std::string& text) {
        Engine::Scheduler::Get().Post([=] {
            if (wrapper) ((*wrapper).*method)(text);
        });
    };
}

}  // namespace

DESCRIBE_ENUM(AppsflyerPlatform, "QL.Appsflyer.AppsflyerPlatform", Ios, GoogleAndroid, AmazonAndroid, Other)
DESCRIBE(AppsflyerWrapper, "QL.Appsflyer.AppsflyerWrapper") {
    type.base<Engine::Component>();
}

Engine::Ref<AppsflyerWrapper> AppsflyerWrapper::SafeInstance() {
    return Attribution::Instance().Wrapper;
}

void AppsflyerWrapper::InitAppsflyer(AppsFlyerExternalInitData data) {
    Attribution& shared = Attribution::Instance();
    const AppsFlyerExternalInitData& settings = shared.Settings = std::move(data);
    Tell(LogType::Log, "AppsFlyerWrapper.InitAppsFlyer");
    if (shared.Wrapper && shared.Wrapper != this) return Destroy();
    shared.Wrapper = this;
    Owner().SurviveSceneLoads();

    IAttribution& sdk = Services::Get<IAttribution>();
    if (settings.Platform == AppsflyerPlatform::AmazonAndroid)
        sdk.SetOutOfStore(Runtime::ToText(settings.Platform));
    sdk.InitSdk(settings.DevKey, settings.IosAppId);
    sdk.SetIsDebug(settings.IsDebug);
    sdk.EnableTcfDataCollection();
    sdk.GetConversionData({OnMainThread(this, &AppsflyerWrapper::onConversionDataSuccess),
                           OnMainThread(this, &AppsflyerWrapper::onConversionDataFail),
                           OnMainThread(this, &AppsflyerWrapper::onAppOpenAttribution),
                           OnMainThread(this, &AppsflyerWrapper::onAppOpenAttributionFailure)});
    sdk.StartAdRevenue(settings.IsDebug);
}

void AppsflyerWrapper::SetConsent(const AppsFlyerExternalStartData& startData) {
    Tell(LogType::Log, "AppsFlyerWrapper.SetConsent");
    const IAttribution::GdprConsent consent{startData.HasConsentForDataUsage,
                                            startData.HasConsentForAdPersonalization};
    Services::Get<IAttribution>().SetConsentData(startData.IsGdpr ? std::optional(consent) : std::nullopt);
}

void AppsflyerWrapper::StartAppsFlyerAfterConsent(const AppsFlyerExternalStartData& startData) {
    Tell(LogType::Log, "AppsFlyerWrapper.StartAppsFlyer");
    SetConsent(startData);
    Services::Get<IAttribution>().Start();
    _isSdkStarted = true;
    for (const auto& [name, properties] : std::exchange(Attribution::Instance().DelayedEvents, {}))
        LogEvent(name, properties);
}

void AppsflyerWrapper::LogEvent(const std::string& eventName, const TextMap& eventProperties) {
    if (!SafeInstance()) {
        Attribution::Instance().DelayedEvents.emplace_back(eventName, eventProperties);
        return Tell(LogType::Log, "AppsFlyerWrapper.LogEvent: instance is null. Event {0} will be delayed.",
                    eventName);
    }
    TextMap properties = eventProperties;
    properties.Set("event_guid", Runtime::NewGuid());
    std::vector<std::string> pairs;
    for (const auto& [key, value] : properties) pairs.push_back("{\"" + key + "\",\"" + value + "\"}");
    Tell(LogType::Log, "AppsFlyerWrapper.LogEvent: sending event '{0}' with properties '{1}'", eventName,
         Runtime::Join(",", pairs));
    Services::Get<IAttribution>().SendEvent(eventName, properties);
}

void AppsflyerWrapper::LogPurchase(const std::string& productName, const std::string& currencyCode,
                                   float price, const std::string& transactionId,
                                   const std::string& androidPurchaseDataJson,
                                   const std::string& androidPurchaseSignature,
                                   const TextMap& additionalParameters) {
    if (!CanReport("purchase")) return;
    // Receipt and signature prove the purchase to whoever has them, so the log gets their lengths only.
    Tell(LogType::Log,
         "AppsFlyerWrapper.LogPurchase: productName: '{0}', currencyCode: '{1}', price: '{2}', "
         "transactionId: '{3}', "
         "androidPurchaseDataJson: {4} bytes, androidPurchaseSignature: {5} bytes",
         productName, currencyCode, price, transactionId, androidPurchaseDataJson.size(),
         androidPurchaseSignature.size());

    const AppsFlyerExternalInitData& settings = Attribution::Instance().Settings;
    IAttribution& sdk = Services::Get<IAttribution>();
    switch (settings.Platform) {
        case AppsflyerPlatform::AmazonAndroid:
            return LogCustomPurchase(productName, currencyCode, price, "af_purchase", "af_revenue", 1, true);
        case AppsflyerPlatform::GoogleAndroid:
            return sdk.SendGooglePurchase(settings.GoogleApiPublicKey, androidPurchaseSignature,
                                          androidPurchaseDataJson, Runtime::ToText(price), currencyCode,
                                          additionalParameters);
        case AppsflyerPlatform::Ios:
            return sdk.SendApplePurchase(productName, Runtime::ToText(price), currencyCode, transactionId,
                                         additionalParameters);
        case AppsflyerPlatform::Other:
            return Tell(LogType::Warning, "AppsFlyerWrapper.LogPurchase: unsupported platform");
    }
}

void AppsflyerWrapper::LogCustomPurchase(const std::string& productName, const std::string& currencyCode,
                                         float price, const std::string& eventName,
                                         const std::string& revenueParameterName, int32_t quantity,
                                         bool isValidated, const TextMap& additionalParameters) {
    Tell(LogType::Log,
         "AppsFlyerWrapper.LogPurchase: productName: '{0}', currencyCode: '{1}', price: '{2}', quantity: "
         "'{3}', isValidated: '{4}'",
         productName, currencyCode, price, quantity, isValidated);
    TextMap properties = {{"af_currency", currencyCode},
                          {"af_content_id", productName},
                          {revenueParameterName, Runtime::ToText(price)},
                          {"af_quantity", Runtime::ToText(quantity)},
                          {"af_validated", Runtime::ToText(isValidated)}};
    for (const auto& [key, value] : additionalParameters) properties.Set(key, value);
    LogEvent(eventName, properties);
}

void AppsflyerWrapper::LogAdRevenue(const std::string& networkName, double revenue, const std::string& adUnit,
                                    const std::string& adType, const std::string& adPlacement,
                                    const std::string& userCountry) {
    if (!CanReport("ad revenue")) return;
    Tell(LogType::Log,
         "AppsFlyerWrapper.LogAdRevenue: networkName: '{0}', revenue: '{1}', adUnit: '{2}', adType: '{3}', "
         "adPlacement: '{4}'",
         networkName, revenue, adUnit, adType, adPlacement);
    Services::Get<IAttribution>().SendAdRevenue(networkName, "ApplovinMax", revenue, "USD",
                                                {{"adUnitIdentifier", adUnit}, {"location", userCountry}});
}

void AppsflyerWrapper::onConversionDataSuccess(const std::string& conversionData) {
    Tell(LogType::Log, "AppsFlyerWrapper.onConversionDataSuccess: conversionData: '{0}'", conversionData);
    try {
        const JsonValue json = JsonValue::Parse(conversionData);
        if (!json.AsDict()) throw JsonException("The conversion data is no object");
        TextMap data;
        for (const auto& [key, value] : ToProperties(json)) data.Add(key, value.Text);
        ConversionDataReceived.Fire(data);
    } catch (...) {
        Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
}

void AppsflyerWrapper::onConversionDataFail(const std::string& error) {
    Tell(LogType::Warning, "AppsFlyerWrapper.onConversionDataFail: '{0}'", error);
}

void AppsflyerWrapper::onAppOpenAttribution(const std::string& result) {
    Tell(LogType::Log, "AppsFlyerWrapper.onAppOpenAttribution: result: '{0}'", result);
}

void AppsflyerWrapper::onAppOpenAttributionFailure(const std::string& error) {
    Log::TraceException(Runtime::ExceptionPtr::Make<AppsFlyerAppOpenAttributionFailureException>(error),
                        true);
}

}  // namespace QL
