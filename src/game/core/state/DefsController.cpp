/*
 * Keeps the latest general config and picks the store link for the platform from it. The config
 * starts as a default object, so the pointer is set before the first refresh.
 */
#include "game/core/state/DefsController.h"

#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "runtime/Text.h"

namespace Rerorod {

DefsController::DefsController(GameState& owner, OrvantaContext& context)
    : StateController(owner),
      _configsLoader(*context.ConfigsLoader),
      _config(std::make_shared<const DefsConfig>()) {}

DefsController::~DefsController() = default;

void DefsController::TryRefreshConfig() {
    // Without a config from the loader the present one stays.
    if (const auto config = _configsLoader.GetLatest<DefsConfig>()) _config = config;
}

std::string DefsController::GetAppStoreLink(bool forReview) const {
    const Rerorod::CommonInfo& common = *_config->CommonInfo;
    if (Configs::IsAndroid() && Configs::IsGoogle()) return common.StoreLinkGoogle;
    if (Configs::IsAndroid() && Configs::IsAmazon()) return common.StoreLinkAmazon;
    if (Configs::IsIos())
        return common.StoreLinkApple +
               (forReview && !common.StoreLinkApple.empty() ? "?action=write-review" : "");
    if (!Configs::IsUWP()) return {};
    // The Microsoft link is stored in its review form; for the plain page each "review" in it
    // becomes "pdp".
    return forReview ? common.StoreLinkMicrosoft
                     : Runtime::ReplaceAll(common.StoreLinkMicrosoft, "review", "pdp");
}

}  // namespace Rerorod
