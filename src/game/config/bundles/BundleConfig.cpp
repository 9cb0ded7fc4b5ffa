/*
 * Reads the list of asset bundles, checks it and answers which bundle holds a scene or belongs to
 * a tag. OnAfterParsing looks for the scenes that must exist and for the files of bundles that
 * ship with the app, and reports gaps as faults. The lookups walk or search the same map, and
 * answer with an empty value when nothing fits.
 */
#include "game/config/bundles/BundleConfig.h"

#include <algorithm>

#include "engine/bundles/Bundle.h"
#include "engine/files/Files.h"
#include "game/basics/Configs.h"
#include "ql/configs/serializer/RequiredParts.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

const BundleTag BundleConfig::Embedded{"embedded"};

/// What configs hold, where ToString() is for people.
static std::string ToText(const BundleTag& bundleTag) {
    // An unset tag stays an empty text. ToString() would give "none", which Parse would read back
    // as a valid tag of that name.
    return bundleTag.Value;
}

static const Runtime::ValueRegistration<BundleTag> tag("Rerorod.Core.Config.BundleTag");

DESCRIBE(BundleInfo, "Rerorod.Core.Config.BundleInfo") {
    type.config("bundle");
    type.member("Tag", &BundleInfo::Tag).config("tag");
    type.member("Name", &BundleInfo::Name).config("name");
    type.member("InBuild", &BundleInfo::InBuild).config("in_build", {.mode = TrySkipDefaultValue});
    type.member("Scenes", &BundleInfo::Scenes).config("scene");
}

DESCRIBE(BundleConfig, "Rerorod.Core.Config.BundleConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"bundle"}});
    type.member("Bundles", &BundleConfig::Bundles).config("bundle", {.mode = TrySkipDefaultValue});
}

void BundleConfig::OnAfterParsing() {
    for (const char* scene : {"Start", "Loading", "Level", "CrosswordsLevel"}) {
        // An empty name is the sign for a scene not found, so a bundle must not itself have an
        // empty name.
        if (GetBundleForScene(scene).empty())
            QL::UnreadableValues::AddFault(Runtime::Format("No bundle has the scene '{0}'", scene));
    }
    for (const auto& [name, bundle] : Bundles) {
        // The file is looked up last, and only for a bundle marked as built in while the current
        // configs say that such bundles are embedded.
        if (bundle.InBuild && Configs::Current().HasEmbeddedBundles &&
            !Engine::Files::Exists(Engine::ShippedBundle(name)))
            QL::UnreadableValues::AddFault(Runtime::Format("No bundle '{0}' comes with the program", name));
    }
}

std::string BundleConfig::GetBundleForScene(const std::string& sceneName) const {
    for (const auto& [name, bundle] : Bundles) {
        // The first bundle in the map's order wins if several list the scene. Names must match
        // exactly, including case.
        if (std::ranges::find(bundle.Scenes, sceneName) != bundle.Scenes.end()) return name;
    }
    return {};
}

std::vector<std::string> BundleConfig::GetBundlesForTag(const BundleTag& tag) const {
    std::vector<std::string> names;
    for (const auto& [name, bundle] : Bundles) {
        // An invalid tag is compared like any other, so asking for it yields the bundles that have
        // no tag.
        if (bundle.Tag == tag) names.push_back(name);
    }
    return names;
}

BundleTag BundleConfig::GetTagForBundle(const std::string& bundleName) const {
    const BundleInfo* bundle = Bundles.Find(bundleName);
    // A bundle without a tag gives the same invalid result as an unknown name; callers cannot tell
    // the two cases apart.
    return bundle ? bundle->Tag : BundleTag();
}

}  // namespace Rerorod
