/*
 * Runs two windows in sequence: the offer is awaited first, and the reward window is tried after
 * it, over the AllPurchases track, so that a purchase just made can show there.
 */
#include "game/screens/level/NoAdsWindowFlow.h"

#include "game/core/rewards/RewardsTrack.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"

namespace Rerorod {

Engine::Task<> NoAdsWindowFlow::RunFlow(std::shared_ptr<CommonWindowsHelper> windowsHelper) {
    co_await windowsHelper->ShowNoAdsOfferWindowAsync();
    const auto rewards = CommonWindowsHelper::TryShowCommonRewardWindow(Engine::CancellationToken(), {},
                                                                        RewardsTrack::AllPurchases);
    co_await rewards;
}

}  // namespace Rerorod
