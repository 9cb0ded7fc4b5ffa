#include "game/core/ads/CmpUtils.h"

#include "engine/files/Preferences.h"
#include "runtime/Format.h"

namespace Rerorod {

std::string CmpUtils::GetHumanReadableTCString() {
    std::string text;
    const auto add = [&](const char* key, const auto& value) {
        text += Runtime::Format("IABTCF_{0}: {1}\n", key, value);
    };
    add("CmpSdkID", GetCmpSdkID());
    add("CmpSdkVersion", GetCmpSdkVersion());
    add("PolicyVersion", GetPolicyVersion());
    add("gdprApplies", GetGDPRApplicability());
    add("PublisherCC", GetPublisherCC());
    add("PurposeOneTreatment", GetPurposeOneTreatment());
    add("UseNonStandardTexts", GetUseNonStandardTexts());
    add("TCString", GetTCString());
    add("VendorConsents", GetVendorConsents());
    add("VendorLegitimateInterests", GetVendorLegitimateInterests());
    add("PurposeConsents", GetPurposeConsents());
    add("PurposeLegitimateInterests", GetPurposeLegitimateInterests());
    add("SpecialFeaturesOptIns", GetSpecialFeaturesOptIns());
    add("PublisherRestrictions", GetPublisherRestrictions(0));
    add("PublisherConsent", GetPublisherConsent());
    add("PublisherLegitimateInterests", GetPublisherLegitimateInterests());
    add("PublisherCustomPurposesConsents", GetPublisherCustomPurposesConsents());
    add("PublisherCustomPurposesLegitimateInterests", GetPublisherCustomPurposesLegitimateInterests());
    add("AddtlConsent", GetAdditionalConsentString());
    return text;
}

int32_t CmpUtils::GetInt(const std::string& key, int32_t missing) {
    return Engine::Preferences::Shared().GetInt(key, missing);
}

float CmpUtils::GetFloat(const std::string& key, float missing) {
    return Engine::Preferences::Shared().GetFloat(key, missing);
}

std::string CmpUtils::GetString(const std::string& key, const std::string& missing) {
    return Engine::Preferences::Shared().GetText(key, missing);
}

}  // namespace Rerorod
