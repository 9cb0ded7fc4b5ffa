#pragma once

#include "ql/bundles/AssetBundleLoaderSettings.h"

namespace Rerorod {

/// Tells the loader of bundles what the BundleController knows, and where the files lie.
class BundleInfoProvider : public QL::IBundleInfoProvider {
public:
    std::string GetBundlesInfoUrl(QL::BundlesType type) const override;
    bool HasBundle(const std::string& name) const override;
    QL::BundlesSource GetBundleSource(const std::string& name) const override;
    std::string GetBundleUrl(QL::BundlesType type, QL::BundlesSource source,
                             const std::string& name) const override;
    std::vector<std::string> GetBundlesForTag(const std::string& tag) const override;
    std::string GetTagForBundle(const std::string& name) const override;
};

}  // namespace Rerorod
