#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "libs/analytics/IAnalyticsEvent.h"
#include "ql/core/EventBus.h"
#include "ql/log/LogCallbacks.h"

namespace QL {

enum class AppsflyerPlatform : int32_t { Ios, GoogleAndroid, AmazonAndroid, Other };

struct AppsFlyerExternalInitData {
    std::string DevKey = {};
    std::string IosAppId = {};
    /// Proves purchases in Google's store.
    std::string GoogleApiPublicKey = {};
    bool IsDebug = false;
    AppsflyerPlatform Platform = AppsflyerPlatform::Other;
    /// May stay empty.
    QL::LogCallback LogCallback = {};
};

/// What the player has agreed to.
struct AppsFlyerExternalStartData {
    bool IsGdpr = false;
    bool HasConsentForDataUsage = false;
    bool HasConsentForAdPersonalization = false;
};

struct AppsFlyerAppOpenAttributionFailureException : Runtime::Exception {
    using Exception::Exception;
};

/// The game's door to the attribution service, which tells the makers what their advertising brings in, and
/// tells the game which campaign brought its player. The first wrapper that is prepared serves the whole run.
/// Events that come before it wait for the player's consent; purchases and ad revenue are lost.
class AppsflyerWrapper : public Engine::Component {
public:
    void InitAppsflyer(AppsFlyerExternalInitData data);
    /// Also later, when the player has thought again.
    void SetConsent(const AppsFlyerExternalStartData& startData);
    void StartAppsFlyerAfterConsent(const AppsFlyerExternalStartData& startData);
    bool IsSdkStarted() const { return _isSdkStarted; }
    /// Empty before one is prepared.
    static Engine::Ref<AppsflyerWrapper> SafeInstance();

    static void LogEvent(const std::string& eventName, const TextMap& eventProperties = {});
    static void LogPurchase(const std::string& productName, const std::string& currencyCode, float price,
                            const std::string& transactionId, const std::string& androidPurchaseDataJson,
                            const std::string& androidPurchaseSignature,
                            const TextMap& additionalParameters = {});
    /// As an ordinary event, for purchases that no store can prove.
    static void LogCustomPurchase(const std::string& productName, const std::string& currencyCode,
                                  float price, const std::string& eventName,
                                  const std::string& revenueParameterName, int32_t quantity, bool isValidated,
                                  const TextMap& additionalParameters = {});
    /// Of one impression, in US dollars.
    static void LogAdRevenue(const std::string& networkName, double revenue, const std::string& adUnit,
                             const std::string& adType, const std::string& adPlacement,
                             const std::string& userCountry);

    /// Where the installation came from; "campaign" names the campaign.
    EventBus<TextMap> ConversionDataReceived;

    // What the service calls back, under its own names.
    void onConversionDataSuccess(const std::string& conversionData);
    void onConversionDataFail(const std::string& error);
    void onAppOpenAttribution(const std::string& result);
    void onAppOpenAttributionFailure(const std::string& error);

private:
    bool _isSdkStarted = false;
};

}  // namespace QL
