#pragma once

#include "game/screens/live_events/progress/CascadeEventProgressPresenter.h"

namespace Rerorod {

class CascadeEventTimer;

/// Ties a bar and a timer to the tournament, for its button and its window alike.
struct TournamentBar {
    static CascadeEventProgressPresenter::Source Source();
    static void StartTimer(CascadeEventTimer& timer);
};

}  // namespace Rerorod
