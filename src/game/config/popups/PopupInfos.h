#pragma once

#include <string>
#include <vector>

#include "game/basics/enums/ClientEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "ql/docs/TimeDelta.h"

/// What the game shows without being asked: windows on the main screen, notifications, the question for a
/// rating.
namespace Rerorod {

/// One entry of the main screen's queue of windows.
struct PopupHandlerInfo {
    std::string HandlerName;
    int32_t ShowPriority = 0;
    PopupTrigger Trigger = PopupTrigger::Unknown;
    bool ShowIfNoOtherWindowsScheduled = false;
    bool ShowEvenIfWindowsLimitReached = false;
};

struct PopupSchedulingInfo {
    int32_t MaxAutoOpenWindowsCount = 0;
    std::vector<PopupHandlerInfo> PopupInfos;
};

/// When the list of upgrades opens by itself.
struct AutoshowPopupInfo {
    QL::TimeDelta AutoupgradePopupTimeout;
};

struct NotificationStartTimeInfo {
    NotificationType Id = NotificationType::LifeRestoredAll;
    int32_t StartHour = 0;
    /// It gives way to any other notification at the same time.
    bool IsLowPriority = false;
};

struct NotificationsInfo {
    /// The level from which on the player is asked to permit notifications.
    int32_t MinLevel = 0;
    /// Players sleep outside these hours, both of which belong to the day.
    int32_t MinNotificationHour = 9;
    int32_t MaxNotificationHour = 21;
    std::vector<NotificationStartTimeInfo> NotificationsStartTime;
};

/// One occasion to ask the player for a rating. Each id is used once.
struct RateDialogueTriggerInfo {
    std::string Id;
    RateDialogueTriggerType Type = RateDialogueTriggerType::MetaPopup;
    int32_t TriggerMinLevel = 0;
    Rerorod::RateDialogueType RateDialogueType = Rerorod::RateDialogueType::Native;
};

struct RateDialogInfo {
    /// "ios", "android" (Google's store), "amazon" or "ms".
    std::string Platform;
    std::vector<RateDialogueTriggerInfo> TriggerInfos;
};

}  // namespace Rerorod
