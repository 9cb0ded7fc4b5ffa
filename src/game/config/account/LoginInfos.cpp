/*
 * Gives the login, popup and avatar records the names that config documents use for them.
 * LoginInfo takes in one popup record and a list of rewards, and AvatarsInfo a list of avatars,
 * while BrainCloudLoginInfo stands by itself.
 */
#include "game/config/account/LoginInfos.h"

#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(BrainCloudLoginInfo, "Rerorod.KelvaroConfigs.Config.Main.BrainCloudLoginInfo") {
    type.config("braincloud_login");
    type.member("SoftCurrencyLoginReward", &BrainCloudLoginInfo::SoftCurrencyLoginReward)
        .config("soft_currency_login_reward");
    // A start level that is not set stays 0, which a player with no finished level already meets.
    type.member("LaunchReminderStartLevel", &BrainCloudLoginInfo::LaunchReminderStartLevel)
        .config("on_launch_reminder_start_level", {.mode = AlwaysUseDefaultValue});
    type.member("LaunchReminderTimeout", &BrainCloudLoginInfo::LaunchReminderTimeout)
        .config("on_launch_reminder_timeout", {.format = "cmplx"});
    type.member("RegularReminderStartLevel", &BrainCloudLoginInfo::RegularReminderStartLevel)
        .config("regular_reminder_start_level", {.mode = AlwaysUseDefaultValue});
    type.member("RegularReminderTimeout", &BrainCloudLoginInfo::RegularReminderTimeout)
        .config("regular_reminder_timeout", {.format = "cmplx"});
    type.member("YouSureWarningStartLevel", &BrainCloudLoginInfo::YouSureWarningStartLevel)
        .config("you_sure_warning_start_level", {.mode = AlwaysUseDefaultValue});
    type.member("YouSureWarningTimeout", &BrainCloudLoginInfo::YouSureWarningTimeout)
        .config("you_sure_warning_timeout", {.format = "cmplx"});
    // In contrast to the start levels, this one defaults to the largest int32, a count that no
    // player will reach, so saving has no practical level until a document sets one.
    type.member("ProgressSaveLevel", &BrainCloudLoginInfo::ProgressSaveLevel)
        .config("progress_save_level", {.mode = AlwaysUseDefaultValue});
}

DESCRIBE(LoginPopupInfo, "Rerorod.KelvaroConfigs.Config.Main.LoginPopupInfo") {
    type.config("popup");
    type.member("RestaurantsToShow", &LoginPopupInfo::RestaurantsToShow).config("restaurants_to_show");
    type.member("StartLevel", &LoginPopupInfo::StartLevel).config("start_level");
}

DESCRIBE(LoginInfo, "Rerorod.KelvaroConfigs.Config.Main.LoginInfo") {
    type.config("login");
    type.member("PopupInfo", &LoginInfo::PopupInfo).config("popup");
    // Rewards are wrapped in a parent of their own, whereas avatars stand directly in their owner.
    type.member("Rewards", &LoginInfo::Rewards).config("reward", {.parent = "rewards"});
}

DESCRIBE(AvatarInfo, "Rerorod.KelvaroConfigs.Config.Main.AvatarInfo") {
    type.config("avatar");
    type.member("Id", &AvatarInfo::Id).config("id");
}

DESCRIBE(AvatarsInfo, "Rerorod.KelvaroConfigs.Config.Main.AvatarsInfo") {
    type.config("avatars");
    type.member("FacebookAvatarsEnabled", &AvatarsInfo::FacebookAvatarsEnabled)
        .config("facebook_avatar_enabled");
    // The document's name is spelled differently from the member, so neither can be derived from
    // the other. The value is just an id; it is not matched with the avatar list here.
    type.member("DafualtAvatarId", &AvatarsInfo::DafualtAvatarId).config("default_avatar_id");
    type.member("AvatarInfos", &AvatarsInfo::AvatarInfos).config("avatar");
}

}  // namespace Rerorod
