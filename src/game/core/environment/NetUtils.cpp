/*
 * Builds the paths and links under which configs and bundles are found. Most results are relative
 * to the CDN; GetConfigsFolderUrl puts the origin in front. Configs are sorted by short version
 * and store, bundles by full version and platform.
 */
#include "game/core/environment/NetUtils.h"

#include "engine/bundles/Bundle.h"
#include "game/basics/Configs.h"
#include "game/basics/enums/ClientEnums.h"
#include "game/core/context/OrvantaContext.h"
#include "ql/core/PlatformDetector.h"
#include "runtime/Text.h"

namespace Rerorod {

std::string NetUtils::RuntimePlatformPrefix() {
    switch (QL::PlatformDetector::GetPlatform()) {
        case Engine::Platform::MacOs:
            return "STANDALONEOSX";
        case Engine::Platform::Windows:
            return "WIN";
        case Engine::Platform::Ios:
            return "IOS";
        case Engine::Platform::Android:
            return "ANDROID";
        case Engine::Platform::WindowsStore:
            return "WSAPLAYER";
        default:
            return "UNK";
    }
}

// Amazon builds are Android builds too, so they need a folder of their own to get different
// configs. Bundle links use the plain platform prefix and stay the same for both.
std::string NetUtils::StoreSpecificPlatformPrefix() {
    return Configs::IsAndroid() && Configs::IsAmazon() ? "AMAZON" : RuntimePlatformPrefix();
}

std::string NetUtils::GetConfigsBasePath() {
    return "configs/" + OrvantaContext::Version().ClientShortVerString() + "/" +
           StoreSpecificPlatformPrefix();
}

std::string NetUtils::OriginCdn() {
    return OrvantaContext::Instance().CdnSettings.OriginCdn();
}

std::string NetUtils::GetConfigsFolderUrl(const std::string& folder) {
    const std::string origin = OriginCdn();
    // Without an origin the result is empty rather than a link that starts with a slash.
    return origin.empty() ? "" : origin + "/" + GetConfigsBasePath() + "/" + folder;
}

std::string NetUtils::GetLegacyConfigsPackLink(const std::string& pack, bool isPartialRollout) {
    // Whether there is a rollout must look the same to everybody.
    const bool isEarly = isPartialRollout && pack != Runtime::ToText(ConfigPack::PartialRollout);
    // During a rollout a pack named "Levels" comes from /partial_config_release/levels.zip,
    // otherwise from /levels.zip. The PartialRollout pack keeps the common path in both cases. It
    // is compared by its exact name, as lower case is applied only here.
    return GetConfigsBasePath() + (isEarly ? "/partial_config_release/" : "/") + Runtime::ToLower(pack) +
           ".zip";
}

std::string NetUtils::GetBundlesLink(std::string_view bundlesType) {
    return GetCdnUrlByBundleName(bundlesType, BundlesFilename);
}

std::string NetUtils::GetCdnUrlByBundleName(std::string_view bundlesType, std::string_view bundleName) {
    return Runtime::Format("bundles/{0}/{1}/{2}/{3}", OrvantaContext::Version().ClientVerString(),
                           RuntimePlatformPrefix(), bundlesType, bundleName);
}

// Points to the copy shipped with the game, not to the CDN.
std::string NetUtils::GetClientUrlByBundleName(std::string_view bundleName) {
    return Engine::ShippedBundle(bundleName);
}

}  // namespace Rerorod
