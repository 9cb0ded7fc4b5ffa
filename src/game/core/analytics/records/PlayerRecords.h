/*
 * Collects the events about the player and the installed app: tests, updates, consent windows,
 * logins and ratings. Most constructors only pair parameters with keys, and several events have no
 * properties because their name says it all. The rating part also holds the enums that say how a
 * rating went or why its window was not shown.
 */
#pragma once

#include "game/basics/enums/ClientEnums.h"
#include "libs/analytics/IAnalyticsEvent.h"

/// Analytics events about the player's tests, logins, settings and opinion of the game.
namespace Rerorod {

// Has the same keys as AbTestFinished, so a test's start and end can be matched by name and group.
// AbTestAnalyticsSubController refreshes the user properties before it logs either one.
struct AbTestStartedEvent : QL::IAnalyticsEvent {
    AbTestStartedEvent(const std::string& testName, const std::string& testGroup, const std::string& reason)
        : IAnalyticsEvent{"ab_test_started",
                          {{"ab_test_name", testName}, {"ab_test_group", testGroup}, {"reason", reason}}} {}
};

struct AbTestFinished : QL::IAnalyticsEvent {
    AbTestFinished(const std::string& testName, const std::string& testGroup, const std::string& reason)
        : IAnalyticsEvent{"ab_test_finished",
                          {{"ab_test_name", testName}, {"ab_test_group", testGroup}, {"reason", reason}}} {}
};

// The status is text, not a boolean: a first modification gives "true", a later one
// "true_next_episode". Only "update_config" carries a real bool.
struct PayerConfigChangeEvent : QL::IAnalyticsEvent {
    PayerConfigChangeEvent(bool isFirstModification, const std::string& newVariant, bool isUsed)
        : IAnalyticsEvent{"payers_config_change",
                          {{"status_type", isFirstModification ? "true" : "true_next_episode"},
                           {"new_config_variant", newVariant},
                           {"update_config", isUsed}}} {}
};

// Three strings in a row, so the order matters: the previous version, the current one, then the
// start version.
struct ApplicationVersionUpdated : QL::IAnalyticsEvent {
    ApplicationVersionUpdated(const std::string& previousVersion, const std::string& currentVersion,
                              const std::string& startVersion)
        : IAnalyticsEvent{"version_update",
                          {{"previous_version", previousVersion},
                           {"current_version", currentVersion},
                           {"start_version", startVersion}}} {}
};

// The sent name is "min_version", which is the one to look for in reports.
struct ForceUpdateWindowShown : QL::IAnalyticsEvent {
    ForceUpdateWindowShown(const std::string& version, ForceUpdateReason reason)
        : IAnalyticsEvent{"min_version", {{"version", version}, {"reason", reason}}} {}
};

struct SaveFailed : QL::IAnalyticsEvent {
    explicit SaveFailed(const std::string& result) : IAnalyticsEvent{"save_failed", {{"result", result}}} {}
};

// The "custom" in this name and the next sets them apart from "att_window_native", the event for
// the system's own prompt.
struct AttWindowOpenEvent : QL::IAnalyticsEvent {
    AttWindowOpenEvent() : IAnalyticsEvent{"custom_att_window_opened"} {}
};

struct AttWindowAcceptEvent : QL::IAnalyticsEvent {
    AttWindowAcceptEvent() : IAnalyticsEvent{"custom_att_window_confirmed"} {}
};

struct PrivacyOpened : QL::IAnalyticsEvent {
    PrivacyOpened() : IAnalyticsEvent{"privacy_opened"} {}
};

struct PrivacyConfirmed : QL::IAnalyticsEvent {
    PrivacyConfirmed() : IAnalyticsEvent{"privacy_confirmed"} {}
};

struct SupportButtonPushed : QL::IAnalyticsEvent {
    SupportButtonPushed() : IAnalyticsEvent{"support_button"} {}
};

// One event serves both directions; switching vibration off sends the same name with false.
struct VibrationEnabled : QL::IAnalyticsEvent {
    explicit VibrationEnabled(bool isEnabled)
        : IAnalyticsEvent{"vibration_enabled", {{"vibration_activated", isEnabled}}} {}
};

/// The answer to the device's own question about tracking.
struct AttWindowNativeEvent : QL::IAnalyticsEvent {
    explicit AttWindowNativeEvent(bool success)
        : IAnalyticsEvent{"att_window_native", {{"allow", success}}} {}
};

// Carries the outcome, so a failed login can be reported as well. The logout events have no such
// property. The Facebook and Google pairs follow the same pattern.
struct AppleLoggedIn : QL::IAnalyticsEvent {
    explicit AppleLoggedIn(bool success) : IAnalyticsEvent{"apple_connection", {{"result", success}}} {}
};

struct AppleLoggedOut : QL::IAnalyticsEvent {
    AppleLoggedOut() : IAnalyticsEvent{"apple_disconnect"} {}
};

struct FacebookLoggedIn : QL::IAnalyticsEvent {
    explicit FacebookLoggedIn(bool success) : IAnalyticsEvent{"fb_connection", {{"result", success}}} {}
};

struct FacebookLoggedOut : QL::IAnalyticsEvent {
    FacebookLoggedOut() : IAnalyticsEvent{"fb_disconnect"} {}
};

struct GoogleLoggedIn : QL::IAnalyticsEvent {
    explicit GoogleLoggedIn(bool success) : IAnalyticsEvent{"google_connection", {{"result", success}}} {}
};

struct GoogleLoggedOut : QL::IAnalyticsEvent {
    GoogleLoggedOut() : IAnalyticsEvent{"google_disconnect"} {}
};

// The values count up from 0 in this order, so a new constant put in the middle would renumber
// those after it.
enum class Rating : int32_t { Good, Bad, Skipped, NativeUnknown };

/// A native dialog is the store's, and keeps the player's answer to itself.
struct RateDialogEvent : QL::IAnalyticsEvent {
    // The flag only picks the "type" text. The constructor doesn't check that the rating fits the
    // kind of dialog, so the caller has to pass a matching pair.
    RateDialogEvent(bool isNative, Rating rating, RateDialogueTriggerType trigger,
                    const QL::AnalyticsValue& id);
};

// CanShow is 0, which makes a value-initialised result read as permission to show the window. The
// other constants say what stood in the way.
enum class CanShowRateWindowResult : int32_t {
    CanShow,
    SkipNoInternet,
    SkipNotFinishedLevelOnFirstTime,
    SkipAlreadyRated,
    SkipNotFilledProgressRequirements,
    SkipNotEnoughLevelsBetweenRateWindowCalls,
    SkipNotEnough,
    SkipUnknownReason,
    SkipFeatureDisabled,
    NoAvailableTrigger,
    DifferentTriggerType
};

// Uses the keys "trigger" and "rate_id" just as RateDialogEvent does, so shown and skipped windows
// can be compared by trigger.
struct RateWindowSkippedEvent : QL::IAnalyticsEvent {
    RateWindowSkippedEvent(CanShowRateWindowResult reason, RateDialogueTriggerType trigger,
                           const QL::AnalyticsValue& rateId)
        : IAnalyticsEvent{"rate_window_skipped",
                          {{"reason", reason}, {"trigger", trigger}, {"rate_id", rateId}}} {}
};

}  // namespace Rerorod
