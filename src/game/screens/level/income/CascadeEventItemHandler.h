#pragma once

#include <memory>

#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

struct CascadeEventLetterRevealed;

/// Counts the items of the letter event that one level earns, while such an event runs, and tells of each
/// change with CascadeEventLevelProgressChanged.
class CascadeEventItemHandler {
public:
    CascadeEventItemHandler();
    ~CascadeEventItemHandler() { DeInit(); }
    CascadeEventItemHandler(const CascadeEventItemHandler&) = delete;

    /// Its value is the count, as it grows.
    const std::shared_ptr<RewardItemInfo> EventItemReward = std::make_shared<RewardItemInfo>();

    void AddItems(int32_t amount);
    /// Items that still fly to the counter land at once. Whoever pays a level's rewards calls this first.
    void CountFlyingItems();
    void DeInit();

private:
    void OnLetterRevealed(const CascadeEventLetterRevealed&) { AddItems(1); }
};

}  // namespace Rerorod
