/*
 * Takes a level from its start to the way back to the main screen. StartLevel notes the level,
 * gathers its boosters and has the processor load the scene, while _opening holds the LevelStarted
 * event back. When the scene reports that it is open, OnLevelOpened takes the life, records the
 * attempt and fires that event; a failed load drops it instead. FinishLevel then hands over to the
 * processor, and ReturnFromLevel must come after it, because it empties CurLevelId, which the
 * finish needs.
 */
#include "game/core/levels/LevelController.h"

#include <algorithm>

#include "engine/tasks/Clock.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/LevelProcessor.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

LevelController::LevelController(GameState& owner) : StateController(owner) {
    using enum LevelHandlerType;
    // Each type gets a processor of its own, even where two share a class, so the start time and
    // life flags of a regular level never mix with those of a prestige one.
    for (const LevelHandlerType type : {Regular, Prestige})
        _processors.Add(type, std::make_shared<NormalLevelProcessor>(owner));
    for (const LevelHandlerType type : {CrosswordRegular, CrosswordPrestige})
        _processors.Add(type, std::make_shared<CrosswordsLevelProcessor>(owner));
}

LevelController::~LevelController() = default;

void LevelController::Init() {
    QL::EventManager::Subscribe<UpdateProgress>(this, {this, &LevelController::OnUpdateProgress});
    QL::EventManager::Subscribe<Tarvelgame_LevelStart>(this, {this, &LevelController::OnLevelOpened});
    QL::EventManager::Subscribe<LoadFailed>(this, {this, &LevelController::OnLoadFailed});
}

// Mirrors Init: a handler that is subscribed there needs its counterpart here.
void LevelController::Reset() {
    StateController::Reset();
    QL::EventManager::Unsubscribe<UpdateProgress>({this, &LevelController::OnUpdateProgress});
    QL::EventManager::Unsubscribe<Tarvelgame_LevelStart>({this, &LevelController::OnLevelOpened});
    QL::EventManager::Unsubscribe<LoadFailed>({this, &LevelController::OnLoadFailed});
}

void LevelController::OnUpdateProgress(const UpdateProgress&) {
    // Keeps whatever level is current when the event arrives; ReturnFromLevel empties CurLevelId
    // but leaves this copy alone.
    PrevLevelId = CurLevelId;
}

bool LevelController::CanStartLevel(const LevelId& level) const {
    const ILevelProcessor* processor = GetLevelProcessor(level);
    return processor && processor->CanStartLevel();
}

void LevelController::StartLevel(const LevelStartParams& levelParams) {
    // Set before all else, since the processor look-up below and OnLevelOpened later both read it.
    CurLevelId = levelParams.LevelId;

    // Gifts come first: a booster that is active already is not paid for again.
    const RandomBoosterUsage usage = ActivateAdBoosters();
    // Only a start from the replay window uses up these gifts; after any other start they stay in
    // the list.
    if (levelParams.FromReplayWindow) ActivateReplayBoosters();
    for (const BoosterType type : levelParams.ActiveBoosters) ActivateChosenBooster(type);

    // Must be in place before the processor begins to load, because OnLevelOpened and OnLoadFailed
    // both ignore events that find it null. The boosters and the attempt number are filled in when
    // the level opens.
    _opening = std::make_shared<LevelStarted>(
        LevelStarted{.CurLevelId = CurLevelId,
                     .RandomBoosterUsage = usage,
                     .RecommendedBoosterTypes = levelParams.RecommendedBoosterTypes});
    if (ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType))
        processor->StartLevel(CurLevelId, CustomLoadingData{levelParams.FromReplayWindow, usage});
}

void LevelController::OnLevelOpened(const Tarvelgame_LevelStart&) {
    // Taking the record out makes a repeated event harmless: the second one finds null, so one
    // start takes one life and registers one attempt.
    const auto start = std::exchange(_opening, nullptr);
    if (!start) return;
    // Whoever closes the game from now on has left the level.
    const UnsaveGroup group = Owner.BeginGroupSave();
    if (ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType)) processor->TakeLife();
    // The selection outlives the loading on purpose: after a failed load the same ad boosters are
    // still selected for the next start.
    if (start->RandomBoosterUsage == RandomBoosterUsage::Applied)
        Owner.RandomBoosterController->ClearAdBoostersSelection();

    // The attempt is registered before the try count is read for the event.
    Owner.ProgressController->RegisterLevelAttempt(CurLevelId);
    start->ActiveBoosters = ActiveBoosters;
    start->AttemptNumber = Owner.ProgressController->GetLevelTryCount(CurLevelId);
    QL::EventManager::Fire(*start);
}

// Failures while no level is on its way are ignored. Otherwise the level is forgotten together
// with its boosters; no life has to be returned, as TakeLife waits for the opening.
void LevelController::OnLoadFailed(const LoadFailed&) {
    if (!std::exchange(_opening, nullptr)) return;
    CurLevelId = {};
    ActiveBoosters.clear();
}

// Applied means that boosters were selected. With none selected, the result is Skipped if the ad
// placement could have offered some, and No if it could not or there is no ads manager.
RandomBoosterUsage LevelController::ActivateAdBoosters() {
    RandomBoosterController& adBoosters = *Owner.RandomBoosterController;
    if (adBoosters.SelectedPreLevelAdBoosters().empty()) {
        const auto ads = GameState::TryGetManager<AdvertisementManager>();
        return ads && ads->IsPreLevelAdBoostPlacementAvailable() ? RandomBoosterUsage::Skipped
                                                                 : RandomBoosterUsage::No;
    }
    for (const BoosterType type : adBoosters.SelectedPreLevelAdBoosters()) SafeAddActiveBooster(type, false);
    return RandomBoosterUsage::Applied;
}

void LevelController::ActivateReplayBoosters() {
    // The exchange empties the list while reading it, so each gift serves a single start.
    for (const BoosterType type : std::exchange(Owner.BoostersController->NextReplayFreeBoosters, {}))
        SafeAddActiveBooster(type, false);
}

void LevelController::ActivateChosenBooster(BoosterType type) {
    // Leaving early keeps a gift free: SafeAddActiveBooster would merge the purchased flag into
    // the existing entry, and ProcessAllActivePreLevelBoosters would then charge for it.
    if (IsBoosterActive(type)) return;
    const BoostersController& boosters = *Owner.BoostersController;
    // Marked as purchased only if neither an endless booster nor the tutorial covers it. Tutorial
    // boosters are recognised again by their record when the stock is charged.
    SafeAddActiveBooster(
        type, !boosters.IsEndlessBoosterActive(type) && !boosters.PreLevelTutorialBoosters().Contains(type));
}

void LevelController::ProcessAllActivePreLevelBoosters() {
    BoostersController& boosters = *Owner.BoostersController;
    // A copy: those who hear of the spending may activate boosters.
    for (const auto [type, isPurchased] : std::vector(ActiveBoosters)) {
        // A tutorial booster is taken from the stock although its flag is false. A chosen one with
        // the flag true is spent, an ad gift with false is skipped, and a type that is endless by
        // now is skipped whatever its flag. One that was endless when chosen has false too, so it
        // stays free even if that has run out since.
        const bool isFromStock = isPurchased || boosters.PreLevelTutorialBoosters().Contains(type);
        if (!isFromStock || boosters.IsEndlessBoosterActive(type)) continue;
        // The tutorial record goes only after a successful spending; until then it still marks the
        // type as covered.
        if (boosters.TrySpendBoosterParts(type))
            boosters.RemoveTutorialRecord(type);
        else
            QL::Log::TraceErrorFormat(RerorodLogTag::State, "Can't use booster '{0}' to start level {1}",
                                      type, CurLevelId);
    }
}

void LevelController::FinishLevel(LevelFinishReason finishReason) {
    if (!LevelId::CheckLevelValid(CurLevelId, true)) {
        QL::Log::TraceError(
            RerorodLogTag::State,
            "LevelController.FinishLevel: Level is invalid. Maybe level was not started properly.");
        return;
    }
    // Emptied before the processor runs, so whoever reacts to the finish already sees no active
    // boosters. CurLevelId stays, for the result windows.
    ActiveBoosters.clear();
    if (ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType))
        processor->FinishLevel(CurLevelId, finishReason);
}

void LevelController::ReturnFromLevel() {
    // Looked up first, because the look-up needs the type in CurLevelId. The id is emptied before
    // the processor leaves, so code that runs on the way out finds no level current.
    ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType);
    CurLevelId = {};
    if (processor) processor->ReturnFromLevel();
}

bool LevelController::IsBoosterActive(BoosterType type) const {
    return std::ranges::count(ActiveBoosters, type, &ActiveBoosterInfo::BoosterType) > 0;
}

// Keeps one entry for each type. The flags are merged with or: false and then true gives true, and
// a later false does not take it back.
void LevelController::SafeAddActiveBooster(BoosterType type, bool isPurchased) {
    const auto active = std::ranges::find(ActiveBoosters, type, &ActiveBoosterInfo::BoosterType);
    if (active == ActiveBoosters.end())
        ActiveBoosters.push_back({type, isPurchased});
    else
        active->IsPurchased |= isPurchased;
}

void LevelController::RemoveBooster(BoosterType boosterType) {
    std::erase_if(ActiveBoosters,
                  [&](const ActiveBoosterInfo& active) { return active.BoosterType == boosterType; });
}

Runtime::TimeSpan LevelController::GetLevelTime() const {
    const ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType);
    return processor ? processor->LevelTime() : Runtime::TimeSpan::Zero();
}

Runtime::DateTime LevelController::GetStartLevelTime() const {
    const ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType);
    // Without a processor the start counts as now, so a duration measured from it begins at about
    // zero.
    return processor ? processor->StartLevelTime() : Engine::Clock::Get().LocalNow();
}

bool LevelController::IsLifeAtStake() const {
    const ILevelProcessor* processor = GetLevelProcessor(CurLevelId.LevelType);
    return processor && processor->IsLifeAtStake();
}

bool LevelController::ShouldWarnOnLeave(const LevelId& level) const {
    const ILevelProcessor* processor = GetLevelProcessor(level);
    return processor && processor->ShouldWarnOnFail();
}

bool LevelController::ShowLeaveWarning(const LevelId& level) const {
    ILevelProcessor* processor = GetLevelProcessor(level);
    return processor && processor->ShowProgressLoseWindow();
}

bool LevelController::CanContinueOnWin(const LevelId& level) const {
    const ILevelProcessor* processor = GetLevelProcessor(level);
    return processor && processor->ContinueOnWin(level);
}

// Checks the whole id before the look-up by type; the overload below checks the type alone.
// Callers must expect null from both.
ILevelProcessor* LevelController::GetLevelProcessor(const LevelId& level) const {
    if (LevelId::CheckLevelValid(level, true)) return GetLevelProcessor(level.LevelType);
    QL::Log::TraceError(RerorodLogTag::State, "LevelController.GetLevelProcessor: Level is invalid.");
    return nullptr;
}

// The processor remains owned by _processors, which is filled in the constructor only, so the
// pointer is good for as long as this controller lives.
ILevelProcessor* LevelController::GetLevelProcessor(LevelHandlerType type) const {
    if (const auto* processor = _processors.Find(type)) return processor->get();
    QL::Log::TraceErrorFormat(RerorodLogTag::State, "LevelController.FinishLevel: No processor for level {0}",
                              CurLevelId);
    return nullptr;
}

}  // namespace Rerorod
