#pragma once

#include "engine/tasks/Promise.h"
#include "game/core/ads/AdPlacementType.h"

namespace Rerorod {

enum class AdOutcome { NotStarted, NotWatched, Watched };

/// Shows the placement's ad when the scene has one to show, and tells how it went: at once when none started.
Engine::Promise<AdOutcome> PlayAd(AdPlacementType placement);

}  // namespace Rerorod
