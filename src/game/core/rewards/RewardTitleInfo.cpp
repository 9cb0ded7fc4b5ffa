/*
 * Defines the ready-made titles: a text id each, no background, and TitleType left at Default.
 */
#include "game/core/rewards/RewardTitleInfo.h"

namespace Rerorod {

const RewardTitleInfo RewardTitleInfo::Default{.TextId = "Windows.BaseRewardWindow.Title", .Background = {}};
const RewardTitleInfo RewardTitleInfo::PurchaseResult{.TextId = "Windows.ShopWindow.Thanks",
                                                      .Background = {}};

}  // namespace Rerorod
