#include "game/core/live_events/PrestigeLeaderboardController.h"

#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/config/live_events/PrestigeLeaderboardConfig.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/LiveEventHosting.h"
#include "game/core/live_events/PrestigeLeaderboardState.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "ql/configs/loader/IConfigsLoader.h"
#include "runtime/Numbers.h"

namespace Rerorod {

PrestigeLeaderboardController::PrestigeLeaderboardController(GameState& owner, TimeController& time,
                                                             ProgressController& progress,
                                                             CurrencyController& currency,
                                                             QL::IConfigsLoader& configsLoader,
                                                             PlayerInfoController& playerInfo)
    : StateController(owner),
      _time(time),
      _progress(progress),
      _currency(currency),
      _configsLoader(configsLoader) {
    auto host = HostTournament(owner, time, progress, playerInfo, RerorodLogTag::PrestigeLeaderboard);
    host.IsActiveFunc = [this] { return IsActiveTournament(); };
    host.CurrentTimeGetter = [this] {
        return TimeOfStandings(_time, IsEventTimeCompleted(), GetEndEventTime());
    };
    host.StartTimeGetter = [this] { return _state->StartEventTime; };
    host.EndTimeGetter = [this] { return GetEndEventTime(); };
    host.PlayerScoreGetter = [this] { return _currency.GetCurrencyValue(CurrencyType::Prestige); };
    _tournamentSystem = std::make_shared<QL::TournamentSystem>(std::move(host));

    const auto tell = [this](const auto&...) { OnChanged.Fire(); };
    OnEventStarted.Subscribe(this, {this, "OnChanged", tell});
    OnEventTimeCompleted.Subscribe(this, {this, "OnChanged", tell});
    OnEventFinished.Subscribe(this, {this, "OnChanged", tell});
    OnChangedPlayerScore().Subscribe(this, {this, "OnChanged", tell});
    OnChangedAnyBotScore().Subscribe(this, {this, "OnChanged", tell});
}

PrestigeLeaderboardController::~PrestigeLeaderboardController() = default;

void PrestigeLeaderboardController::PostLoad() {
    StateController::PostLoad();
    if (_state->TryTournamentStateMigrate()) Owner.Save(true);
    TryRefreshConfig();
    _tournamentSystem->LoadState({_state, &_state->TournamentState});
    TryStartNewEvent();
    CheckTime();
}

void PrestigeLeaderboardController::TryRefreshConfig() {
    const auto config = _configsLoader.GetOutdatable<PrestigeLeaderboardConfig>(_isCalendarOutdated);
    if (!config) return;
    _config = config;
    const auto names = _configsLoader.GetLatest<BotNamesConfig>();
    _tournamentSystem->UpdateConfig(config->BotsSettingsInfo, names ? names->BotNames : nullptr);
}

/// The date of a race may come while the game stays open.
void PrestigeLeaderboardController::Update() {
    CheckTime();
    TryStartNewEvent();
}

void PrestigeLeaderboardController::Reset() {
    StateController::Reset();
    _tournamentSystem->Reset();
}

void PrestigeLeaderboardController::OnClockSetBack(Runtime::TimeSpan by) {
    BaseState::MoveBack(_state->LastAutoOpenTime, by);
}

// From start to end

const PrestigeEventInfo* PrestigeLeaderboardController::FindNewEvent() const {
    if (!_config) return nullptr;
    const auto event = std::ranges::find_if(_config->Events, [this](const PrestigeEventInfo& info) {
        return IsEventInTime(&info) && std::ranges::count(_state->ClaimedEventIds, info.Id) == 0;
    });
    return event == _config->Events.end() ? nullptr : &*event;
}

void PrestigeLeaderboardController::TryStartNewEvent() {
    const PrestigeEventInfo* event = IsActiveEvent() || !IsPrestigeRunning() ? nullptr : FindNewEvent();
    if (!event) return;
    _state->CurrentEventId = event->Id;
    _state->StartEventTime = CurrentTime();
    _state->LastEventTimeCompleted = false;
    _tournamentSystem->StartTournament();
    OnEventStarted.Fire(CurrentEventId());
    Owner.Save(false);
}

void PrestigeLeaderboardController::CheckTime() {
    if (_state->LastEventTimeCompleted || !IsEventTimeCompleted()) return;
    if (!GetEventInfo(CurrentEventId()) && _tournamentSystem->CurrentPlayerScore() == 0) {
        // Withdrawn before the player had earned anything.
        _state->CurrentEventId.reset();
        OnChanged.Fire();
        return TryStartNewEvent();
    }
    _state->LastEventTimeCompleted = true;
    OnEventTimeCompleted.Fire({CurrentEventId(), GetPlayerPlaceInLeaderboard()});
    Owner.Save(false);
}

void PrestigeLeaderboardController::FinishEvent() {
    if (!IsActiveEvent()) return;
    const UnsaveGroup together = Owner.BeginGroupSave();
    _currency.SpendCurrency(CurrencyType::Prestige, _tournamentSystem->CurrentPlayerScore(),
                            "prestige_event_finish");
    const std::string eventId = CurrentEventId();
    _state->LastAutoOpenTime = Runtime::DateTime::MinValue();
    _state->CurrentEventId.reset();
    _state->StartEventTime = Runtime::DateTime::MinValue();
    _state->LastEventTimeCompleted = false;
    OnEventFinished.Fire({eventId, _tournamentSystem->FinishTournament()});
}

bool PrestigeLeaderboardController::IsActiveEvent() const {
    if (CurrentEventId().empty()) return false;
    return !IsFarAhead() || FindNewEvent();
}

bool PrestigeLeaderboardController::IsFarAhead() const {
    const PrestigeEventInfo* event = GetEventInfo(CurrentEventId());
    return event && QL::IsFarAhead(event->StartTime, CurrentTime());
}

QL::TimeDelta PrestigeLeaderboardController::GetRemainingTime() const {
    if (!_time.IsAvailable() || IsFarAhead()) return {};
    return QL::TimeDelta(std::max(GetEndEventTime() - CurrentTime(), Runtime::TimeSpan()));
}

bool PrestigeLeaderboardController::IsEventTimeCompleted() const {
    return IsActiveEvent() && _time.IsAvailable() && GetRemainingTime().IsZero();
}

bool PrestigeLeaderboardController::IsActiveTournament() const {
    return !GetRemainingTime().IsZero();
}

bool PrestigeLeaderboardController::IsPrestigeRunning() const {
    return _progress.IsPrestigeRunning();
}

bool PrestigeLeaderboardController::IsEndGame() const {
    return _progress.IsAllEpisodesCompleted(true);
}

const PrestigeEventInfo* PrestigeLeaderboardController::GetEventInfo(const std::string& id) const {
    if (id.empty() || !_config) return nullptr;
    const auto event = std::ranges::find(_config->Events, id, &PrestigeEventInfo::Id);
    return event == _config->Events.end() ? nullptr : &*event;
}

bool PrestigeLeaderboardController::IsEventInTime(const PrestigeEventInfo* eventInfo) const {
    return eventInfo && _time.IsAvailable() && eventInfo->StartTime <= CurrentTime() &&
           CurrentTime() <= eventInfo->EndTime;
}

std::string PrestigeLeaderboardController::CurrentEventId() const {
    return _state->CurrentEventId.value_or("");
}

Runtime::DateTime PrestigeLeaderboardController::CurrentTime() const {
    return _time.InterpolatedTime();
}

Runtime::DateTime PrestigeLeaderboardController::GetEndEventTime() const {
    if (const PrestigeEventInfo* event = GetEventInfo(CurrentEventId())) return event->EndTime;
    // The next calendar may know the event again. Until then it ends when its bots do.
    const auto& bots = _state->TournamentState.BotsState.BotsBehaviourState;
    return IsActiveEvent() && _isCalendarOutdated && bots ? bots->EventEndTime
                                                          : Runtime::DateTime::MinValue();
}

// Opening the leaderboard unasked

int32_t PrestigeLeaderboardController::HoursSinceAutoOpen() const {
    return Runtime::TruncateToInt32((CurrentTime() - _state->LastAutoOpenTime).TotalHours());
}

bool PrestigeLeaderboardController::NeedToOpenSoftUpdateLeaderboard() const {
    return _config && HoursSinceAutoOpen() >= _config->LeaderboardAutoOpenLoop.Span.TotalHours() &&
           IsEndGame() && _progress.MovedFromLevel;
}

void PrestigeLeaderboardController::SetLeaderboardAutoOpenTime() {
    _state->LastAutoOpenTime = CurrentTime();
}

// The leaderboard

QL::EventBus<>& PrestigeLeaderboardController::OnChangedPlayerScore() {
    return _tournamentSystem->OnChangedPlayerScore;
}

QL::EventBus<>& PrestigeLeaderboardController::OnChangedAnyBotScore() {
    return _tournamentSystem->OnChangedAnyBotScore;
}

std::vector<QL::LeaderboardViewInfo> PrestigeLeaderboardController::GetLeaderboard() const {
    return _tournamentSystem->GetLeaderboard();
}

int32_t PrestigeLeaderboardController::GetPlayerPlaceInLeaderboard() const {
    return _tournamentSystem->GetPlayerPlaceInLeaderboard();
}

std::string PrestigeLeaderboardController::CurrentGroup() const {
    return _tournamentSystem->CurrentGroup();
}

const std::vector<RewardItemInfo>* PrestigeLeaderboardController::GetLeaderboardReward(
    int32_t playerPlace) const {
    if (!IsActiveEvent() || !_config) return nullptr;
    // The calendar may have lost the event, but not the player's place in it.
    const PrestigeEventInfo* event = GetEventInfo(CurrentEventId());
    const LeaderboardRewardsInfo* rewards = _config->GetRewardsInfo(event ? *event : PrestigeEventInfo());
    return rewards ? rewards->GetRewards(playerPlace) : nullptr;
}

bool PrestigeLeaderboardController::ClaimLeaderboardReward(int32_t playerPlace, const std::string& source) {
    return IsEventTimeCompleted() && ClaimPlaceReward(Owner, _state->ClaimedEventIds, CurrentEventId(),
                                                      GetLeaderboardReward(playerPlace), source);
}

bool PrestigeLeaderboardController::AreBotsGenerated() const {
    return _tournamentSystem->AreBotsGenerated();
}

void PrestigeLeaderboardController::CheatChangeGroup(const std::string& group) {
    _tournamentSystem->CheatChangeGroup(group);
}

void PrestigeLeaderboardController::CheatRegenerateBots() {
    _tournamentSystem->CheatRegenerateBots();
}

}  // namespace Rerorod
