/*
 * Chooses when to ask for a rating by matching the config's triggers against the player's progress
 * and the saved state. TryRefreshConfig fills the trigger list, which the getters then search;
 * RegisterRateWindowShowRequest and MarkAsRated write the state that later checks read.
 * CanShowRateDialog only answers and changes nothing, so the caller has to register the trigger's
 * id, or the same trigger will be found again.
 */
#include "game/core/environment/RateDialogController.h"

#include <memory>
#include <string_view>

#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/main/DefsConfig.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/environment/NetworkController.h"
#include "game/core/environment/StorePage.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"

namespace Rerorod {

RateDialogController::RateDialogController(GameState& owner) : StateController(owner) {}
RateDialogController::~RateDialogController() = default;

static std::string_view RatingPlatformName() {
    if (Configs::IsIos()) return "ios";
    if (Configs::IsGoogle()) return "android";
    if (Configs::IsAmazon()) return "amazon";
    return Configs::IsUWP() ? "ms" : "";
}

void RateDialogController::TryRefreshConfig() {
    // Clearing first means that a config without an entry for this platform leaves no triggers,
    // instead of the old ones. Only the first matching entry is used.
    _triggers.clear();
    for (const std::shared_ptr<const RateDialogInfo>& info : Owner.DefsController->RateInfos()) {
        if (info->Platform != RatingPlatformName()) continue;
        _triggers = info->TriggerInfos;
        return;
    }
}

bool RateDialogController::IsFeatureEnabled() const {
    return Owner.DefsController->FeaturesInfo()->RateDialog;
}

bool RateDialogController::IsRated() const {
    return _state->IsRated;
}

std::string RateDialogController::Link() const {
    return Owner.DefsController->GetAppStoreLink(true);
}

CanShowRateWindowResult RateDialogController::CanShowRateDialog(RateDialogueTriggerType type,
                                                                bool countCurrentLevelAsCompleted) const {
    using enum CanShowRateWindowResult;
    const ProgressController& progress = *Owner.ProgressController;
    if (!IsFeatureEnabled()) return SkipFeatureDisabled;
    if (IsRated()) return SkipAlreadyRated;
    // While the current level still has to be counted, its own attempts are looked at, and
    // otherwise those of the last level. Anything but 0 rules the dialog out.
    if ((countCurrentLevelAsCompleted ? progress.LevelTryAttempts() : progress.LastLevelTryAttempts()) != 0)
        return SkipNotFinishedLevelOnFirstTime;
    if (!Owner.NetworkController->IsAvailable()) return SkipNoInternet;
    // The flag adds the level that the count does not hold yet: with 9 finished levels and the
    // flag set, a trigger with TriggerMinLevel 10 is reached.
    const int32_t levels = progress.FinishedRegularLevelsCount() + (countCurrentLevelAsCompleted ? 1 : 0);
    return GetSuitableTriggerInfo(type, levels) ? CanShow : NoAvailableTrigger;
}

std::optional<RateDialogueTriggerInfo> RateDialogController::GetSuitableTriggerInfo(
    RateDialogueTriggerType type, std::optional<int32_t> progress) const {
    const int32_t levels = progress.value_or(Owner.ProgressController->FinishedRegularLevelsCount());
    for (const RateDialogueTriggerInfo& trigger : _triggers) {
        // The config's order decides: at 12 levels, with unused triggers for 5 and 10, the one
        // listed first is returned.
        if (trigger.Type == type && trigger.TriggerMinLevel <= levels &&
            !_state->ShownTriggers.Contains(trigger.Id))
            return trigger;
    }
    return {};
}

std::optional<RateDialogueTriggerInfo> RateDialogController::GetCurrentSettingsTriggerInfo() const {
    std::optional<RateDialogueTriggerInfo> last;
    // There is no early exit, so a later match replaces an earlier one, even when its minimum
    // level is lower.
    for (const RateDialogueTriggerInfo& trigger : _triggers) {
        if (trigger.Type == RateDialogueTriggerType::SettingsWindow &&
            trigger.TriggerMinLevel <= Owner.ProgressController->FinishedRegularLevelsCount())
            last = trigger;
    }
    return last;
}

void RateDialogController::RegisterRateWindowShowRequest(const std::string& triggerId) {
    // Add tells whether the id is new, so the game is saved once for each id and a repeat is only
    // logged.
    if (_state->ShownTriggers.Add(triggerId))
        Owner.Save(false);
    else
        QL::Log::TraceErrorFormat(RerorodLogTag::Utils, "Rate window with id {0} already shown!", triggerId);
}

bool RateDialogController::NeedToIgnoreWindowShow() const {
    // With the default of 0, the window is ignored for a player without a finished level (0 - 0 <
    // 1), but not after the first (1 - 0).
    return Owner.ProgressController->FinishedRegularLevelsCount() - _state->LastRateWindowShowLevelIndex < 1;
}

void RateDialogController::MarkAsRated() {
    _state->IsRated = true;
    Owner.Save(false);
}

void RateDialogController::OpenStoreForRating() const {
    OpenStorePage(Link());
}

}  // namespace Rerorod
