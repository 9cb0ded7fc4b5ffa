/*
 * Answers questions about bundles from a config snapshot, which starts out empty so that lookups
 * work before the first refresh.
 */
#include "game/core/loading/BundleController.h"

#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "ql/bundles/IBundlesLoader.h"

namespace Rerorod {

BundleController::BundleController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      _configsLoader(*context.ConfigsLoader),
      _config(std::make_shared<const BundleConfig>()) {}

void BundleController::TryRefreshConfig() {
    const auto config = _configsLoader.GetLatest<BundleConfig>();
    // Compares pointers, not contents: the same config object again leaves the loader's list
    // valid.
    if (!config || config == _config) return;
    _config = config;
    // Whatever is new in it stands in a new list.
    OrvantaContext::Instance().BundlesLoader->MarkBundlesInfoExpired();
}

bool BundleController::IsBundleInBuild(const std::string& name) const {
    const BundleInfo* bundle = _config->Bundles.Find(name);
    // An unknown name gives false, as does a program built without embedded bundles.
    return bundle && bundle->InBuild && Configs::Current().HasEmbeddedBundles;
}

}  // namespace Rerorod
