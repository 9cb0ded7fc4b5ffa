/*
 * Declares a component that keeps the network's addresses and creates a network from them when
 * Build is called.
 */
#pragma once

#include "engine/objects/Component.h"
#include "libs/ad_common/IAdNetworkBuilder.h"
#include "libs/ad_network/AdNetworkSettings.h"

namespace Quenlor {

/// Builds a network with nothing but its addresses set.
class AdNetworkBuilder : public Engine::Component, public IAdNetworkBuilder {
public:
    AdNetworkAddresses Addresses;

    // Const, so one builder can serve several calls: the addresses stay as set.
    std::shared_ptr<IAdNetwork> Build(const AdCommonSettings& commonSettings,
                                      const AdWindowSettings& windowSettings,
                                      std::shared_ptr<AdWindowManager> windowManager,
                                      const std::string& platform) const override;
};

}  // namespace Quenlor
