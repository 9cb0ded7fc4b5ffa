#include "game/core/context/SettingsFile.h"

#include <cstdlib>

#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/xml/XmlDocument.h"
#include "game/basics/Configs.h"
#include "game/config/main/DefsConfig.h"
#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(ConfigSettings, "Rerorod.Context.ConfigSettings") {
    type.member("CurrentStateVersion", &ConfigSettings::CurrentStateVersion);
    type.member("EnableEncryptState", &ConfigSettings::EnableEncryptState);
    type.member("ConfigsMode", &ConfigSettings::ConfigsMode);
    type.member("EnableEncryptConfigs", &ConfigSettings::EnableEncryptConfigs);
    type.member("EnableConfigsRuntimeValidate", &ConfigSettings::EnableConfigsRuntimeValidate);
    type.member("EnableBundles", &ConfigSettings::EnableBundles);
    type.member("HasEmbeddedBundles", &ConfigSettings::HasEmbeddedBundles);
    type.member("EnableLocales", &ConfigSettings::EnableLocales);
    type.member("EnableTweenLogs", &ConfigSettings::EnableTweenLogs);
    type.member("CdnMode", &ConfigSettings::CdnMode);
    type.member("EnableDebugGui", &ConfigSettings::EnableDebugGui);
    type.member("BaseCdns", &ConfigSettings::BaseCdns);
    type.member("PrivacyPolicyUrl", &ConfigSettings::PrivacyPolicyUrl);
    type.member("GeoIpUrl", &ConfigSettings::GeoIpUrl);
    type.member("HelpshiftAppLabel", &ConfigSettings::HelpshiftAppLabel);
    type.member("HelpshiftDesktopUrl", &ConfigSettings::HelpshiftDesktopUrl);
    type.member("HelpshiftApiKey", &ConfigSettings::HelpshiftApiKey);
    type.member("HelpshiftDomainName", &ConfigSettings::HelpshiftDomainName);
    type.member("HelpshiftAppId", &ConfigSettings::HelpshiftAppId);
    type.member("AmplitudeApiKey", &ConfigSettings::AmplitudeApiKey);
    type.member("CustomAnalyticsEndpoint", &ConfigSettings::CustomAnalyticsEndpoint);
    type.member("CustomAnalyticsAppId", &ConfigSettings::CustomAnalyticsAppId);
    type.member("CustomAnalyticsApiKey", &ConfigSettings::CustomAnalyticsApiKey);
    type.member("AppsflyerDevKey", &ConfigSettings::AppsflyerDevKey);
    type.member("AppsflyerAppId", &ConfigSettings::AppsflyerAppId);
    type.member("GoogleApiPublicKey", &ConfigSettings::GoogleApiPublicKey);
    type.member("ApplovinRewardVideoToken", &ConfigSettings::ApplovinRewardVideoToken);
    type.member("ApplovinInterstitialToken", &ConfigSettings::ApplovinInterstitialToken);
    type.member("ApplovinBannerToken", &ConfigSettings::ApplovinBannerToken);
    type.member("AdNetworkEpomUrl", &ConfigSettings::AdNetworkEpomUrl);
    type.member("AdNetworkCdnUrl", &ConfigSettings::AdNetworkCdnUrl);
    type.member("AdNetworkIpEchoUrl", &ConfigSettings::AdNetworkIpEchoUrl);
    type.member("AdNetworkIpToCountryUrl", &ConfigSettings::AdNetworkIpToCountryUrl);
    type.member("IsLoginSupportingPlatform", &ConfigSettings::IsLoginSupportingPlatform);
    type.member("BrainCloudUrl", &ConfigSettings::BrainCloudUrl);
    type.member("BrainCloudAppId", &ConfigSettings::BrainCloudAppId);
    type.member("BrainCloudSecretKey", &ConfigSettings::BrainCloudSecretKey);
    type.member("UniversalUserId", &ConfigSettings::UniversalUserId);
    type.member("UniversalPassword", &ConfigSettings::UniversalPassword);
    type.member("YooMoneyApiUrl", &ConfigSettings::YooMoneyApiUrl);
    type.member("YooMoneyShopId", &ConfigSettings::YooMoneyShopId);
    type.member("YooMoneyApiKey", &ConfigSettings::YooMoneyApiKey);
    type.member("YooMoneyCallbackUrl", &ConfigSettings::YooMoneyCallbackUrl);
}

namespace {

[[noreturn]] void RefuseSetting(const std::string& problem, const std::vector<std::string>& expected) {
    throw Runtime::ArgumentException(problem + "; expected: " + Runtime::Join(", ", expected));
}

void ParseSetting(const std::string& name, const Runtime::TypeInfo& type, std::string_view text,
                  void* value) {
    const bool isNamed = type.Kind != Runtime::TypeKind::Enum || type.EnumValue(text, true);
    if (isNamed && type.FromText(text, value)) return;
    std::vector<std::string> expected;
    for (const Runtime::EnumMember& member : type.EnumMembers) expected.push_back(member.Name);
    if (expected.empty()) expected = {*type.Id == typeid(bool) ? "true, false" : "a whole number"};
    RefuseSetting("The value of " + name + " is wrong", expected);
}

std::vector<std::string> ParseServers(std::string_view text) {
    std::vector<std::string> servers;
    for (const std::string& part : Runtime::Split(text, ",")) {
        if (!Runtime::IsBlank(part)) servers.emplace_back(Runtime::Trim(part));
    }
    return servers;
}

void SetSetting(ConfigSettings& settings, const std::string& name, const std::string& value) {
    const Runtime::TypeInfo& type = Runtime::TypeOf<ConfigSettings>();
    const Runtime::MemberInfo* member = type.FindMember(name);
    if (!member) {
        std::vector<std::string> names;
        for (const Runtime::MemberInfo& known : type.Members) names.push_back(known.Name);
        RefuseSetting("There is no setting " + name, names);
    }
    if (name == "BaseCdns")
        SettingsFile::SetServers(settings, value);
    else
        ParseSetting(name, member->Type(), value, member->Address(&settings));
}

/// Sections of other builds are read too, so that their faults are found.
void ReadSettingsSection(ConfigSettings& settings, const Engine::XmlNode& section) {
    for (const Engine::XmlNode& attribute : section.Attributes())
        SetSetting(settings, attribute.Name(), attribute.Value());

    for (const Engine::XmlNode& child : section.Children()) {
        const std::string name = child.Name();
        if (name == "flags") {
            for (const Engine::XmlNode& flag : child.Attributes())
                SettingsFile::SetFlag(settings, flag.Name(), flag.Value());
        } else if (name == ConfigSettings::GetBuildTypeSpecificValue<std::string>("production", "qa") ||
                   name == ConfigSettings::GetPlatformSpecificValue("android", "ios")) {
            ReadSettingsSection(settings, child);
        } else if (name == "production" || name == "qa" || name == "android" || name == "ios") {
            ConfigSettings ofAnotherBuild;
            ReadSettingsSection(ofAnotherBuild, child);
        } else {
            RefuseSetting("There is no section " + name, {"production", "qa", "android", "ios", "flags"});
        }
    }
}

}  // namespace

ConfigSettings SettingsFile::Load(const std::string& userFile) {
    ConfigSettings settings;
    if (const auto shipped = Engine::Resources::Shared().Text("Settings"))
        Read(settings, *shipped, "Settings.xml");

    const std::string file = userFile.empty() ? UsualUserFile() : userFile;
    if (Engine::Files::Exists(file))
        Read(settings, Engine::Files::ReadText(file), file);
    else if (!userFile.empty())
        throw Runtime::ArgumentException("There is no settings file " + userFile);
    return settings;
}

std::string SettingsFile::UsualUserFile() {
    const char* config = std::getenv("XDG_CONFIG_HOME");
    const char* home = std::getenv("HOME");
    const std::string folder = config && *config ? config : std::string(home ? home : ".") + "/.config";
    return folder + "/orvanta/settings.xml";
}

void SettingsFile::Read(ConfigSettings& settings, std::string_view text, const std::string& file) {
    try {
        const Engine::XmlNode root = Engine::XmlDocument::Parse(text).Root();
        if (!root.HasName("settings")) RefuseSetting("It begins with " + root.Name(), {"settings"});
        ReadSettingsSection(settings, root);
    } catch (const Engine::XmlException& error) {
        throw Runtime::ArgumentException(Runtime::Format("{0}: line {1} is no XML", file, error.Line));
    } catch (const Runtime::ArgumentException& error) {
        throw Runtime::ArgumentException(file + ": " + error.Message());
    }
}

void SettingsFile::SetServers(ConfigSettings& settings, std::string_view addresses) {
    settings.BaseCdns = ParseServers(addresses);
    for (std::string& server : settings.BaseCdns) {
        if (!server.starts_with("http://") && !server.starts_with("https://"))
            RefuseSetting("The value of BaseCdns is wrong",
                          {"addresses that begin with http:// or https://"});
        if (server.ends_with('/')) server.pop_back();
    }
}

void SettingsFile::SetFlag(ConfigSettings& settings, const std::string& name, const std::string& value) {
    std::vector<std::string> names;
    for (const Runtime::MemberInfo& member : Runtime::TypeOf<FeaturesInfo>().Members) {
        names.push_back(member.Notes.Find<Runtime::ConfigNote>()->Name);
        if (names.back() != name) continue;
        FeaturesInfo tried;
        ParseSetting(name, member.Type(), value, member.Address(&tried));
        settings.FeatureFlags.emplace_back(name, value);
        return;
    }
    RefuseSetting("There is no flag " + name, names);
}

}  // namespace Rerorod
