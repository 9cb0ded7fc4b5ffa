/*
 * Works on the saved booster state: stock, unlocks and endless times. A won level leads to
 * UpdateUnlocks, which hands each new booster its first stock through AddBoosters. Adding,
 * spending and clearing all meet in SetBoosterPartsAmount, the one place that writes an amount,
 * saves it and announces the change. Endless boosters go their own way, from pending time to an
 * end time and at last to removal.
 */
#include "game/core/boosters/BoostersController.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/config/boosters/BoostersRecommendationsConfig.h"
#include "game/core/boosters/BoostersControllerState.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "ql/configs/loader/IConfigsLoader.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Numbers.h"

namespace Rerorod {

BoostersController::BoostersController(GameState& owner, TimeController& timeController,
                                       QL::IConfigsLoader& configsLoader)
    : StateController(owner), _timeController(timeController), _configsLoader(configsLoader) {}

BoostersController::~BoostersController() = default;

void BoostersController::PostLoad() {
    StateController::PostLoad();
    TryRefreshConfig();
    QL::EventManager::Subscribe<LevelFinished>(this, {this, &BoostersController::OnLevelFinished});
}

void BoostersController::TryRefreshConfig() {
    _recommendations = _configsLoader.GetLatest<BoostersRecommendationsConfig>();
}

void BoostersController::Reset() {
    StateController::Reset();
    // Undoes the subscription made in PostLoad, so that a reset followed by another load does not
    // handle a win twice.
    QL::EventManager::Unsubscribe<LevelFinished>({this, &BoostersController::OnLevelFinished});
}

std::vector<BoosterInfo> BoostersController::BoosterInfos() const {
    return Owner.DefsController->BoostersInfo()->BoosterInfos;
}

std::vector<BoosterType> BoostersController::GetBoosterTypes() const {
    std::vector<BoosterType> types;
    for (const BoosterInfo& info : BoosterInfos()) types.push_back(info.Type);
    return types;
}

std::optional<BoosterInfo> BoostersController::GetBoosterInfo(BoosterType type) const {
    for (const BoosterInfo& info : BoosterInfos()) {
        if (info.Type == type) return info;
    }
    return std::nullopt;
}

int32_t BoostersController::GetSingleBoosterPrice(BoosterType type) const {
    const std::optional<BoosterInfo> info = GetBoosterInfo(type);
    // Whole-number division drops the rest: a pack of 3 for 100 gives 33 apiece. PackCount must
    // not be zero, and a type missing from the config costs 0.
    return info ? info->BoosterPrice / info->PackCount : 0;
}

std::vector<BoosterRecommendation> BoostersController::GetRecommendationTable(bool forStartLevel) const {
    // Until a recommendations config has been loaded, callers get an empty table.
    if (!_recommendations) return {};
    const BoosterRecommendationsGroups& groups = _recommendations->BoostersRecommendationGroups;
    return forStartLevel ? groups.StartLevelWindowRecommendationInfo
                         : groups.LoseLevelBoosterWindowRecommendationInfo;
}

bool BoostersController::IsBoosterUnlocked(BoosterType type) const {
    return _state->UnlockedBoosters.Contains(type);
}

void BoostersController::OnLevelFinished(const LevelFinished& event) {
    if (event.FinishReason == LevelFinishReason::LevelWon) UpdateUnlocks();
}

// Goes by finished regular levels only, so a booster with OpenLevel 5 opens once five of them are
// finished. Calling it again is harmless to the stock, because TryUnlock passes over what is
// already open.
void BoostersController::UpdateUnlocks() {
    const int32_t finishedLevels = Owner.ProgressController->FinishedRegularLevelsCount();
    bool hasUnlocked = false;
    for (const BoosterInfo& info : BoosterInfos()) {
        // The |= operator calls TryUnlock for each booster that is due; a short-circuiting ||
        // would stop unlocking after the first success.
        if (info.OpenLevel <= finishedLevels) hasUnlocked |= TryUnlock(info);
    }
    if (hasUnlocked) Owner.Save(false);
}

bool BoostersController::TryUnlock(const BoosterInfo& info) {
    // Add reports whether the type is new to the set, which ties the initial gift to the first
    // unlock.
    if (!_state->UnlockedBoosters.Add(info.Type)) return false;
    AddBoosters(info.Type, info.InitialAmount, "initial");
    return true;
}

int32_t BoostersController::GetBoosterAmount(BoosterType type) const {
    return _state->BoostersPartsAmount.Get(type);
}

bool BoostersController::HasBooster(BoosterType type) const {
    // A booster marked free for the next replay counts as owned even with a stock of 0.
    return GetBoosterAmount(type) > 0 || NextReplayFreeBoosters.Contains(type);
}

void BoostersController::AddBoosters(BoosterType type, int32_t amount, const std::string& source) {
    if (amount < 0) {
        QL::Log::TraceErrorFormat(RerorodLogTag::State, "Invalid 'addBooster' value '{0}'", amount);
        return;
    }
    // The saturating sum stops at the largest int32_t. A plain sum could wrap to a negative
    // number, which the setter would then turn into 0.
    SetBoosterPartsAmount(type, Runtime::SaturatingAdd(GetBoosterAmount(type), amount), source);
}

bool BoostersController::TrySpendBoosterParts(BoosterType type) {
    if (!HasBooster(type)) return false;
    // For a booster that is owned only as a free one the stock is 0, so this asks for -1, which
    // the setter raises back to 0; the spending succeeds and no change is announced.
    SetBoosterPartsAmount(type, GetBoosterAmount(type) - 1, "default");
    return true;
}

void BoostersController::SetBoosterPartsAmount(BoosterType type, int32_t amount, const std::string& reason) {
    amount = std::max(amount, 0);
    // The exchange stores the new amount and returns the old one, so going from 5 to 3 gives a
    // change of -2. The clamp above must come first, so that the change matches what is stored.
    const int32_t change = amount - std::exchange(_state->BoostersPartsAmount[type], amount);
    Owner.Save(true);
    // Fired after the state is written, so listeners that ask for the amount get the new one.
    if (change != 0) QL::EventManager::Fire(BoosterAmountChanged{type, amount, change, reason});
}

void BoostersController::TrackSoftPurchase(int32_t soft) {
    _state->TotalSpentForBooster += soft;
}

int32_t BoostersController::UsedPostLevelBoosters() const {
    return _state->UsedPostLevelBoosters;
}

void BoostersController::SetUsedPostLevelBoosters(int32_t count) {
    _state->UsedPostLevelBoosters = count;
}

const Runtime::OrderedSet<BoosterType>& BoostersController::PreLevelTutorialBoosters() const {
    return _state->PreLevelTutorialBoosters;
}

void BoostersController::AddBoostersForTutorial(BoosterType type) {
    if (_state->PreLevelTutorialBoosters.Add(type)) AddBoosters(type, 1, "tutorial");
}

void BoostersController::RemoveTutorialRecord(BoosterType type) {
    _state->PreLevelTutorialBoosters.Remove(type);
}

void BoostersController::AddEndlessBooster(BoosterType type, Runtime::TimeSpan duration, bool isActive) {
    // Read before the end time is rewritten below. With an end at 10:30, another 15 minutes make
    // it 10:45; with no end time set, they run from now.
    const Runtime::DateTime start =
        IsEndlessBoosterActive(type) ? GetEndlessBoosterEndTime(type) : _timeController.InterpolatedTime();
    EndlessBoosterState& endless = _state->EndlessBoostersState[type];
    if (isActive) {
        endless.EndTime = start + duration;
        QL::EventManager::Fire(BoosterEndlessChanged{type, true});
    } else {
        // Pending gifts add up, 10 and 15 minutes to 25, and no event is fired since nothing is
        // running yet.
        endless.PendingDuration += duration;
    }
    Owner.Save(true);
}

void BoostersController::UpdateEndlessUnlocks(BoosterType type) {
    // This check also makes the At call below valid, as pending time exists only in a stored
    // entry.
    if (!IsEndlessBoosterPending(type)) return;
    EndlessBoosterState& endless = _state->EndlessBoostersState.At(type);
    // The later of the two times is the base. With 20 minutes pending at 10:10, an end at 10:30
    // becomes 10:50, while no end gives 10:30. The exchange empties the pending time, so a second
    // call adds nothing.
    endless.EndTime = std::max(endless.EndTime, _timeController.InterpolatedTime()) +
                      std::exchange(endless.PendingDuration, {});
}

void BoostersController::CompleteEndlessBooster(BoosterType type) {
    // Removing the entry drops its pending time along with its end time.
    _state->EndlessBoostersState.Remove(type);
    QL::EventManager::Fire(BoosterEndlessChanged{type, false});
    Owner.Save(true);
}

bool BoostersController::IsEndlessBoosterActive(BoosterType type) const {
    // MinValue stands for "no end time set", so the clock is not consulted here.
    return GetEndlessBoosterEndTime(type) != Runtime::DateTime::MinValue();
}

bool BoostersController::IsEndlessBoosterPending(BoosterType type) const {
    return GetEndlessBoosterPendingTime(type) != Runtime::TimeSpan::Zero();
}

const EndlessBoosterState* BoostersController::GetEndlessBoosterState(BoosterType type) const {
    return _state->EndlessBoostersState.Find(type);
}

Runtime::DateTime BoostersController::GetEndlessBoosterEndTime(BoosterType type) const {
    return _state->EndlessBoostersState.Get(type).EndTime;
}

Runtime::TimeSpan BoostersController::GetEndlessBoosterPendingTime(BoosterType type) const {
    return _state->EndlessBoostersState.Get(type).PendingDuration;
}

void BoostersController::Cheat_UnlockAllBoosters() {
    // The group lives until the method returns and spans the saves of all the unlocks.
    const UnsaveGroup group = Owner.BeginGroupSave();
    for (const BoosterInfo& info : BoosterInfos()) TryUnlock(info);
}

void BoostersController::LooseAllBoosters() {
    const UnsaveGroup group = Owner.BeginGroupSave();
    for (const BoosterType type : GetBoosterTypes()) {
        // Unlocks and the marks for the next free replay are kept; only the stock goes to 0.
        if (HasBooster(type)) SetBoosterPartsAmount(type, 0, "cheat");
    }
}

}  // namespace Rerorod
