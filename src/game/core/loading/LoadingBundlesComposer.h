#pragma once

#include <functional>
#include <string>

#include "game/basics/SceneName.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

/// Tells which asset bundles must be downloaded before a scene can be loaded: those of the scene itself, of
/// the loading screen and of what the scene shares with others of its type, together with all that bear the
/// same tags, and always the embedded ones.
class LoadingBundlesComposer {
public:
    LoadingBundlesComposer(SceneName target, SceneName loading)
        : _target(std::move(target)), _loading(std::move(loading)) {}

    /// Without those that are downloaded already, together with all that they depend on.
    Runtime::OrderedSet<std::string> ComposeRequiredBundles(
        const std::function<bool(const std::string& bundleName)>& isBundleDownloaded) const;

private:
    const SceneName _target;
    const SceneName _loading;
};

}  // namespace Rerorod
