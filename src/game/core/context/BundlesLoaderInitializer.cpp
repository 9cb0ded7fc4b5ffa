/*
 * Sets up bundle loading: a size check for the disk, and a loader for the bundles wrapped in a
 * second one for dependent bundles. The settings come from the build and the network constants,
 * the servers from the CDN settings passed in.
 */
#include "game/core/context/BundlesLoaderInitializer.h"

#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/loading/BundleInfoProvider.h"
#include "ql/bundles/AssetBundleLoader.h"
#include "ql/bundles/DependentAssetBundleLoader.h"
#include "ql/docs/DiskUtils.h"

namespace Rerorod {

QL::DiskSpaceResolver BundlesLoaderInitializer::CreateDiskSpaceResolver() {
    // The shift multiplies by 1,048,576, so the value is 22,020,096.
    return {&QL::DiskUtils::CheckAvailableSpace, 21 << 20};
}

std::shared_ptr<QL::IBundlesLoader> BundlesLoaderInitializer::CreateLoader(
    const QL::CdnSettings& cdn, const QL::DiskSpaceResolver& spaceResolver) {
    // Remote bundles need both the build's switch and an origin CDN; either one missing turns them
    // off.
    const QL::AssetBundleLoaderSettings settings{
        .EnableRemoteBundles = Configs::Current().EnableBundles && !cdn.OriginCdn().empty(),
        .InfoFilename = NetUtils::BundlesFilename,
        .DownloadTimeout = NetUtils::WWWBundleTimeout,
        .InfoExpirationTime = NetUtils::WWWBundlesXmlExpirationTime,
        .GetBundlesType = [] { return QL::BundlesType::HD; },
        .ClientVersion = OrvantaContext::Version().ClientVerString()};
    return std::make_shared<QL::DependentAssetBundleLoader>(std::make_shared<QL::AssetBundleLoader>(
        settings, std::make_shared<BundleInfoProvider>(), QL::CdnRequest(cdn), spaceResolver));
}

}  // namespace Rerorod
