/*
 * Pairs text names with the fields of the player's state types, so that code working from
 * descriptions can reach them by name. Each DESCRIBE block binds one type: its base first where it
 * has one, then its members through member pointers. The blocks hold no data and run no game
 * logic; defaults come from the structs. A new field stays unknown to the description until it
 * gets a line here, and a renamed C++ field can keep its old text name, since the two are given
 * separately.
 */
#include "game/core/controller/state/PlayerStates.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

// TimeCheatOffset is a plain number of seconds, while the other two are points in time.
DESCRIBE(TimeControllerState, "Rerorod.Core.Controller.State.TimeControllerState")
{
    type.base<BaseState>();
    type.member("TimeCheatOffset", &TimeControllerState::TimeCheatOffset);
    type.member("LastTime", &TimeControllerState::LastTime);
    type.member("LastLoginTime", &TimeControllerState::LastLoginTime);
}

// IsSessionStarted is left out on purpose: it holds only since the last load and must not come
// back with a save. The type's text name also lacks the State segment that others here have, so it
// can't be derived by a pattern.
DESCRIBE(SessionControllerState, "Rerorod.Core.Controller.SessionControllerState")
{
    type.base<BaseState>();
    type.member("CurrentSessionId", &SessionControllerState::CurrentSessionId);
    type.member("CurrentSessionStartTime", &SessionControllerState::CurrentSessionStartTime);
    type.member("PreviousSessionStartTime", &SessionControllerState::PreviousSessionStartTime);
    type.member("InstallDate", &SessionControllerState::InstallDate);
}

// Both fields are optional, so a name that was never set stays distinct from an empty one.
DESCRIBE(PlayerInfoState, "Rerorod.Core.Controller.State.PlayerInfoState")
{
    type.base<BaseState>();
    type.member("PlayerName", &PlayerInfoState::PlayerName);
    type.member("PlayerAvatarId", &PlayerInfoState::PlayerAvatarId);
}

DESCRIBE(CloudControllerState, "Rerorod.Core.Controller.State.CloudControllerState")
{
    using State = CloudControllerState;
    type.base<BaseState>();
    // CfgVer is a virtual getter with no field behind it, hence a property and not a member. The
    // note gives it the JSON name cfg_ver, which differs from its name in the description.
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("NextEntityVersion", &State::NextEntityVersion);
    type.member("LoginRewardReceived", &State::LoginRewardReceived);
    type.member("LaunchReminderTimeoutEnd", &State::LaunchReminderTimeoutEnd);
    type.member("RegularReminderTimeoutEnd", &State::RegularReminderTimeoutEnd);
    type.member("YouSureWarningTimeoutEnd", &State::YouSureWarningTimeoutEnd);
    type.member("IsAnonymousStateUploadOverrideEnabled", &State::IsAnonymousStateUploadOverrideEnabled);
}

// The order carries meaning: values run from ManualOverride = 0 to None = 3, and
// GeoInformationController compares them to decide which source wins. A new source has to be
// placed by its rank.
DESCRIBE_ENUM(UserCountrySource, "Rerorod.Core.Controller.UserCountrySource", ManualOverride, FromStoreInfo,
              FromWebInfo, None)

DESCRIBE(GeoInformationControllerState, "Rerorod.Core.Controller.State.GeoInformationControllerState")
{
    type.base<BaseState>();
    type.member("UserCountryCode", &GeoInformationControllerState::UserCountryCode);
    type.member("CountrySource", &GeoInformationControllerState::CountrySource);
}

DESCRIBE(AfCampaignControllerState, "Rerorod.Core.Controller.AfCampaignControllerState")
{
    using State = AfCampaignControllerState;
    type.base<BaseState>();
    type.member("AfCampaignSetLevelIndex", &State::AfCampaignSetLevelIndex);
    type.member("PayerSetRestaurantName", &State::PayerSetRestaurantName);
    type.member("PayerMovedFromStartRestaurant", &State::PayerMovedFromStartRestaurant);
    type.member("AbTestConfigVariant", &State::AbTestConfigVariant);
    // An optional map: no attribution at all is different from one that came without entries.
    type.member("UaInfo", &State::UaInfo);
}

DESCRIBE(AbTestControllerState, "Rerorod.Core.Controller.State.AbTestControllerState")
{
    type.base<BaseState>();
    type.member("AfCampaignTestConfigVariant", &AbTestControllerState::AfCampaignTestConfigVariant);
    type.member("ActiveTests", &AbTestControllerState::ActiveTests);
    type.member("Groups", &AbTestControllerState::Groups);
}

DESCRIBE(AnalyticsControllerState, "Rerorod.Core.Controller.State.AnalyticsControllerState")
{
    type.base<BaseState>();
    type.member("SavedKeys", &AnalyticsControllerState::SavedKeys);
}

DESCRIBE(LocaleControllerState, "Rerorod.Core.Controller.State.LocaleControllerState")
{
    type.base<BaseState>();
    type.member("CurrentLocale", &LocaleControllerState::CurrentLocale);
}

// Both switches start as true, so a player without saved settings begins with sound and music on.
DESCRIBE(SoundControllerState, "Rerorod.Core.Controller.State.SoundControllerState")
{
    type.base<BaseState>();
    type.member("SoundsEnabled", &SoundControllerState::SoundsEnabled);
    type.member("MusicEnabled", &SoundControllerState::MusicEnabled);
}

DESCRIBE(VibrationControllerState, "Rerorod.Core.Controller.State.VibrationControllerState")
{
    type.base<BaseState>();
    type.member("Enabled", &VibrationControllerState::Enabled);
}

DESCRIBE(NotificationsControllerState, "Rerorod.Core.Controller.State.NotificationsControllerState")
{
    type.base<BaseState>();
    type.member("NotificationsEnabled", &NotificationsControllerState::NotificationsEnabled);
}

DESCRIBE(LevelFontControllerState, "Rerorod.Core.Controller.LevelFontControllerState")
{
    type.base<BaseState>();
    // Zero means that no size was chosen, so it must not be used as a size.
    type.member("FontSize", &LevelFontControllerState::FontSize);
}

// A part of TutorialsControllerState, kept once per restaurant. It does not derive from BaseState,
// so it names no base.
DESCRIBE(TutorialsRestaurantState, "Rerorod.Core.Controller.State.TutorialsRestaurantState")
{
    type.member("ShownTutorials", &TutorialsRestaurantState::ShownTutorials);
    type.member("TutorialsShownLevel", &TutorialsRestaurantState::TutorialsShownLevel);
}

DESCRIBE(TutorialsControllerState, "Rerorod.Core.Controller.State.TutorialsControllerState")
{
    type.base<BaseState>();
    type.member("Enabled", &TutorialsControllerState::Enabled);
    // This map is not declared in TutorialsControllerState itself but inherited from
    // RestaurantDependentState, which holds the state of each restaurant by its name.
    type.member("RestaurantStatesByName", &TutorialsControllerState::RestaurantStatesByName);
}

}  // namespace Rerorod
