#include "game/core/ads/providers/AdProviderFactory.h"

#include "game/core/ads/providers/AdSystemAdvertisementProvider.h"
#include "game/core/ads/providers/AdSystemAdvertisementProviderWrapper.h"
#include "game/core/ads/providers/AppLovinAdvertisementProvider.h"
#include "game/core/ads/providers/FakeAdProvider.h"
#include "game/core/context/OrvantaContext.h"
#include "ql/core/PlatformDetector.h"

namespace Rerorod {

std::shared_ptr<IAdvertisementProvider> AdProviderFactory::CreateAdProvider(bool useFake) {
    const auto inHouse = std::make_shared<AdSystemAdvertisementProvider>(OrvantaContext::Instance().AdSystem);
    std::shared_ptr<IAdvertisementProvider> thirdParty;
    if (useFake)
        thirdParty = std::make_shared<FakeAdProvider>();
    else if (QL::PlatformDetector::IsMobileRuntimePlatform())
        thirdParty = std::make_shared<AppLovinAdvertisementProvider>();

    else
        return inHouse;
    return std::make_shared<AdSystemAdvertisementProviderWrapper>(thirdParty, inHouse);
}

}  // namespace Rerorod
