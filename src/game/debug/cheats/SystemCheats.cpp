/*
 * Fills the cheat groups that reload configs, shift the clock, reset progress, show the rating
 * window, try out vibration, pick the language and report on the cloud login. Labels are given as
 * functions that read the controllers when their text is asked for, while buttons and fields act
 * on the same controllers through State(). Reloading configs and resetting progress both end in
 * GoEntryPoint, which has to come last because it starts the game anew from what the earlier steps
 * left behind.
 */
#include "game/debug/cheats/SystemCheats.h"

#include <limits>

#include "engine/device/Device.h"
#include "game/core/account/CloudController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/localization/LocaleUtils.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/screens/room/rating/RateDialogManager.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/core/EnumFactory.h"
#include "ql/core/Log.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

using Runtime::Format;
using CloudLogin = QL::BrainCloudAuthService;

// The hint of the pattern field and the check in PlayPattern both use this limit, so the text a
// tester reads cannot drift from what is accepted.
static constexpr int32_t LongestPulse = 10'000;  // milliseconds

ConfigsCheatsSubGroup::ConfigsCheatsSubGroup() {
    AddButton("Reload Config", ReloadGameConfigs);
}

// Resets before reloading, so that the reload starts from the emptied state. Unlike
// StateCheatsSubMenu::ResetProfile, it neither logs out nor goes to the entry point.
void ConfigsCheatsSubGroup::ResetProfile() {
    State().ResetProfile();
    State().Reload();
}

void ConfigsCheatsSubGroup::ReloadGameConfigs() {
    QL::IConfigsLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
    // The embedded configs, the saved ones and the time of the last load are all cleared before
    // the download is asked for, so none of them is left to stand in for the newest configs.
    loader.ClearEmbeddedConfigs();
    loader.ClearSavedConfigs();
    loader.ResetLastLoadTime();
    // The steps run in order once the download succeeds: refresh the configs, then restart. The
    // first lambda returns nothing, so the outcome of TryRefreshConfigs does not hold back the
    // restart. The Catch at the end takes a failure from any step before it and logs it.
    loader.DownloadNewestConfigs()
        .Then([] { State().TryRefreshConfigs(); })
        .Then(GoEntryPoint)
        .Catch(QL::Log::TracePromiseException);
}

// The offset is shown in seconds, though the buttons move the clock by minutes, hours and days:
// one hour is 3600. The steps back use the same methods as the steps forward, with negative
// numbers.
TimeCheatsSubGroup::TimeCheatsSubGroup() {
    AddLabel([] { return Format("Offset: {0}", State().TimeController->TimeCheatOffsetInSeconds()); });
    AddLabel([] { return Format("Date {0:MMMM d, yyyy}", State().TimeController->InterpolatedTime()); });
    AddLabel([] { return Format("Current time {0:HH:mm:ss}", State().TimeController->InterpolatedTime()); });
    AddLabel(
        [] { return Format("Last Saved Date {0:MMMM d, yyyy}", State().TimeController->LastSavedTime()); });
    AddLabel([] { return Format("Last Saved Time {0:HH:mm:ss}", State().TimeController->LastSavedTime()); });
    AddButton("Reset Cheat Offset", [] { State().TimeController->SetTimeCheatOffsetInSeconds(0); });
    AddButton("+1 minute", [] { State().TimeController->AddMinutes(1); });
    AddButton("+10 minutes", [] { State().TimeController->AddMinutes(10); });
    AddButton("+1 hour", [] { State().TimeController->AddHours(1); });
    AddButton("+1 day", [] { State().TimeController->AddDays(1); });
    AddButton("-1 day", [] { State().TimeController->AddDays(-1); });
    AddButton("-1 hour", [] { State().TimeController->AddHours(-1); });
    AddButton("-10 minutes", [] { State().TimeController->AddMinutes(-10); });
}

StateCheatsSubMenu::StateCheatsSubMenu() {
    AddButton("Restart Game", GoEntryPoint);
    // A click cannot wait for a task, so the reset is let go with Forget and runs on by itself.
    AddButton("Reset All Progress Game", [] { ResetProfile(true).Forget(); });
}

// The logout is awaited, so the reset does not begin while it is still under way. When the login
// service was never initialized there is nothing to log out of, and the reset follows at once.
Engine::Task<> StateCheatsSubMenu::ResetProfile(bool complete) {
    if (CloudLogin::IsInitialized()) {
        const auto logout = CloudLogin::Logout();
        co_await logout;
    }
    // Has to be read before ResetGame, which may clear the mode along with the rest.
    const bool skippedAds = AdvertisementController::SkipAdsTestMode();
    State().ResetGame(complete);
    // SwitchSkipAdsMode is a toggle, so it is called only when the mode was on before and is off
    // now. If the mode outlived the reset, an unconditional call would turn it off.
    if (skippedAds && !AdvertisementController::SkipAdsTestMode())
        AdvertisementController::SwitchSkipAdsMode();
    GoEntryPoint();
}

RateWindowCheatGroup::RateWindowCheatGroup() {
    AddButton("Force show dialogue window", [] {
        if (const auto rating = GameState::TryGetManager<RateDialogManager>()) rating->DebugShowRateWindow();
    });
}

// The last argument is the text the field starts with. It is itself a valid pattern, so the row
// can be tried without typing.
void VibrationCheatsSubGroup::DrawAndroidGroup() {
    AddCheckedField("Play Pattern", Format("milliseconds from 0 to {0}, between commas", LongestPulse),
                    PlayPattern, "0, 400, 200, 400");
}

void VibrationCheatsSubGroup::DrawIosGroup() {
    // The button's callback copies the pattern, because the reference points to a temporary that
    // is gone long before a click.
    const auto add = [this](const VibrationPattern& pattern) {
        AddButton(pattern.Name, [pattern] { State().VibrationController->Vibrate(pattern); });
    };
    using enum ImpactFeedbackStyle;
    // These five set an impact style and leave Type at its default; the three after them must name
    // the Notification type for their style to go with it.
    add({.Name = "Soft", .ImpactStyle = Soft});
    add({.Name = "Rigid", .ImpactStyle = Rigid});
    add({.Name = "Light", .ImpactStyle = Light});
    add({.Name = "Medium", .ImpactStyle = Medium});
    add({.Name = "Heavy", .ImpactStyle = Heavy});
    using enum NotificationFeedbackStyle;
    add({.Name = "Success", .Type = VibrationType::Notification, .NotificationStyle = Success});
    add({.Name = "Warning", .Type = VibrationType::Notification, .NotificationStyle = Warning});
    add({.Name = "Error", .Type = VibrationType::Notification, .NotificationStyle = Error});
}

// Checks the whole text before anything is played, so one bad number at the end stops the good
// ones before it. "0, 400, 200, 400" loses its spaces, splits into four pieces and becomes the
// durations 0, 400, 200 and 400.
bool VibrationCheatsSubGroup::PlayPattern(const std::string& text) {
    VibrationPattern pattern{.Name = "Custom"};
    // Spaces are removed everywhere, not just around commas, so "4 00" counts as 400.
    for (const std::string& piece : Runtime::Split(Runtime::ReplaceAll(text, " ", ""), ",")) {
        const std::optional<int32_t> duration = Runtime::ParseStrictInt32(piece);
        // Both ends are allowed: 0 and 10000 pass, -1 and 10001 do not. The test for a missing
        // value comes first, since the others read it.
        if (!duration || *duration < 0 || *duration > LongestPulse) return false;
        pattern.Pattern.push_back(*duration);
    }
    State().VibrationController->Vibrate(pattern);
    return true;
}

// The choice works with names alone: languages become text through EnumFactory, and the picked
// text is parsed back the same way. A name that does not parse leaves the locale as it was.
LocalesCheatsSubGroup::LocalesCheatsSubGroup() {
    using Languages = QL::EnumFactory<Engine::SystemLanguage>;
    std::vector<std::string> names;
    for (const auto& [language, code] : LocaleUtils::SupportedLanguages())
        names.push_back(Languages::ConvertToString(language));
    AddChoice(names, Languages::ConvertToString(State().LocaleController->CurrentLocale()), 3,
              [](const std::string& name) {
                  Engine::SystemLanguage language{};
                  if (Languages::TryParse(name, language))
                      State().LocaleController->SetCurrentLocale(language);
              });
}

BrainCloudCheatsGroup::BrainCloudCheatsGroup() {
    // The upload report opens with a line break, so the two can be joined without a separator.
    AddLabel([] { return LoginReport() + UploadReport(); });
    AddButton("Copy ProfileId", [] { Engine::Device::Shared().SetClipboard(CloudLogin::ProfileId()); });
    AddButton("Save and Upload", [] { State().SaveAndUpload(true); });
}

// Lists only the entity types of the state data waiting to replace the local one, not the data
// itself, which keeps the label short.
std::string BrainCloudCheatsGroup::LoginReport() {
    std::vector<std::string> replacements, authTypes;
    for (const auto& [entityType, replacement] : CloudLogin::StateDataToReplace())
        replacements.push_back(entityType);
    for (const QL::AuthenticationType type : CloudLogin::CachedAuthTypes())
        authTypes.push_back(Runtime::ToText(type));

    std::string report = Format("IsInitialized: {0}", CloudLogin::IsInitialized());
    report += Format("\nIsAuthenticated: {0}", CloudLogin::IsAuthenticated());
    report += "\nProfileId: " + CloudLogin::ProfileId();
    report += Format("\nCanReconnect: {0}", CloudLogin::CanReconnect());
    report += Format("\nNeedResetState <i>(should be false)</i>: {0}", CloudLogin::NeedResetState());
    report += "\nStateDataToReplace <i>(should be empty)</i>: " + Runtime::Join(",", replacements);
    report += Format("\nHasServerTime: {0}", CloudLogin::HasServerTime());
    // The server time is asked for only when there is one; otherwise the line says "none".
    report += Format("\nServerTime: {0}",
                     CloudLogin::HasServerTime() ? CloudLogin::InterpolatedServerTime().ToString() : "none");
    return report + "\nCachedAuthTypes <i>(empty when anonymous)</i>: " + Runtime::Join(",", authTypes);
}

// Every line begins with a line break, because the text is appended to the login report.
std::string BrainCloudCheatsGroup::UploadReport() {
    const CloudController& cloud = *State().CloudController;
    const float seconds = cloud.TimeSinceLastUpload();
    // The largest float stands for "no upload yet". It is sorted out before the conversion to a
    // TimeSpan, as it is no real span of seconds; 90 seconds, in contrast, is converted and shown.
    const bool hasUploaded = seconds < std::numeric_limits<float>::max();
    return Format("\nNextEntityVersion <i>(main, should be the same as version in BrainCloud)</i>: {0}",
                  cloud.NextEntityVersion()) +
           Format("\nIsStateUploadInProgress: {0}", cloud.IsStateUploadInProgress()) +
           Format("\nTime since last upload: {0}",
                  hasUploaded ? Runtime::TimeSpan::FromSeconds(seconds).ToString() : "<i>never</i>");
}

}  // namespace Rerorod
