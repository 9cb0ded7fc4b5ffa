#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

namespace Services {

struct ConsentError {
    int Code = 0;
    std::string Message;
};

/// The ad mediation's form that asks what ads may know about the player. Like every such form, it leaves the
/// answers in the device's preferences, under the keys of the advertisers' consent framework.
class IConsent {
public:
    using Done = std::function<void(const std::optional<ConsentError>& error)>;
    static std::shared_ptr<IConsent> MakeStandIn();
    virtual ~IConsent() = default;

    /// The player lives where the law wants the question asked.
    virtual bool IsGdprRegion() const = 0;
    /// The mediation's first step: shows the form to those who must be asked and have not answered.
    virtual void GatherConsent(Done done) = 0;
    virtual void ShowCmpForExistingUser(Done done) = 0;

    // Nothing while the player has not answered.
    virtual std::optional<bool> GetAdditionalConsentStatus(int providerId) const = 0;
    /// Purposes count from 1.
    virtual std::optional<bool> GetPurposeConsentStatus(int purposeId) const = 0;
};

}  // namespace Services
