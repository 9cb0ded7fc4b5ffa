/*
 * Works out a scene's bundles in two steps: GetCandidates gathers names from the scenes, their
 * tags and a few special cases, and ComposeRequiredBundles keeps those the loader does not have
 * yet. The set drops duplicates, so overlapping sources do no harm. Nothing is cached, so a later
 * call reflects downloads finished since.
 */
#include "game/core/loading/LoadingBundlesComposer.h"

#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/loading/BundleController.h"
#include "game/core/loading/SceneController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowBundleResolver.h"
#include "ql/bundles/IBundlesLoader.h"

namespace Rerorod {

LoadingBundlesComposer::Bundles LoadingBundlesComposer::GetCandidates() const {
    const GameState& game = GameState::Instance();
    std::vector<SceneName> scenes = {_target, _loading, game.SceneController->GetCommon(_target)};
    const SceneName kitchen{SceneType::Kitchen, "Kitchen_" + _target.GetRestaurantName()};
    // Added only if the bundles really contain such a scene; otherwise the start screen does
    // without it.
    if (_target.Type == SceneType::Start && game.SceneController->IsScenePresentInBundles(kitchen.Value))
        scenes.insert(scenes.end(), {kitchen, game.SceneController->GetCommon(kitchen)});

    Bundles bundles;
    for (const SceneName& scene : scenes) {
        const std::string bundle = game.SceneController->GetBundleForScene(scene);
        // A scene that belongs to no bundle adds nothing, not even by tag.
        if (bundle.empty()) continue;
        bundles.Add(bundle);
        const BundleTag tag = game.BundleController->GetTagForBundle(bundle);
        if (!tag.IsValid()) continue;
        // One bundle brings in its whole group: if a scene's bundle shares its tag with two
        // others, all three are candidates. Without a valid tag it stands alone.
        for (const std::string& name : game.BundleController->GetBundlesForTag(tag)) bundles.Add(name);
    }
    for (const std::string& name : game.BundleController->GetEmbeddedBundles()) bundles.Add(name);

    if (_target.Type == SceneType::Kitchen) bundles.Add("tutorials");
    if (_target.Type == SceneType::Start && game.ProgressController->IsPrestigeRunning())
        bundles.Add(WindowBundleResolver::GetBundleName(WindowContentType::Prestige));
    return bundles;
}

LoadingBundlesComposer::Bundles LoadingBundlesComposer::ComposeRequiredBundles() const {
    Bundles missing;
    for (const std::string& name : GetCandidates()) {
        // Asked of the loader itself, not of a BundleDownloadManager, whose own map covers just
        // what was requested through it.
        if (!OrvantaContext::Instance().BundlesLoader->IsBundleDownloaded(name)) missing.Add(name);
    }
    return missing;
}

std::string LoadingBundlesComposer::ShowBundles(const Bundles& bundles) const {
    // Empty text when nothing is missing, so no heading appears without a list.
    if (bundles.IsEmpty()) return {};
    std::string report = "Required bundles to load " + _target.Value + ":";
    for (const std::string& name : bundles)
        report += Runtime::Format("\n{0} {1}", name,
                                  OrvantaContext::Instance().BundlesLoader->GetBundleSize(name, true));
    return report;
}

}  // namespace Rerorod
