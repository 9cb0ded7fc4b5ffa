#pragma once

#include <string>

#include "game/basics/ids/SceneName.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

/// Tells which asset bundles must be downloaded before a scene can be loaded: those of the scene itself, of
/// the loading screen and of what the scene shares with others of its type, together with all that bear the
/// same tags, and always the embedded ones. Kitchens need their tutorials too. The main screen needs
/// its windows for a running prestige round, and the kitchen without a name, "Kitchen_", if there is one.
class LoadingBundlesComposer {
public:
    using Bundles = Runtime::OrderedSet<std::string>;

    LoadingBundlesComposer(SceneName target, SceneName loading)
        : _target(std::move(target)), _loading(std::move(loading)) {}

    /// All that the scene needs, also the bundles that are downloaded already.
    Bundles GetCandidates() const;
    /// The bundles still to be downloaded, together with all that they depend on.
    Bundles ComposeRequiredBundles() const;
    /// For a log: the bundles with their sizes.
    std::string ShowBundles(const Bundles& bundles) const;

private:
    const SceneName _target;
    const SceneName _loading;
};

}  // namespace Rerorod
