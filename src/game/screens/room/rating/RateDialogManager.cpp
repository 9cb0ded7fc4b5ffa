/*
 * Decides how the player is asked for a rating and reports the outcome. An occasion passes the
 * controller's check, is registered there, and then leads to the platform's review, the store page
 * or the game's window, as the trigger's dialogue type says. Answers from the window come back
 * through OnGoodRate, OnBadReview and OnSkippedReview. Opening the store page or finishing a
 * native review successfully marks the player as rated.
 */
#include "game/screens/room/rating/RateDialogManager.h"

#include <string>

#include "game/basics/Configs.h"
#include "game/config/popups/PopupInfos.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/rating/StoreReviewFlows.h"

namespace Rerorod {

static RateDialogController& RateRules() {
    return *GameState::Instance().RateDialogController;
}

/// What the player answers in the store is the store's secret.
static void ReportRating(Rating rating, RateDialogueTriggerType triggerType, const std::string& triggerId) {
    // The first argument is true just for NativeUnknown, the rating used where no answer comes
    // back.
    GameAnalytics::Facade().LogEvent(
        RateDialogEvent(rating == Rating::NativeUnknown, rating, triggerType, triggerId));
}

RateDialogManager::RateDialogManager(std::shared_ptr<MetaWindowsHelper> windowsHelper)
    : _windowsHelper(std::move(windowsHelper)) {
    Name = "RateDialogManager";
}

CanShowRateWindowResult RateDialogManager::CanShowRateDialog(RateDialogueTriggerType triggerType,
                                                             bool countCurrentLevelAsCompleted) const {
    return RateRules().CanShowRateDialog(triggerType, countCurrentLevelAsCompleted);
}

void RateDialogManager::ReportSkip(CanShowRateWindowResult reason, RateDialogueTriggerType triggerType) {
    // There may be no trigger for the occasion; the event then carries an empty id.
    const auto trigger = RateRules().GetSuitableTriggerInfo(triggerType);
    GameAnalytics::Facade().LogEvent(
        RateWindowSkippedEvent(reason, triggerType, trigger ? trigger->Id : std::string()));
}

Engine::Task<bool> RateDialogManager::TryShowRateDialogByTrigger(RateDialogueTriggerType triggerType,
                                                                 Engine::CancellationToken token) {
    const CanShowRateWindowResult reason = CanShowRateDialog(triggerType, false);
    if (reason != CanShowRateWindowResult::CanShow) {
        ReportSkip(reason, triggerType);
        co_return false;
    }
    // value() throws when there is no trigger, so this relies on CanShow being returned only when
    // one suits.
    const RateDialogueTriggerInfo trigger = RateRules().GetSuitableTriggerInfo(triggerType).value();
    // Registration comes before the ignore check, so a request that is then ignored has been
    // registered too.
    RateRules().RegisterRateWindowShowRequest(trigger.Id);
    if (RateRules().NeedToIgnoreWindowShow()) co_return false;

    if (trigger.RateDialogueType == RateDialogueType::Native ||
        trigger.RateDialogueType == RateDialogueType::Store) {
        ReportRating(Rating::NativeUnknown, triggerType, trigger.Id);
        // With false, a failed review does not lead on to the store page.
        if (trigger.RateDialogueType == RateDialogueType::Native) co_return TryShowNativeDialog(false);
        ShowStorePage();
        co_return true;
    }
    const auto window = _windowsHelper->TryShowRateDialogWindow(trigger, token);
    co_return co_await window;
}

void RateDialogManager::ShowRateDialogFromSettings() {
    const auto trigger = RateRules().GetCurrentSettingsTriggerInfo();
    // From the settings a Native trigger opens the game's window as well; only a Store trigger, or
    // none at all, goes straight to the page.
    if (trigger && trigger->RateDialogueType != RateDialogueType::Store) {
        _windowsHelper->TryShowRateDialogWindow(*trigger).Forget();
        return;
    }
    ReportRating(Rating::NativeUnknown, RateDialogueTriggerType::SettingsWindow,
                 trigger ? trigger->Id : "settings_fallback");
    ShowStorePage();
}

void RateDialogManager::DebugShowRateWindow() {
    _windowsHelper
        ->TryShowRateDialogWindow({.Id = "none",
                                   .Type = RateDialogueTriggerType::SettingsWindow,
                                   .RateDialogueType = RateDialogueType::CustomWindowWithStore})
        .Forget();
}

void RateDialogManager::ShowStorePage() {
    // Opening the page already counts as having rated, since nothing here learns what happens
    // there.
    RateRules().MarkAsRated();
    RateRules().OpenStoreForRating();
}

// True means that a route was taken, not that a review appeared: the Google flow is still running
// when this returns. Amazon and UWP get the store page whatever the flag says.
bool RateDialogManager::TryShowNativeDialog(bool fallbackToStoreLink) {
    if (Configs::IsIos())
        FinishNativeReview(IosStoreReviewFlow::Open(), fallbackToStoreLink);
    else if (Configs::IsAndroid() && Configs::IsGoogle())
        RunGoogleReview(fallbackToStoreLink).Forget();
    else if (Configs::IsAmazon() || Configs::IsUWP())
        ShowStorePage();
    else
        return false;
    return true;
}

Engine::Task<> RateDialogManager::RunGoogleReview(bool fallbackToStoreLink) {
    const bool success = co_await GoogleReviewFlow::OpenAsync();
    FinishNativeReview(success, fallbackToStoreLink);
}

// A failure without the fallback leaves the player unmarked.
void RateDialogManager::FinishNativeReview(bool success, bool fallbackToStoreLink) {
    if (success)
        RateRules().MarkAsRated();
    else if (fallbackToStoreLink)
        ShowStorePage();
}

void RateDialogManager::OnGoodRate(const RateDialogueTriggerInfo& trigger) {
    ReportRating(Rating::Good, trigger.Type, trigger.Id);
    // Every other dialogue type tries the native review first and falls back to the store page if
    // that fails.
    if (trigger.RateDialogueType == RateDialogueType::CustomWindowWithStore)
        ShowStorePage();
    else
        TryShowNativeDialog(true);
}

void RateDialogManager::OnBadReview(const RateDialogueTriggerInfo& trigger) {
    // A bad answer marks the player as rated although no store is opened; a skipped one does not.
    RateRules().MarkAsRated();
    ReportRating(Rating::Bad, trigger.Type, trigger.Id);
}

void RateDialogManager::OnSkippedReview(const RateDialogueTriggerInfo& trigger) {
    ReportRating(Rating::Skipped, trigger.Type, trigger.Id);
}

}  // namespace Rerorod
