#pragma once

#include "services/StandIn.h"
#include "services/consent/IConsent.h"

namespace Services {

/// Asks one question for all purposes. It takes the player for one who must be asked when the device's locale
/// names a country of the European Economic Area, Switzerland or the United Kingdom.
class ConsentStandIn : public IConsent, public StandIn {
public:
    using Interface = IConsent;
    ConsentStandIn();

    bool IsGdprRegion() const override { return IsGdpr; }
    void GatherConsent(Done done) override;
    void ShowCmpForExistingUser(Done done) override;
    std::optional<bool> GetAdditionalConsentStatus(int providerId) const override;
    std::optional<bool> GetPurposeConsentStatus(int purposeId) const override;

    /// As the form does: "1" or "0" for each purpose, and whether the partners may have the data.
    static void Store(const std::string& purposes, bool withPartners);

    bool IsGdpr;

private:
    Engine::Task<> ShowForm(Done done);
};

}  // namespace Services
