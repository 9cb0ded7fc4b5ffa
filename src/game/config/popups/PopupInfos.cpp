#include "game/config/popups/PopupInfos.h"

#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(PopupHandlerInfo, "Rerorod.KelvaroConfigs.Config.Main.PopupHandlerInfo") {
    type.config("popup_info");
    type.member("HandlerName", &PopupHandlerInfo::HandlerName).config("handler_name");
    type.member("ShowPriority", &PopupHandlerInfo::ShowPriority)
        .config("show_priority", {.mode = AlwaysUseDefaultValue});
    type.member("Trigger", &PopupHandlerInfo::Trigger).config("trigger");
    type.member("ShowIfNoOtherWindowsScheduled", &PopupHandlerInfo::ShowIfNoOtherWindowsScheduled)
        .config("show_if_no_other_windows_scheduled");
    type.member("ShowEvenIfWindowsLimitReached", &PopupHandlerInfo::ShowEvenIfWindowsLimitReached)
        .config("show_even_if_windows_limit_reached");
}

DESCRIBE(PopupSchedulingInfo, "Rerorod.KelvaroConfigs.Config.Main.PopupSchedulingInfo") {
    type.config("popups");
    type.member("MaxAutoOpenWindowsCount", &PopupSchedulingInfo::MaxAutoOpenWindowsCount)
        .config("max_windows_count");
    type.member("PopupInfos", &PopupSchedulingInfo::PopupInfos).config("popup_info");
}

DESCRIBE(AutoshowPopupInfo, "Rerorod.KelvaroConfigs.Config.Main.AutoshowPopupInfo") {
    type.config("auto_upgrades_popup");
    type.member("AutoupgradePopupTimeout", &AutoshowPopupInfo::AutoupgradePopupTimeout)
        .config("upgrades_popup_timeout", {.format = "cmplx"});
}

DESCRIBE(NotificationStartTimeInfo, "Rerorod.KelvaroConfigs.Config.Main.NotificationStartTimeInfo") {
    type.config("notification");
    type.member("Id", &NotificationStartTimeInfo::Id).config("id");
    type.member("StartHour", &NotificationStartTimeInfo::StartHour).config("start_hour");
    type.member("IsLowPriority", &NotificationStartTimeInfo::IsLowPriority).config("is_low_priority");
}

DESCRIBE(NotificationsInfo, "Rerorod.KelvaroConfigs.Config.Main.NotificationsInfo") {
    type.config("notifications");
    type.member("MinLevel", &NotificationsInfo::MinLevel).config("min_level");
    type.member("MinNotificationHour", &NotificationsInfo::MinNotificationHour)
        .config("min_time_local_hours");
    type.member("MaxNotificationHour", &NotificationsInfo::MaxNotificationHour)
        .config("max_time_local_hours");
    type.member("NotificationsStartTime", &NotificationsInfo::NotificationsStartTime).config("notification");
}

DESCRIBE(RateDialogueTriggerInfo, "Rerorod.KelvaroConfigs.Config.Main.RateDialogueTriggerInfo") {
    type.member("Id", &RateDialogueTriggerInfo::Id).config("id");
    type.member("Type", &RateDialogueTriggerInfo::Type).config("type");
    type.member("TriggerMinLevel", &RateDialogueTriggerInfo::TriggerMinLevel).config("start_level");
    type.member("RateDialogueType", &RateDialogueTriggerInfo::RateDialogueType).config("rate_dialogue_type");
}

DESCRIBE(RateDialogInfo, "Rerorod.KelvaroConfigs.Config.Main.RateDialogInfo") {
    type.config("rate_dialog");
    type.member("Platform", &RateDialogInfo::Platform).config("platform");
    type.member("TriggerInfos", &RateDialogInfo::TriggerInfos).config("trigger");
}

}  // namespace Rerorod
