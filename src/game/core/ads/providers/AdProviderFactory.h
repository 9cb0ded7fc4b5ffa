#pragma once

#include "game/core/ads/providers/IAdvertisementProvider.h"

namespace Rerorod {

/// Chooses where a device gets its ads from: phones from the mediation, desktops only from the maker.
struct AdProviderFactory {
    /// Null when there is no source for this device. `inHouse` may be null too.
    static std::shared_ptr<IAdvertisementProvider> CreateAdProvider(bool useFake,
                                                                    std::shared_ptr<InHouseAdProvider> inHouse = {});
};

}  // namespace Rerorod
