#include "game/core/live_events/TournamentController.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/config/live_events/PrestigeLeaderboardConfig.h"
#include "game/config/live_events/TournamentConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/live_events/CascadeEventRewardsFlow.h"
#include "game/core/live_events/LiveEventHosting.h"
#include "game/core/live_events/TournamentControllerState.h"
#include "game/core/rewards/RewardTitleInfo.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "libs/cascade_event/CascadeEventSystem.h"
#include "ql/log/Log.h"
#include "ql/packs/ResourcePack.h"
#include "runtime/Numbers.h"

namespace Rerorod {

TournamentController::TournamentController(GameState& owner, OrvantaContext& context, TimeController& time,
                                           ProgressController& progress, PlayerInfoController& playerInfo)
    : StateController(owner), _configsLoader(*context.ConfigsLoader) {
    auto leaderboard = HostTournament(owner, time, progress, playerInfo, RerorodLogTag::Tournament);
    leaderboard.IsActiveFunc = [this] { return IsActiveTournament(); };
    leaderboard.CurrentTimeGetter = [this, &time] {
        return TimeOfStandings(time, IsEventTimeCompleted(), ActiveEventManager()->ActiveEventEndTime());
    };
    leaderboard.StartTimeGetter = [this] { return _state->StartEventTime; };
    leaderboard.EndTimeGetter = [this] { return ActiveEventManager()->ActiveEventEndTime(); };
    leaderboard.PlayerScoreGetter = [this] { return GetPlayerScore(); };
    _tournamentSystem = std::make_shared<QL::TournamentSystem>(std::move(leaderboard));

    const auto& names = TournamentEventCdnResourcesNames::AllResourcesNames;
    auto event = HostCascadeEvent(time, progress, RerorodLogTag::Tournament);
    event.SaveCallback = [this] { UpdateStateAndSave(); };
    event.CdnResourcesExternalSettings =
        LiveEventPictures({names.begin(), names.end()}, "events/tournament", "Events/Tournament");
    event.AllowResetState = [this](QL::CascadeEventFinishReason reason) { return AllowResetState(reason); };
    event.EventType = "ComboTournament";
    _eventSystem = std::make_shared<QL::CascadeEventSystem>(std::move(event));

    _rewardsFlow = std::make_shared<CascadeEventRewardsFlow>(
        "tournament_event_stage_reward", _eventSystem->ActiveEventManager(),
        [this](const std::string& id) { return GetRewardPackForEvent(id); });
}

TournamentController::~TournamentController() = default;

void TournamentController::Init() {
    ActiveEventManager()->OnEventStarted.Subscribe(this, {this, &TournamentController::OnEventStarted});
    ActiveEventManager()->OnEventConcluded.Subscribe(this, {this, &TournamentController::OnEventConcluded});
}

void TournamentController::PostLoad() {
    StateController::PostLoad();
    TryRefreshConfig();
    _tournamentSystem->LoadState({_state, &_state->TournamentState});
    _eventSystem->LoadState(_state->CascadeEventSystemStateRaw.value_or(""));
    FollowCalendar();
    CheckTime();
}

void TournamentController::TryRefreshConfig() {
    bool isOutdated = false;
    const auto config = _configsLoader.GetOutdatable<TournamentConfig>(isOutdated);
    const auto names = _configsLoader.GetLatest<BotNamesConfig>();
    if (!config || !names) return;
    _config = config;
    _tournamentSystem->UpdateConfig(config->BotsSettingsInfo, names->BotNames);
    _eventSystem->UpdateConfig(config->CascadeEventEventRootInfo, isOutdated);
    if (config->CascadeEventEventRootInfo)
        _rewardsFlow->ReportUnknownRewards(*config->CascadeEventEventRootInfo);
    FollowCalendar();
}

void TournamentController::FollowCalendar() {
    _state->IsLocked = IsLocked();
    EndWithoutEntry(*_eventSystem);
}

void TournamentController::Reset() {
    StateController::Reset();
    _tournamentSystem->Reset();
    _eventSystem->Reset();
    ActiveEventManager()->OnEventStarted.Unsubscribe({this, &TournamentController::OnEventStarted});
    ActiveEventManager()->OnEventConcluded.Unsubscribe({this, &TournamentController::OnEventConcluded});
}

void TournamentController::UpdateStateAndSave() {
    _state->CascadeEventSystemStateRaw = _eventSystem->GetState();
    _state->IsLocked = IsLocked();
    Owner.Save(false);
}

// From start to end

void TournamentController::OnEventStarted() {
    BeginAnew(Owner.TimeController->InterpolatedTime());
    // New bots are saved at once, and must not be found without their event.
    _state->CascadeEventSystemStateRaw = _eventSystem->GetState();
    _tournamentSystem->StartTournament();
    Owner.Save(false);
}

void TournamentController::CheckTime() {
    if (!IsEventTimeCompleted() || std::exchange(_state->LastEventTimeCompleted, true)) return;
    OnEventTimeCompleted.Fire();
    Owner.Save(false);
}

void TournamentController::FinishEvent() {
    if (!IsEventActive()) return;
    _state->AllowFinishTournament = true;
    Owner.Save(false);
}

bool TournamentController::AllowResetState(QL::CascadeEventFinishReason reason) const {
    using enum QL::CascadeEventFinishReason;
    const bool isPlaceDue =
        reason == Time || reason == Victory || (reason == Config && GetPlayerScore() > 0 && !IsLocked());
    return isPlaceDue ? _state->AllowFinishTournament : reason != None;
}

void TournamentController::OnEventConcluded(QL::CascadeEventFinishReason reason) {
    if (reason == QL::CascadeEventFinishReason::Config && IsEventActive()) return PayWithoutEntry();
    if (!_state->AllowFinishTournament) return;
    const UnsaveGroup together = Owner.BeginGroupSave();
    _tournamentSystem->FinishTournament();
    BeginAnew(Runtime::DateTime::MinValue());
    _state->AdditionalItemsCount = 0;
    UpdateStateAndSave();
}

/// The calendar has lost the event, but not the player's place in it.
void TournamentController::PayWithoutEntry() {
    const UnsaveGroup together = Owner.BeginGroupSave();
    ClaimPlaceReward(Owner, _state->ClaimedEventIds, ActiveEventManager()->ActiveEventId(),
                     GetLeaderboardReward(GetPlayerPlaceInLeaderboard()), "tournament");
    _state->AllowFinishTournament = true;
    _eventSystem->FinishActiveEvent(QL::CascadeEventFinishReason::Time);
}

void TournamentController::BeginAnew(Runtime::DateTime startTime) {
    _state->StartEventTime = startTime;
    _state->AllowFinishTournament = false;
    _state->LastEventTimeCompleted = false;
    _state->WindowWasShown = false;
}

std::shared_ptr<QL::CascadeEventActiveEventManager> TournamentController::ActiveEventManager() const {
    return {_eventSystem, &_eventSystem->ActiveEventManager()};
}

bool TournamentController::IsEventActive() const {
    return _eventSystem->ActiveEventManager().HasActiveEvent();
}

bool TournamentController::IsEventTimeCompleted() const {
    return _eventSystem->ActiveEventManager().ActiveEventFinishReason() == QL::CascadeEventFinishReason::Time;
}

bool TournamentController::IsActiveTournament() const {
    constexpr Runtime::DateTime unset = Runtime::DateTime::MinValue();
    return IsEventActive() && _state->StartEventTime != unset &&
           ActiveEventManager()->ActiveEventEndTime() != unset;
}

bool TournamentController::IsStageForStartTournament(int32_t stageIndex) const {
    if (stageIndex > 0 || !IsEventActive()) return false;
    const RewardPackInfo* pack = GetRewardPackForEvent(ActiveEventManager()->GetRewardId(stageIndex));
    return !pack || pack->Rewards.empty();
}

bool TournamentController::IsLocked() const {
    // Only the entry tells of the event's stages: without it all stays as it was.
    const bool isKnown = _eventSystem->GetEventInfo(ActiveEventManager()->ActiveEventId()) != nullptr;
    return isKnown ? IsStageForStartTournament(EventProgress().Stage) : _state->IsLocked;
}

QL::CascadeEventProgress TournamentController::EventProgress() const {
    return ActiveEventManager()->GetEventProgress().value_or(QL::CascadeEventProgress());
}

QL::TimeDelta TournamentController::GetLeftEventTime(const std::string& eventName) const {
    return _eventSystem->GetLeftEventTime(eventName, Owner.TimeController->InterpolatedTime());
}

bool TournamentController::WindowWasShown() const {
    return _state->WindowWasShown;
}

void TournamentController::SetWindowWasShown(bool wasShown) {
    if (std::exchange(_state->WindowWasShown, wasShown) != wasShown) Owner.Save(false);
}

// Items and the rewards of stages

void TournamentController::AddPendingEventItems(int32_t amount) {
    _state->PendingItems = Runtime::SaturatingAdd(_state->PendingItems, amount);
    Owner.Save(false);
}

int32_t TournamentController::PendingItemsCount() const {
    return _state->PendingItems;
}

std::optional<RewardItemInfo> TournamentController::CreateRewardItemInfo() const {
    return PendingItemsAsReward(RewardItemType::Tournament, PendingItemsCount());
}

bool TournamentController::CanTakeItems() const {
    // A completed event counts as running again when its time is over, but must not be won a second time.
    return ActiveEventManager()->IsActiveEventRunning() &&
           !ActiveEventManager()->IsMaxedProgress(EventProgress());
}

void TournamentController::ProcessPendingEventItems() {
    if (PendingItemsCount() <= 0 || ActiveEventManager()->IsWaiting()) return;
    const UnsaveGroup together = Owner.BeginGroupSave();
    const int32_t items = std::exchange(_state->PendingItems, 0);
    if (CanTakeItems())
        _rewardsFlow->AddItems(items);
    else
        _state->AdditionalItemsCount = Runtime::SaturatingAdd(_state->AdditionalItemsCount, items);
}

bool TournamentController::NeedToGiveRewardsOnProgressAdvance(int32_t count) const {
    return _rewardsFlow->NeedToGiveRewardsOnProgressAdvance(count);
}

bool TournamentController::TryAddRewardsAsPending(QL::CascadeEventProgress from,
                                                  QL::CascadeEventProgress to) {
    return _rewardsFlow->TryAddRewardsAsPending(from, to);
}

const RewardPackInfo* TournamentController::GetRewardPackForEvent(const std::string& rewardId) const {
    return _config ? _config->FindRewardPackWithName(rewardId) : nullptr;
}

const std::vector<RewardItemInfo>* TournamentController::GetReward(const std::string& rewardId) const {
    static const std::vector<RewardItemInfo> none;
    if (rewardId.empty()) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::ArgumentException>(
                                    "TournamentController.GetReward: rewardId is null or empty"),
                                true);
        return nullptr;
    }
    if (const RewardPackInfo* pack = GetRewardPackForEvent(rewardId)) return &pack->Rewards;
    QL::Log::TraceErrorFormat(RerorodLogTag::Tournament,
                              "TournamentController.GetReward: Reward with id {0} not found", rewardId);
    return &none;
}

RewardTitleInfo TournamentController::GetRewardTitleInfo(const std::string& eventTitleFormat) const {
    return {Runtime::Format(eventTitleFormat, ActiveEventManager()->ActiveEventViewId()), nullptr,
            RewardTitleType::Tournament};
}

// The leaderboard

QL::EventBus<>& TournamentController::OnChangedPlayerScore() {
    return _tournamentSystem->OnChangedPlayerScore;
}

QL::EventBus<>& TournamentController::OnChangedAnyBotScore() {
    return _tournamentSystem->OnChangedAnyBotScore;
}

int32_t TournamentController::GetPlayerScore() const {
    return Runtime::SaturatingAdd(ActiveEventManager()->TotalItemsCount(), _state->AdditionalItemsCount);
}

int32_t TournamentController::CurrentPlayerScore() const {
    return _tournamentSystem->CurrentPlayerScore();
}

std::vector<QL::LeaderboardViewInfo> TournamentController::GetLeaderboard() const {
    return _tournamentSystem->GetLeaderboard();
}

int32_t TournamentController::GetPlayerPlaceInLeaderboard() const {
    return _tournamentSystem->GetPlayerPlaceInLeaderboard();
}

const std::vector<RewardItemInfo>* TournamentController::GetLeaderboardReward(int32_t place) const {
    if (!_config || !IsEventActive() || IsLocked()) return nullptr;
    const LeaderboardRewardsInfo* rewards =
        _config->FindLeaderboardRewardsInfo(ActiveEventManager()->ActiveEventId());
    if (!rewards) rewards = _config->FindLeaderboardRewardsInfo("default");
    return rewards ? rewards->GetRewards(place) : nullptr;
}

bool TournamentController::ClaimLeaderboardReward(int32_t place, const std::string& source) {
    return IsEventTimeCompleted() &&
           ClaimPlaceReward(Owner, _state->ClaimedEventIds, ActiveEventManager()->ActiveEventId(),
                            GetLeaderboardReward(place), source);
}

bool TournamentController::IsLeaderboardRewardClaimed() const {
    return std::ranges::count(_state->ClaimedEventIds, ActiveEventManager()->ActiveEventId()) > 0;
}

// Pictures and cheats

std::shared_ptr<const QL::ResourcePack> TournamentController::GetResourcePack(
    const std::string& eventId) const {
    return _eventSystem->GetResourcePack(eventId);
}

Engine::Asset<Engine::Sprite> TournamentController::GetEventSprite(const std::string& name) const {
    const auto pack = IsEventActive() ? GetResourcePack(ActiveEventManager()->ActiveEventId()) : nullptr;
    return pack ? pack->Resources.Get(name) : nullptr;
}

Engine::Task<> TournamentController::ProcessAllWaitingDownloads(Engine::CancellationToken token) {
    return _eventSystem->ProcessAllWaitingDownloads(std::move(token));
}

void TournamentController::CheatResetProgress() {
    ActiveEventManager()->CheatConcludeActiveEvent(QL::CascadeEventFinishReason::Cheat);
    _state->AdditionalItemsCount = 0;
    _tournamentSystem->SetCurrentPlayerScore(0);
}

void TournamentController::CheatRegenerateBots() {
    _tournamentSystem->CheatRegenerateBots();
}

}  // namespace Rerorod
