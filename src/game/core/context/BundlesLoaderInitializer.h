#pragma once

#include <memory>

#include "ql/bundles/DiskSpaceResolver.h"

namespace QL {
class CdnSettings;
class IBundlesLoader;
}  // namespace QL

namespace Rerorod {

/// How this game gets its bundles. Without a CDN all of them come from what ships.
struct BundlesLoaderInitializer {
    static QL::DiskSpaceResolver CreateDiskSpaceResolver();
    static std::shared_ptr<QL::IBundlesLoader> CreateLoader(const QL::CdnSettings& cdn,
                                                            const QL::DiskSpaceResolver& spaceResolver);
};

}  // namespace Rerorod
