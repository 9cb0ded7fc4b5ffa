#include "game/core/loading/BundleController.h"

#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"

namespace Rerorod {

BundleController::BundleController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      _configsLoader(*context.ConfigsLoader),
      _config(std::make_shared<const BundleConfig>()) {}

void BundleController::TryRefreshConfig() {
    if (const auto config = _configsLoader.GetLatest<BundleConfig>()) _config = config;
}

bool BundleController::IsBundleInBuild(const std::string& name) const {
    const BundleInfo* bundle = _config->Bundles.Find(name);
    return bundle && bundle->InBuild && Configs::Current().HasEmbeddedBundles;
}

}  // namespace Rerorod
