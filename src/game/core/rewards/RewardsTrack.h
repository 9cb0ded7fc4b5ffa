#pragma once

#include <cstdint>

namespace Rerorod {

/// Rewards wait in queues of their own, because each is presented in its own way. What a live event pays may
/// come in the middle of a level, and is not to be taken for what the level earns: its stages pay as soon as
/// the event gets the items (CascadeEventRewardsFlow), a place when the player closes the window of the event
/// that is over (ClaimLeaderboardReward).
enum class RewardsTrack : int32_t { General, AllPurchases, BrainCloudCompensations, LiveEvents };

}  // namespace Rerorod
