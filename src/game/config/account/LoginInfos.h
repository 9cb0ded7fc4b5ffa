#pragma once

#include <limits>
#include <string>
#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

/// When the game asks players to log in, what it gives for it, and when it saves to the cloud. Levels are
/// finished ones, regular and prestige together.
struct BrainCloudLoginInfo {
    int32_t SoftCurrencyLoginReward = 0;
    int32_t LaunchReminderStartLevel = 0;
    QL::TimeDelta LaunchReminderTimeout;
    int32_t RegularReminderStartLevel = 0;
    QL::TimeDelta RegularReminderTimeout;
    int32_t YouSureWarningStartLevel = 0;
    QL::TimeDelta YouSureWarningTimeout;
    int32_t ProgressSaveLevel = std::numeric_limits<int32_t>::max();
};

struct LoginPopupInfo {
    int32_t RestaurantsToShow = 0;
    int32_t StartLevel = 0;
};

/// What a login gives, and who is invited to it.
struct LoginInfo {
    LoginPopupInfo PopupInfo;
    std::vector<RewardItemInfo> Rewards;
};

struct AvatarInfo {
    std::string Id;
};

struct AvatarsInfo {
    bool FacebookAvatarsEnabled = false;
    std::string DafualtAvatarId;
    std::vector<AvatarInfo> AvatarInfos;
};

}  // namespace Rerorod
