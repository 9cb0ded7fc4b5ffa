#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/config/BaseConfig.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// The name of a group of bundles that are downloaded together.
struct BundleTag {
    std::string Value;

    static BundleTag Parse(std::string_view text) { return {std::string(text)}; }
    bool IsValid() const { return !Value.empty(); }
    std::string ToString() const { return IsValid() ? Value : "none"; }
    bool operator==(const BundleTag&) const = default;
};

struct BundleInfo {
    BundleTag Tag;
    std::string Name;
    /// Ships inside the app.
    bool InBuild = false;
    std::vector<std::string> Scenes;
};

/// Which asset bundles the game has, how they are grouped, and where its scenes lie.
struct BundleConfig : BaseConfig {
    /// Tags the bundles that must be there before any scene.
    static const BundleTag Embedded;

    /// By name.
    Runtime::OrderedMap<std::string, BundleInfo> Bundles;

    void OnAfterParsing();

    /// Empty when no bundle has the scene.
    std::string GetBundleForScene(const std::string& sceneName) const;
    std::vector<std::string> GetBundlesForTag(const BundleTag& tag) const;
    /// An invalid one when there is no such bundle.
    BundleTag GetTagForBundle(const std::string& bundleName) const;
};

}  // namespace Rerorod

template <>
struct std::hash<Rerorod::BundleTag> {
    size_t operator()(const Rerorod::BundleTag& tag) const { return std::hash<std::string>()(tag.Value); }
};
