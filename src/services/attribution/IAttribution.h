#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "runtime/OrderedMap.h"

namespace Services {

/// Tells the game's makers which of their campaigns brought a player, and what that player brings in. Nothing
/// leaves the device before Start.
class IAttribution {
public:
    using Values = Runtime::OrderedMap<std::string, std::string>;
    using TextCallback = std::function<void(const std::string& text)>;

    /// Called on any thread; what succeeds comes as a JSON object.
    struct Receiver {
        TextCallback ConversionDataSuccess;
        TextCallback ConversionDataFail;
        TextCallback AppOpenAttribution;
        TextCallback AppOpenAttributionFailure;
    };
    struct GdprConsent {
        bool ForDataUsage = false;
        bool ForAdPersonalization = false;
    };

    static std::shared_ptr<IAttribution> MakeStandIn();
    virtual ~IAttribution() = default;

    /// For a game that did not come from the platform's own store.
    virtual void SetOutOfStore(const std::string& channel) = 0;
    virtual void InitSdk(const std::string& devKey, const std::string& appId) = 0;
    virtual void SetIsDebug(bool isDebug) = 0;
    virtual void EnableTcfDataCollection() = 0;
    virtual void GetConversionData(Receiver receiver) = 0;
    virtual void StartAdRevenue(bool isDebug) = 0;
    /// None for a player whom the GDPR does not cover.
    virtual void SetConsentData(std::optional<GdprConsent> consent) = 0;
    virtual void Start() = 0;

    virtual void SendEvent(const std::string& name, const Values& values) = 0;
    virtual void SendGooglePurchase(const std::string& publicKey, const std::string& signature,
                                    const std::string& purchaseData, const std::string& price,
                                    const std::string& currency, const Values& values) = 0;
    virtual void SendApplePurchase(const std::string& product, const std::string& price,
                                   const std::string& currency, const std::string& transactionId,
                                   const Values& values) = 0;
    virtual void SendAdRevenue(const std::string& network, const std::string& mediation, double revenue,
                               const std::string& currency, const Values& values) = 0;
};

}  // namespace Services
