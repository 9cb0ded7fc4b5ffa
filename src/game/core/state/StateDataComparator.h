#pragma once

#include "libs/auth/RemoteState.h"

namespace Rerorod {

struct StateData;

using QL::StateCompareResult;

/// Decides which save to keep when the cloud holds another one than the device: the one that the support desk
/// changed, else the one with more levels won, else the one that more money was spent on, else the device's
/// own. The device's side is what the controllers hold now.
struct StateDataComparator {
    /// Never Unspecified. A save that lacks what it should have is logged and loses.
    static StateCompareResult Compare(const StateData* remoteState);
    /// Who has more coins, which plays no part in the decision.
    static StateCompareResult CompareByCurrency(const StateData& remoteState);
};

}  // namespace Rerorod
