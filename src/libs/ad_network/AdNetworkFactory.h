#pragma once

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/AdWindowSettings.h"
#include "libs/ad_common/IAdNetwork.h"
#include "libs/ad_network/AdNetworkSettings.h"

namespace Quenlor {

namespace Ostrel {
class IExchangeClient;
struct NetworkParts;
}  // namespace Ostrel

/// Puts the maker's ad network, Ostrel, together. It checks nothing: a network that lacks its app config or
/// its addresses just never has an ad. The network starts its requests at once, and ends them with its life.
struct AdNetworkFactory {
    using Implementation = std::unique_ptr<Ostrel::IExchangeClient>;

    static std::shared_ptr<IAdNetwork> Create(AdCommonSettings commonSettings,
                                              AdNetworkSettings networkSettings,
                                              AdWindowSettings windowSettings);

    /// The one that the settings select.
    static Implementation CreateImplementation(Ostrel::NetworkParts& parts);
    static Implementation CreateEpomImplementation(Ostrel::NetworkParts& parts);
    /// The OpenRTB exchange's.
    static Implementation CreateDerozevImplementation(Ostrel::NetworkParts& parts);
};

}  // namespace Quenlor
