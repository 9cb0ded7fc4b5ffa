#include "game/core/live_events/PromoConfigConverter.h"

#include "runtime/Text.h"

namespace Rerorod {

QL::PromoConfig PromoConfigConverter::ConvertToSubmoduleConfig(const ExternalPromoConfig& config) {
    QL::PromoConfig converted;
    for (const ExternalPromoInfo& promo : config.PromoInfos) {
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
