#pragma once

#include <cstdint>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"

namespace Rerorod {

class RewardsCollectionAnimator;
class CascadeEventView;
class InputBlocker;
enum class InputBlockSource : int32_t;

/// What happens first on the main screen: purchases, compensations and events get their windows, all other
/// rewards that wait are given, and coins, event items and cups fly to their counters, one kind after the
/// other. It waits while another page is in front. One flow runs at a time.
class RewardsFlow {
public:
    /// The main page is not in front.
    static inline bool IsSuspended = false;

    /// Why the screen is to be blocked while the flow runs; there may be no reason.
    static std::vector<InputBlockSource> GetInputBlockSources();
    /// False when it was cancelled. The blocker must last until then.
    static Engine::Task<bool> RunFlow(Engine::Ref<RewardsCollectionAnimator> rewardAnimator,
                                      InputBlocker& blocker, Engine::Ref<CascadeEventView> cascadeEventView);
    static void CancelFlow();
    /// Hands the event the items that an interrupted flow has not brought there.
    static void ForceProcessPendingRewardsInBackground();
};

}  // namespace Rerorod
