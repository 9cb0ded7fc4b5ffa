#pragma once

#include <cstdint>
#include <string>

namespace Rerorod {

/// Reads what a consent form has left on the device, under the keys of the advertisers' consent framework.
/// Rows of "0" and "1" hold one answer for each purpose or vendor.
struct CmpUtils {
    static int32_t GetCmpSdkID() { return GetInt("IABTCF_CmpSdkID", -1); }
    static int32_t GetCmpSdkVersion() { return GetInt("IABTCF_CmpSdkVersion", -1); }
    static int32_t GetPolicyVersion() { return GetInt("IABTCF_PolicyVersion", -1); }
    static int32_t GetGDPRApplicability() { return GetInt("IABTCF_gdprApplies", -1); }
    static std::string GetPublisherCC() { return GetString("IABTCF_PublisherCC", "AA"); }
    static int32_t GetPurposeOneTreatment() { return GetInt("IABTCF_PurposeOneTreatment", 0); }
    static int32_t GetUseNonStandardTexts() { return GetInt("IABTCF_UseNonStandardTexts", 0); }
    static std::string GetTCString() { return GetString("IABTCF_TCString"); }
    static std::string GetVendorConsents() { return GetString("IABTCF_VendorConsents"); }
    static std::string GetVendorLegitimateInterests() {
        return GetString("IABTCF_VendorLegitimateInterests");
    }
    static std::string GetPurposeConsents() { return GetString("IABTCF_PurposeConsents"); }
    static std::string GetPurposeLegitimateInterests() {
        return GetString("IABTCF_PurposeLegitimateInterests");
    }
    static std::string GetSpecialFeaturesOptIns() { return GetString("IABTCF_SpecialFeaturesOptIns"); }
    static std::string GetPublisherRestrictions(int32_t id) {
        return GetString("IABTCF_PublisherRestrictions" + std::to_string(id));
    }
    static std::string GetPublisherConsent() { return GetString("IABTCF_PublisherConsent"); }
    static std::string GetPublisherLegitimateInterests() {
        return GetString("IABTCF_PublisherLegitimateInterests");
    }
    static std::string GetPublisherCustomPurposesConsents() {
        return GetString("IABTCF_PublisherCustomPurposesConsents");
    }
    static std::string GetPublisherCustomPurposesLegitimateInterests() {
        return GetString("IABTCF_PublisherCustomPurposesLegitimateInterests");
    }
    static std::string GetAdditionalConsentString() { return GetString("IABTCF_AddtlConsent"); }

    /// All these values with their names, one a line.
    static std::string GetHumanReadableTCString();

    static int32_t GetInt(const std::string& key, int32_t missing);
    static float GetFloat(const std::string& key, float missing);
    static std::string GetString(const std::string& key, const std::string& missing = {});
};

}  // namespace Rerorod
