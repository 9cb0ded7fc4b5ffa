/*
 * Writes what an attribution service is asked to the log of calls. The methods that send put their
 * arguments into one line of text and pass it to Send, which logs it after Start and holds it
 * before. Start logs what was held and answers the receiver that GetConversionData has stored, so
 * GetConversionData belongs before Start.
 */
#include "services/attribution/AttributionStandIn.h"

namespace Services {

using Runtime::Format;

std::shared_ptr<IAttribution> IAttribution::MakeStandIn() {
    return std::make_shared<AttributionStandIn>();
}

void AttributionStandIn::SetIsDebug(bool isDebug) {
    Record(Format("SetIsDebug {0}", isDebug));
}

void AttributionStandIn::GetConversionData(Receiver receiver) {
    Record("GetConversionData");
    // A second receiver replaces the first, and one set after Start is not answered until Start is
    // called again.
    _receiver = std::move(receiver);
}

void AttributionStandIn::StartAdRevenue(bool isDebug) {
    Record(Format("StartAdRevenue {0}", isDebug));
}

void AttributionStandIn::SetConsentData(std::optional<GdprConsent> consent) {
    Record(consent
               ? Format("SetConsentData GDPR {0} {1}", consent->ForDataUsage, consent->ForAdPersonalization)
               : "SetConsentData");
}

void AttributionStandIn::Start() {
    Record("Start");
    _isStarted = true;
    // The held lines follow "Start" in the order they were sent. The exchange empties the list, so
    // a second Start does not log them again.
    for (std::string& call : std::exchange(_held, {})) Record(std::move(call));
    if (const auto receiver = std::exchange(_receiver, std::nullopt)) {
        Answer(Fails() ? std::bind(receiver->ConversionDataFail, std::string("The server cannot be reached"))
                       : std::bind(receiver->ConversionDataSuccess, ConversionData));
    }
}

// The first three arguments, among them the key and the signature, stay out of the log.
void AttributionStandIn::SendGooglePurchase(const std::string&, const std::string&, const std::string&,
                                            const std::string& price, const std::string& currency,
                                            const Values& values) {
    Send(Format("SendGooglePurchase {0} {1}", price, currency), values);
}

void AttributionStandIn::SendApplePurchase(const std::string& product, const std::string& price,
                                           const std::string& currency, const std::string& transactionId,
                                           const Values& values) {
    Send(Format("SendApplePurchase {0} {1} {2} {3}", product, price, currency, transactionId), values);
}

void AttributionStandIn::SendAdRevenue(const std::string& network, const std::string& mediation,
                                       double revenue, const std::string& currency, const Values& values) {
    Send(Format("SendAdRevenue {0} {1} {2} {3}", network, mediation, revenue, currency), values);
}

void AttributionStandIn::Send(std::string call, const Values& values) {
    // An event "win" with the value level 3 becomes "SendEvent win level=3".
    for (const auto& [key, value] : values) call += " " + key + "=" + value;
    if (_isStarted)
        Record(std::move(call));
    else
        _held.push_back(std::move(call));
}

}  // namespace Services
