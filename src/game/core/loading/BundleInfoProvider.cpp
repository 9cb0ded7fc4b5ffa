/*
 * Connects the loader's questions to the game: what bundles exist and how they are tagged comes
 * from the current BundleController, while addresses come from NetUtils. The controller is fetched
 * anew on each call, so answers follow its latest config. The loader first learns a bundle's
 * source and can then pass it on to get the matching address.
 */
#include "game/core/loading/BundleInfoProvider.h"

#include "game/core/environment/NetUtils.h"
#include "game/core/loading/BundleController.h"
#include "game/core/state/GameState.h"
#include "ql/core/EnumFactory.h"

namespace Rerorod {

std::string BundleInfoProvider::GetBundlesInfoUrl(QL::BundlesType type) const {
    return NetUtils::GetBundlesLink(QL::ConvertToString(type));
}

bool BundleInfoProvider::HasBundle(const std::string& name) const {
    return GameState::Instance().BundleController->HasBundle(name);
}

QL::BundlesSource BundleInfoProvider::GetBundleSource(const std::string& name) const {
    // A name the config does not know also counts as CDN.
    return GameState::Instance().BundleController->IsBundleInBuild(name) ? QL::BundlesSource::Client
                                                                         : QL::BundlesSource::CDN;
}

std::string BundleInfoProvider::GetBundleUrl(QL::BundlesType type, QL::BundlesSource source,
                                             const std::string& name) const {
    // The type matters only for the CDN; a bundle in the client is found by name alone.
    return source == QL::BundlesSource::Client
               ? NetUtils::GetClientUrlByBundleName(name)
               : NetUtils::GetCdnUrlByBundleName(QL::ConvertToString(type), name);
}

std::vector<std::string> BundleInfoProvider::GetBundlesForTag(const std::string& tag) const {
    return GameState::Instance().BundleController->GetBundlesForTag({tag});
}

std::string BundleInfoProvider::GetTagForBundle(const std::string& name) const {
    return GameState::Instance().BundleController->GetTagForBundle(name).Value;
}

}  // namespace Rerorod
