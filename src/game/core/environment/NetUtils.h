#pragma once

#include <string>
#include <string_view>

namespace Rerorod {

/// Where the game's files lie on the CDN: paths that follow the address of a server and a "/". The files of
/// each version and platform have folders of their own. Bundles come in several qualities: "HD".
struct NetUtils {
    static constexpr const char* BundlesFilename = "bundles.xml";
    // Seconds
    static constexpr float WWWTimeout = 5;
    static constexpr float WWWTimeTimeout = 60;
    static constexpr float WWWBundleTimeout = 25;
    static constexpr float WWWBundlesXmlExpirationTime = 3600;

    static float BytesToMegabytes(int64_t bytes) { return static_cast<float>(bytes) / (1 << 20); }

    static std::string RuntimePlatformPrefix();
    /// The platform's prefix, but Amazon's Android devices have one of their own.
    static std::string StoreSpecificPlatformPrefix();

    /// "configs/1.2.3/ANDROID"
    static std::string GetConfigsBasePath();
    /// The first server's address; empty without a CDN.
    static std::string OriginCdn();
    /// The whole address of a folder beside the configs, on the first server; empty without a CDN.
    static std::string GetConfigsFolderUrl(const std::string& folder);
    /// "configs/1.2.3/ANDROID/main.zip". Players who get new configs before others have a folder of their
    /// own.
    static std::string GetLegacyConfigsPackLink(const std::string& pack, bool isPartialRollout);
    /// "bundles/1.2.3.4/ANDROID/HD/bundles.xml": the list of all bundles.
    static std::string GetBundlesLink(std::string_view bundlesType);
    static std::string GetCdnUrlByBundleName(std::string_view bundlesType, std::string_view bundleName);
    /// The file of a bundle that ships with the program, which has them in one quality only.
    static std::string GetClientUrlByBundleName(std::string_view bundleName);
};

}  // namespace Rerorod
