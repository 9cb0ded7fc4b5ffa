#pragma once

#include <memory>

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/AdWindowSettings.h"
#include "libs/ad_system/AdSystemSettings.h"
#include "libs/ad_system/IAdSystem.h"

namespace Quenlor {

class AdWindowManager;
class IAdNetwork;

struct AdSystemFactory {
    /// The network may be null; otherwise it shares the window manager. The caller calls Init.
    static std::shared_ptr<IAdSystem> Create(AdCommonSettings commonSettings, AdSystemSettings systemSettings,
                                             std::shared_ptr<IAdNetwork> adNetwork,
                                             AdWindowSettings windowSettings,
                                             std::shared_ptr<AdWindowManager> windowManager);
};

}  // namespace Quenlor
