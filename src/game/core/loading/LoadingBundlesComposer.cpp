#include "game/core/loading/LoadingBundlesComposer.h"

#include "game/config/bundles/BundleConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

using Bundles = Runtime::OrderedSet<std::string>;

static void AddSceneBundles(const BundleConfig& config, const std::string& sceneName, Bundles& bundles) {
    const std::string bundle = config.GetBundleForScene(sceneName);
    if (bundle.empty()) return;
    bundles.Add(bundle);
    const BundleTag tag = config.GetTagForBundle(bundle);
    if (!tag.IsValid()) return;
    for (const std::string& name : config.GetBundlesForTag(tag)) bundles.Add(name);
}

Bundles LoadingBundlesComposer::ComposeRequiredBundles(
    const std::function<bool(const std::string& bundleName)>& isBundleDownloaded) const {
    Bundles bundles;
    if (const auto config = OrvantaContext::Instance().ConfigsLoader->GetLatest<BundleConfig>()) {
        if (_target.IsValid()) {
            AddSceneBundles(*config, _target.Value, bundles);
            AddSceneBundles(*config, Runtime::ToText(_target.Type) + "_Common", bundles);
        }
        if (_loading.IsValid()) AddSceneBundles(*config, _loading.Value, bundles);
        for (const std::string& name : config->GetBundlesForTag(BundleConfig::Embedded)) bundles.Add(name);
    }
    if (_target.Type == SceneType::Kitchen) bundles.Add("tutorials");
    if (_target.Type == SceneType::Start && GameState::Instance().ProgressController->IsPrestigeRunning())
        bundles.Add("common_prestige_windows");

    Bundles missing;
    for (const std::string& name : bundles) {
        if (!isBundleDownloaded(name)) missing.Add(name);
    }
    return missing;
}

}  // namespace Rerorod
