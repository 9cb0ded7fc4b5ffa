#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/device/SystemLanguage.h"
#include "game/core/state/RestaurantDependentState.h"
#include "runtime/DateTime.h"

/// Who plays, where and since when; settings, and what services remember about the player.
namespace Rerorod {

struct TimeControllerState : BaseState {
    int32_t TimeCheatOffset = 0;  // seconds; production builds ignore it
    Runtime::DateTime LastTime;
    Runtime::DateTime LastLoginTime;
};

struct SessionControllerState : BaseState {
    int32_t CurrentSessionId = 0;
    Runtime::DateTime CurrentSessionStartTime;
    Runtime::DateTime PreviousSessionStartTime;
    Runtime::DateTime InstallDate;
    bool IsSessionStarted = false;  // since the last load; not saved
};

struct PlayerInfoState : BaseState {
    std::optional<std::string> PlayerName;
    std::optional<std::string> PlayerAvatarId;
};

struct CloudControllerState : BaseState {
    int32_t CfgVer() const override { return 0; }

    int32_t NextEntityVersion = -1;
    bool LoginRewardReceived = false;
    Runtime::DateTime LaunchReminderTimeoutEnd;
    Runtime::DateTime RegularReminderTimeoutEnd;
    Runtime::DateTime YouSureWarningTimeoutEnd;
    bool IsAnonymousStateUploadOverrideEnabled = false;
};

/// Where the player's country is known from: a lower source is a better one.
enum class UserCountrySource : int32_t { ManualOverride, FromStoreInfo, FromWebInfo, None };

struct GeoInformationControllerState : BaseState {
    std::optional<std::string> UserCountryCode;
    UserCountrySource CountrySource = UserCountrySource::None;
};

struct AfCampaignControllerState : BaseState {
    int32_t AfCampaignSetLevelIndex = 0;
    std::optional<std::string> PayerSetRestaurantName;  // of the first payment
    bool PayerMovedFromStartRestaurant = false;
    std::optional<std::string> AbTestConfigVariant;
    std::optional<Runtime::OrderedMap<std::string, std::string>> UaInfo;  // as the attribution gave it
};

struct AbTestControllerState : BaseState {
    std::optional<std::string> AfCampaignTestConfigVariant;
    Runtime::OrderedMap<std::string, std::string> ActiveTests;  // the player's group, by test name
    std::vector<std::string> Groups;
};

struct AnalyticsControllerState : BaseState {
    Runtime::OrderedMap<std::string, std::string> SavedKeys;
};

struct LocaleControllerState : BaseState {
    Engine::SystemLanguage CurrentLocale = Engine::SystemLanguage::Unknown;
};

struct SoundControllerState : BaseState {
    bool SoundsEnabled = true;
    bool MusicEnabled = true;
};

struct VibrationControllerState : BaseState {
    bool Enabled = true;
};

struct NotificationsControllerState : BaseState {
    bool NotificationsEnabled = true;
};

struct LevelFontControllerState : BaseState {
    float FontSize = 0;  // 0 until the player chooses one
};

struct TutorialsRestaurantState {
    std::vector<std::string> ShownTutorials;
    Runtime::OrderedMap<std::string, int32_t> TutorialsShownLevel;
};

struct TutorialsControllerState : RestaurantDependentState<TutorialsRestaurantState> {
    bool Enabled = true;
};

}  // namespace Rerorod
