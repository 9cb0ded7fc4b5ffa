#pragma once

namespace Rerorod {

struct RewardItem;

/// Hands the item to the controller that keeps its kind.
void ReceiveReward(const RewardItem& item);

}  // namespace Rerorod
