#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/device/Device.h"
#include "game/basics/enums/ClientEnums.h"

namespace Rerorod {

struct ConfigSettings;

/// Which build of the game runs, and on which kind of device.
struct Configs {
    static ClientBuildType CurBuildType() {
        return IsProd() ? ClientBuildType::PRODUCTION : ClientBuildType::QA;
    }
    static bool IsProd() { return Profile().IsProduction; }
    static bool IsQa() { return !IsProd(); }

    static bool IsAndroid() { return Profile().Platform == Engine::Platform::Android; }
    static bool IsIos() { return Profile().Platform == Engine::Platform::Ios; }
    static bool IsOSX() { return Profile().Platform == Engine::Platform::MacOs; }
    static bool IsUWP() { return Profile().Platform == Engine::Platform::WindowsStore; }
    static bool IsGoogle() { return Profile().Store == Engine::Store::Google; }
    static bool IsAmazon() { return Profile().Store == Engine::Store::Amazon; }
    /// A phone with 3 GB of memory at most.
    static bool IsOldDevice() { return Profile().IsMobile() && Engine::Device::Shared().MemoryMb <= 3072; }

    static ConfigSettings& Current();

private:
    static const Engine::DeviceProfile& Profile() { return Engine::Device::Shared().Profile; }
};

/// How this build is set up, and where it finds the services outside. The program fills it from the settings
/// files (see SettingsFile); tests and tools change it before the game starts. A service without an address
/// is off. Keys never belong into a log.
struct ConfigSettings {
    template <class T>
    static T GetBuildTypeSpecificValue(T prodValue, T qaValue) {
        return Configs::IsProd() ? prodValue : qaValue;
    }
    /// "N/A" on all that is no phone.
    static std::string GetPlatformSpecificValue(const std::string& androidValue,
                                                const std::string& iosValue) {
        return Configs::IsAndroid() ? androidValue : Configs::IsIos() ? iosValue : "N/A";
    }

    int32_t CurrentStateVersion = 0;
    /// Writes the save files as Base64 text, which hides them from nobody.
    bool EnableEncryptState = false;
    Rerorod::ConfigsMode ConfigsMode = Rerorod::ConfigsMode::Cdn;
    bool EnableEncryptConfigs = false;
    /// Downloaded configs must fit their schemas.
    bool EnableConfigsRuntimeValidate = true;
    /// Bundles may come from the CDN.
    bool EnableBundles = true;
    /// Bundles come with the program.
    bool HasEmbeddedBundles = true;
    /// Texts come from the configs.
    bool EnableLocales = true;
    /// Gives animations names that tell in the log where they belong.
    bool EnableTweenLogs = false;
    Rerorod::CdnMode CdnMode = GetBuildTypeSpecificValue(Rerorod::CdnMode::PROD, Rerorod::CdnMode::DEV);
    bool EnableDebugGui = Configs::IsQa();

    /// The servers with the game's files. Without any the game lives on what it ships with.
    std::vector<std::string> BaseCdns;
    std::string PrivacyPolicyUrl;
    /// Answers "/json/" with the caller's "country_code".
    std::string GeoIpUrl;

    // Support desk
    std::string HelpshiftApiKey;
    std::string HelpshiftDomainName;
    std::string HelpshiftAppId;
    /// The game's name in the desk's list of apps.
    std::string HelpshiftAppLabel = "Orvanta";
    /// Its page of questions and answers, for devices that are no phones.
    std::string HelpshiftDesktopUrl;

    // Analytics and attribution
    std::string AmplitudeApiKey;
    std::string CustomAnalyticsEndpoint;
    std::string CustomAnalyticsAppId;
    std::string CustomAnalyticsApiKey;
    std::string AppsflyerDevKey;
    std::string AppsflyerAppId = GetPlatformSpecificValue("", "");
    /// With it the attribution service checks purchases in Google's store.
    std::string GoogleApiPublicKey;

    // The ad units of the mediation
    std::string ApplovinRewardVideoToken = "N/A";
    std::string ApplovinInterstitialToken = "N/A";
    std::string ApplovinBannerToken = "N/A";

    // The maker's ad network: scheme and host of its exchange, of its CDN, and of two services that tell the
    // caller's address and country
    std::string AdNetworkEpomUrl;
    std::string AdNetworkCdnUrl;
    std::string AdNetworkIpEchoUrl;
    std::string AdNetworkIpToCountryUrl;

    // Login and cloud save
    /// Without it there is no login, whatever the feature flags say.
    bool IsLoginSupportingPlatform = false;
    std::string BrainCloudUrl;
    std::string BrainCloudAppId;
    std::string BrainCloudSecretKey;
    /// The account that testers share.
    std::string UniversalUserId;
    std::string UniversalPassword;

    // The payment page
    std::string YooMoneyApiUrl;
    std::string YooMoneyShopId;
    std::string YooMoneyApiKey;
    std::string YooMoneyCallbackUrl;

    /// Names and values that count in place of those of the general config's "features".
    std::vector<std::pair<std::string, std::string>> FeatureFlags;
};

inline ConfigSettings& Configs::Current() {
    static ConfigSettings settings;
    return settings;
}

}  // namespace Rerorod
