#pragma once

#include <cstdint>

namespace Rerorod {

/// Rewards wait in three queues, because each is presented in its own way.
enum class RewardsTrack : int32_t { General, AllPurchases, BrainCloudCompensations };

}  // namespace Rerorod
