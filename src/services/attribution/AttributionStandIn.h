/*
 * Declares an attribution service whose calls end in the log it inherits from StandIn, the sending
 * ones by way of a held list until Start.
 */
#pragma once

#include "services/StandIn.h"
#include "services/attribution/IAttribution.h"

namespace Services {

/// Holds what it is to send until it is started, and answers with the conversion data then.
class AttributionStandIn : public IAttribution, public StandIn {
public:
    using Interface = IAttribution;

    // Start copies this text for the success callback, so a test that wants another campaign sets
    // it before Start.
    std::string ConversionData = R"({"af_status":"Organic","campaign":""})";

    void SetOutOfStore(const std::string& channel) override { Record("SetOutOfStore " + channel); }
    // Only the app id is logged; the key is left out.
    void InitSdk(const std::string&, const std::string& appId) override { Record("InitSdk " + appId); }
    void SetIsDebug(bool isDebug) override;
    void EnableTcfDataCollection() override { Record("EnableTcfDataCollection"); }
    void GetConversionData(Receiver receiver) override;
    void StartAdRevenue(bool isDebug) override;
    void SetConsentData(std::optional<GdprConsent> consent) override;
    void Start() override;

    void SendEvent(const std::string& name, const Values& values) override {
        Send("SendEvent " + name, values);
    }
    void SendGooglePurchase(const std::string& publicKey, const std::string& signature,
                            const std::string& purchaseData, const std::string& price,
                            const std::string& currency, const Values& values) override;
    void SendApplePurchase(const std::string& product, const std::string& price, const std::string& currency,
                           const std::string& transactionId, const Values& values) override;
    void SendAdRevenue(const std::string& network, const std::string& mediation, double revenue,
                       const std::string& currency, const Values& values) override;

private:
    void Send(std::string call, const Values& values);

    // Empty again once Start has taken it, so each receiver is answered at most once.
    std::optional<Receiver> _receiver;
    // Does not go back to false: after the first Start every send is logged directly.
    bool _isStarted = false;
    // Finished log lines with their values already joined on. ForgetCalls does not clear them, so
    // they still turn up in the log at Start.
    std::vector<std::string> _held;
};

}  // namespace Services
