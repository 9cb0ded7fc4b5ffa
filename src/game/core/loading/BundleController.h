#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/config/bundles/BundleConfig.h"
#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class OrvantaContext;

/// Tells from the newest configs which asset bundles there are, which of them come with the program, and
/// which are downloaded together.
class BundleController : public StateController<BaseState> {
public:
    BundleController(GameState& owner, OrvantaContext& context);

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

    bool HasBundle(const std::string& name) const { return _config->Bundles.Contains(name); }
    bool IsBundleInBuild(const std::string& name) const;
    /// The bundles that must be there before any scene.
    std::vector<std::string> GetEmbeddedBundles() const { return GetBundlesForTag(BundleConfig::Embedded); }
    std::vector<std::string> GetBundlesForTag(const BundleTag& tag) const {
        return _config->GetBundlesForTag(tag);
    }
    BundleTag GetTagForBundle(const std::string& name) const { return _config->GetTagForBundle(name); }

private:
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const BundleConfig> _config;
};

}  // namespace Rerorod
