#pragma once

#include "game/config/live_events/ExternalPromoConfig.h"

namespace Rerorod {

struct PromoConfigConverter {
    /// The rewards stay with the game: the library only tells when one is due.
    static QL::PromoConfig ConvertToSubmoduleConfig(const ExternalPromoConfig& config);
};

}  // namespace Rerorod
