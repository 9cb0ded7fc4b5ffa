#pragma once

#include <memory>

#include "engine/tasks/Task.h"

namespace Rerorod {

class CommonWindowsHelper;

/// Offers a life without ads, and shows what the player got when they took it.
struct NoAdsWindowFlow {
    static Engine::Task<> RunFlow(std::shared_ptr<CommonWindowsHelper> windowsHelper);
};

}  // namespace Rerorod
