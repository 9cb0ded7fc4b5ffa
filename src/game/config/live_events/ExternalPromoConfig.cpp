#include "game/config/live_events/ExternalPromoConfig.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ExternalPromoInfo, "Rerorod.Core.Config.ExternalPromoInfo") {
    type.config("promo_info");
    type.member("PromoId", &ExternalPromoInfo::PromoId).config("promo_id");
    type.member("PromoProject", &ExternalPromoInfo::PromoProject).config("promo_project");
    type.member("AppsFlyerUrl", &ExternalPromoInfo::AppsFlyerUrl).config("promo_url");
    type.member("Rewards", &ExternalPromoInfo::Rewards).config("reward", {.parent = "rewards"});
    type.member("MinLevel", &ExternalPromoInfo::MinLevel).config("min_level");
    type.member("Duration", &ExternalPromoInfo::Duration).config("duration", {.format = "cmplx"});
    type.member("TimeoutToNextPromo", &ExternalPromoInfo::TimeoutToNextPromo)
        .config("timeout_to_next_promo", {.format = "cmplx"});
    type.member("Platforms", &ExternalPromoInfo::Platforms).config("platforms");
    type.member("PromoType", &ExternalPromoInfo::PromoType).config("action_type");
    type.member("CrossPromoWindowAutoOpenLoop", &ExternalPromoInfo::CrossPromoWindowAutoOpenLoop)
        .config("cross_promo_window_autoopen_loop", {.format = "cmplx"});
    type.member("CrossPromoTrigger", &ExternalPromoInfo::CrossPromoTrigger).config("cross_promo_trigger");
}

DESCRIBE(ExternalPromoConfig, "Rerorod.Core.Config.ExternalPromoConfig") {
    type.config("root");
    type.member("PromoInfos", &ExternalPromoConfig::PromoInfos)
        .config("cross_promo", {.parent = "cross_promos"});
}

}  // namespace Rerorod
