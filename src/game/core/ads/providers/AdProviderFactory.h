#pragma once

#include "game/core/ads/providers/IAdvertisementProvider.h"

namespace Rerorod {

/// Chooses where a device gets its ads from: phones from the mediation and the maker, desktops only from the
/// maker.
struct AdProviderFactory {
    static std::shared_ptr<IAdvertisementProvider> CreateAdProvider(bool useFake);
};

}  // namespace Rerorod
