#pragma once

#include <memory>
#include <string>

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/AdWindowSettings.h"

namespace Quenlor {

class AdWindowManager;
class IAdNetwork;

/// How the ad system's example comes to an ad network: the two libraries do not know each other, but a scene
/// can hold components of both.
class IAdNetworkBuilder {
public:
    virtual ~IAdNetworkBuilder() = default;

    /// The platform picks the app's entry in the network's runtime config.
    virtual std::shared_ptr<IAdNetwork> Build(const AdCommonSettings& commonSettings,
                                              const AdWindowSettings& windowSettings,
                                              std::shared_ptr<AdWindowManager> windowManager,
                                              const std::string& platform) const = 0;
};

}  // namespace Quenlor
