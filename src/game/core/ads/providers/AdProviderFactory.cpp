#include "game/core/ads/providers/AdProviderFactory.h"

#include "game/core/ads/providers/AdSystemAdvertisementProviderWrapper.h"
#include "game/core/ads/providers/AppLovinAdvertisementProvider.h"
#include "game/core/ads/providers/FakeAdProvider.h"
#include "ql/core/PlatformDetector.h"

namespace Rerorod {

std::shared_ptr<IAdvertisementProvider> AdProviderFactory::CreateAdProvider(
    bool useFake, std::shared_ptr<InHouseAdProvider> inHouse) {
    std::shared_ptr<IAdvertisementProvider> thirdParty;
    if (useFake)
        thirdParty = std::make_shared<FakeAdProvider>();
    else if (QL::PlatformDetector::IsMobileRuntimePlatform())
        thirdParty = std::make_shared<AppLovinAdvertisementProvider>();

    if (thirdParty && inHouse) return std::make_shared<AdSystemAdvertisementProviderWrapper>(thirdParty, inHouse);
    return thirdParty ? thirdParty : inHouse;
}

}  // namespace Rerorod
