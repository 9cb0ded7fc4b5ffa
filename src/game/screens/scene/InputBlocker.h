#pragma once

#include <cstdint>
#include <set>

namespace Rerorod {

enum class InputBlockSource : int32_t {
    ShowEventRewardWindow,
    ShowTournamentRewardWindow,
    FinishRewardFlow,
    RewardsOutsideActionsNeeded
};

/// Keeps the player's fingers off the screen for as long as any reason for it is left.
class InputBlocker {
public:
    void TryBlockInput(InputBlockSource source);
    void TryUnblockInput(InputBlockSource source);
    void ForceUnblock();

private:
    std::set<InputBlockSource> _activeSources;
};

}  // namespace Rerorod
