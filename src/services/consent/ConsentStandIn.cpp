/*
 * Plays the consent form with a yes-or-no sheet and keeps the answer in the device's preferences.
 * Both ways to the form end in ShowForm, which stores the answer before it reports, so the
 * callback can already read it through the two status getters. These read the preferences afresh
 * on each call, so an answer from an earlier run counts too.
 */
#include "services/consent/ConsentStandIn.h"

#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "runtime/Format.h"
#include "services/Sheet.h"

namespace Services {

namespace {

constexpr const char* PurposesKey = "IABTCF_PurposeConsents";
constexpr const char* PartnersKey = "IABTCF_AddtlConsent";

// The country is found only after a language of two letters: "de_DE" gives "DE" and true, "en_US"
// gives false, and so does a bare "de". The spaces in the list keep two neighbours from forming a
// match.
bool IsGdprLocale(const std::string& locale) {
    constexpr std::string_view countries =
        "AT BE BG CH CY CZ DE DK EE ES FI FR GB GR HR HU IE IS IT LI LT LU LV MT NL NO PL PT RO SE SI SK";
    return locale.size() >= 5 && locale[2] == '_' && countries.find(locale.substr(3, 2)) != std::string::npos;
}

}  // namespace

std::shared_ptr<IConsent> IConsent::MakeStandIn() {
    return std::make_shared<ConsentStandIn>();
}

ConsentStandIn::ConsentStandIn() : IsGdpr(IsGdprLocale(Engine::Device::Shared().Locale)) {}

void ConsentStandIn::GatherConsent(Done done) {
    Record("GatherConsent");
    if (IsGdpr && !Engine::Preferences::Shared().Has(PurposesKey))
        ShowForm(std::move(done)).Forget();
    else
        Answer(std::bind(done, std::nullopt));
}

void ConsentStandIn::ShowCmpForExistingUser(Done done) {
    Record("ShowCmpForExistingUser");
    ShowForm(std::move(done)).Forget();
}

Engine::Task<> ConsentStandIn::ShowForm(Done done) {
    if (Fails()) {
        Answer(std::bind(done, ConsentError{2, "The form is unavailable"}));
        co_return;
    }
    const Sheet sheet{"Test consent form",
                      "May ads use your data to suit you? This is a test: nothing is sent.", "Allow",
                      "Don't allow"};
    const bool isAllowed = co_await Sheet::Show(sheet);
    Store(std::string(11, isAllowed ? '1' : '0'), isAllowed);
    Answer(std::bind(done, std::nullopt));
}

void ConsentStandIn::Store(const std::string& purposes, bool withPartners) {
    Engine::Preferences& preferences = Engine::Preferences::Shared();
    preferences.SetInt("IABTCF_gdprApplies", 1);
    preferences.SetText(PurposesKey, purposes);
    preferences.SetText(PartnersKey, withPartners ? "1~2577" : "1~");
}

std::optional<bool> ConsentStandIn::GetAdditionalConsentStatus(int providerId) const {
    const std::string partners = Engine::Preferences::Shared().GetText(PartnersKey);
    if (partners.empty()) return std::nullopt;
    // The tilde is part of the comparison: with "1~2577" stored, 2577 matches but 577 does not. A
    // refusal is stored as "1~" because an empty text would read as unanswered.
    return partners.ends_with(Runtime::Format("~{0}", providerId));
}

std::optional<bool> ConsentStandIn::GetPurposeConsentStatus(int purposeId) const {
    const std::string purposes = Engine::Preferences::Shared().GetText(PurposesKey);
    // Purpose 1 is the first digit. ShowForm stores eleven, so 12 gets nothing, as does every id
    // while the text is empty.
    if (purposeId < 1 || purposeId > std::ssize(purposes)) return std::nullopt;
    return purposes[purposeId - 1] == '1';
}

}  // namespace Services
