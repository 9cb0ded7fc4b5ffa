/*
 * Runs a tournament by passing values between the host's callbacks, the loaded record and the
 * bots. Starting one picks a group, makes bots for it and saves; after that Refresh, called by the
 * updater, compares scores and fires events for those that changed. Finishing turns the
 * leaderboard into a place and adds it to the history from which the next group is chosen. The
 * record is shared with the bots system, so LoadState has to come before a start.
 */
#include "libs/tournament/TournamentSystem.h"

#include <algorithm>

#include "libs/tournament/GroupAssigner.h"
#include "runtime/Numbers.h"

namespace QL {

// The log callback is taken from _host, which is declared before _botsSystem and so is already
// built; the parameter has been moved from by then.
TournamentSystem::TournamentSystem(TournamentSystemExternalDependencies dependencies)
    : _host(std::move(dependencies)), _botsSystem(_host.LogCallback) {}

void TournamentSystem::UpdateConfig(std::shared_ptr<const BotsSettingsInfo> settings,
                                    std::shared_ptr<const BotNamesInfo> names) {
    _botsSystem.UpdateConfig(std::move(settings), std::move(names));
}

// The record is set before the updater starts, so that a refresh finds it.
void TournamentSystem::LoadState(std::shared_ptr<QL::TournamentState> state) {
    SetTournamentState(std::move(state));
    _updater.Start();
}

// The empty name leaves the choice of the group to GroupAssigner. The time is saved by force
// because an earlier refresh in this run may have set _isPlayingTimeSaved.
void TournamentSystem::StartTournament() {
    GenerateBots({});
    Refresh();
    TrySavePlayingTime(true);
}

void TournamentSystem::GenerateBots(const std::string& forceGroup) {
    if (!IsActive()) return;
    const Runtime::DateTime start = StartTime();
    const Runtime::DateTime end = EndTime();
    if (start == Runtime::DateTime::MinValue() || end == Runtime::DateTime::MinValue()) return;

    // The choice reads both saved groups, so it precedes the setters, and the current group must
    // be copied before it is overwritten. A player in Hard who returns after 12 days gets
    // WelcomeBack with Hard as the previous group, and the call after that can then choose Medium.
    const std::string group =
        !forceGroup.empty() ? forceGroup
                            : GroupAssigner::GetNextGroup(LastPlayingTime(), CurrentTime(), LastPlaces(),
                                                          CurrentGroup(), PreviousGroup());
    SetPreviousGroup(CurrentGroup());
    SetCurrentGroup(group);
    _botsSystem.GenerateBots(group, NeedBotsAmount, start, end, FinishedPrestigeLevelsCount());
    Refresh();
    _host.SaveStateAction(true);
}

void TournamentSystem::Refresh() {
    if (!IsActive()) return;
    TryRefreshPlayerProgress();
    TryRefreshBotsProgress();
    TrySavePlayingTime(false);
}

void TournamentSystem::TryRefreshPlayerProgress() {
    const int32_t score = PlayerScore();
    // Without this, each refresh would fire the event and ask the host to save.
    if (score == CurrentPlayerScore()) return;
    SetCurrentPlayerScore(score);
    OnChangedPlayerScore.Fire();
    _host.SaveStateAction(false);
}

void TournamentSystem::TryRefreshBotsProgress() {
    const Runtime::DateTime now = CurrentTime();
    const int32_t prestigeLevel = FinishedPrestigeLevelsCount();
    bool hasChanged = false;
    // One event covers all bots, however many of them scored. The loop must not stop at the first
    // change, as each bot is brought up to date by its own call.
    for (Bot& bot : _botsSystem.ActiveBots()) {
        float before = 0;
        const float score = bot.GetScoreCount(now, prestigeLevel, before);
        hasChanged |= score > before;
    }
    if (hasChanged) OnChangedAnyBotScore.Fire();
}

void TournamentSystem::TrySavePlayingTime(bool force) {
    // Repeated refreshes save the time once in a run; only a forced call writes it again.
    if (!IsActive() || (_isPlayingTimeSaved && !force)) return;
    SetLastPlayingTime(CurrentTime());
    _host.SaveStateAction(false);
    _isPlayingTimeSaved = true;
}

int32_t TournamentSystem::FinishTournament() {
    // The place must be taken before the score is cleared, because the leaderboard ranks the
    // player by CurrentPlayerScore.
    const int32_t place = GetPlayerPlaceInLeaderboard();
    if (QL::TournamentState* state = TournamentState()) {
        state->CurrentPlayerScore = 0;
        state->LogPlace(place);
    }
    _host.SaveStateAction(false);
    return place;
}

std::vector<LeaderboardViewInfo> TournamentSystem::GetLeaderboard() {
    const std::string displayName = PlayerDisplayName();
    std::vector<LeaderboardViewInfo> rows(1);
    rows.front().Name.BaseFormat = displayName.empty() ? "You" : displayName;
    rows.front().Score = CurrentPlayerScore();
    rows.front().IsPlayer = true;

    const Runtime::DateTime now = CurrentTime();
    const int32_t prestigeLevel = FinishedPrestigeLevelsCount();
    for (Bot& bot : _botsSystem.ActiveBots()) {
        rows.push_back({bot.Name().value_or(LeaderboardEntityName()),
                        Runtime::TruncateToInt32(bot.GetScoreCount(now, prestigeLevel))});
    }
    // Stable sorting keeps the player's row, added first, ahead of equal ones. Bot scores were
    // truncated before: 120.9 becomes 120 and ranks below a player with 120.
    std::ranges::stable_sort(rows, std::greater(), &LeaderboardViewInfo::Score);
    return rows;
}

void TournamentSystem::SetTournamentState(std::shared_ptr<QL::TournamentState> state) {
    _tournamentState = std::move(state);
    // The pointer refers to the BotsState inside the record but shares ownership of the whole, so
    // the record lives as long as the bots system holds it.
    _botsSystem.LoadState({_tournamentState, _tournamentState ? &_tournamentState->BotsState : nullptr});
}

/// No group is saved as none, not as an empty name.
static std::optional<std::string> SavedGroup(const std::string& group) {
    return group.empty() ? std::nullopt : std::optional(group);
}

void TournamentSystem::SetCurrentGroup(const std::string& group) {
    if (QL::TournamentState* state = TournamentState()) state->CurrentGroup = SavedGroup(group);
}

void TournamentSystem::SetPreviousGroup(const std::string& group) {
    if (QL::TournamentState* state = TournamentState()) state->PreviousGroup = SavedGroup(group);
}

void TournamentSystem::SetLastPlayingTime(Runtime::DateTime time) {
    if (QL::TournamentState* state = TournamentState()) state->LastPlayingTime = time;
}

void TournamentSystem::SetCurrentPlayerScore(int32_t score) {
    if (QL::TournamentState* state = TournamentState()) state->CurrentPlayerScore = score;
}

QL::TournamentState* TournamentSystem::TournamentState() const {
    if (!_tournamentState) _host.LogCallback(LogType::Error, "TournamentSystem: _tournamentState is null");
    return _tournamentState.get();
}

const QL::TournamentState& TournamentSystem::Read() const {
    // Static because LastPlaces returns a reference into it, which has to outlive the call.
    static const QL::TournamentState empty;
    const QL::TournamentState* state = TournamentState();
    return state ? *state : empty;
}

}  // namespace QL
