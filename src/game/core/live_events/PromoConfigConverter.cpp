#include "game/core/live_events/PromoConfigConverter.h"

#include "libs/cross_promo/AppDetect.h"
#include "ql/log/LogOnce.h"
#include "runtime/Text.h"

namespace Rerorod {

QL::PromoConfig PromoConfigConverter::ConvertToSubmoduleConfig(const ExternalPromoConfig& config) {
    QL::PromoConfig converted;
    for (const ExternalPromoInfo& promo : config.PromoInfos) {
        // Whoever installs an app that the program cannot find would wait for the reward in vain.
        if (promo.PromoType == QL::PromoType::Install && !promo.Rewards.empty() &&
            !QL::AppDetect::Apps().Contains(promo.PromoProject)) {
            QL::LogErrorOnce(QL::LogTag::Configs,
                             "The promo {0} is left out: this program cannot find its app {1}", promo.PromoId,
                             promo.PromoProject);
            continue;
        }
        converted.Promos.push_back({.PromoId = promo.PromoId,
                                    .PromoProject = promo.PromoProject,
                                    .AppsFlyerUrl = promo.AppsFlyerUrl,
                                    .Reward = "",
                                    .MinLevel = promo.MinLevel,
                                    .Duration = promo.Duration.Span.ToString(),
                                    .TimeoutToNextPromo = promo.TimeoutToNextPromo.Span.ToString(),
                                    .Platforms = Runtime::Split(promo.Platforms, ","),
                                    .PromoType = promo.PromoType});
    }
    return converted;
}

}  // namespace Rerorod
