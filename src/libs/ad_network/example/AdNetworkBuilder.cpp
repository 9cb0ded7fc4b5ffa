/*
 * Hands a component's Addresses and the caller's settings to AdNetworkFactory, and describes the
 * component so that Addresses can be reached by name.
 */
#include "libs/ad_network/example/AdNetworkBuilder.h"

#include <utility>

#include "libs/ad_network/AdNetworkFactory.h"
#include "runtime/Describe.h"

namespace Quenlor {

DESCRIBE(AdNetworkBuilder, "Quenlor.OstrelAdNetwork.Examples.AdNetworkBuilder") {
    type.base<Engine::Component>();
    type.member("Addresses", &AdNetworkBuilder::Addresses);
}

std::shared_ptr<IAdNetwork> AdNetworkBuilder::Build(const AdCommonSettings& commonSettings,
                                                    const AdWindowSettings& windowSettings,
                                                    std::shared_ptr<AdWindowManager> windowManager,
                                                    const std::string& platform) const {
    // Settings not named here keep their defaults. The window manager was taken by value, so it
    // can be moved on without touching the caller's pointer.
    return AdNetworkFactory::Create(
        commonSettings,
        {.Platform = platform, .Addresses = Addresses, .CustomAdWindowManager = std::move(windowManager)},
        windowSettings);
}

}  // namespace Quenlor
