#pragma once

#include <functional>
#include <memory>

#include "libs/tournament/BotsSystem.h"
#include "ql/core/EventBus.h"
#include "ql/core/IntervalAsyncUpdater.h"

namespace QL {

/// All that a tournament knows of its host.
struct TournamentSystemExternalDependencies {
    std::function<bool()> IsActiveFunc;
    std::function<Runtime::DateTime()> CurrentTimeGetter;
    // Of the running tournament; the smallest moment while there is none.
    std::function<Runtime::DateTime()> StartTimeGetter;
    std::function<Runtime::DateTime()> EndTimeGetter;
    /// Bots earn more against a player who has come far.
    std::function<int32_t()> FinishedPrestigeLevelsGetter;
    std::function<int32_t()> PlayerScoreGetter;
    std::function<void(bool force)> SaveStateAction;
    QL::LogCallback LogCallback;
    std::function<std::string()> PlayerDisplayNameGetter;
};

/// A timed competition of the player against simulated opponents, and its leaderboard. It has no clock, no
/// score and no storage of its own: a tournament runs exactly while the host says so. From LoadState on, it
/// brings all scores up to date once a second.
class TournamentSystem {
public:
    static constexpr int32_t NeedBotsAmount = 49;

    explicit TournamentSystem(TournamentSystemExternalDependencies dependencies);

    EventBus<> OnChangedPlayerScore;
    EventBus<> OnChangedAnyBotScore;

    void UpdateConfig(std::shared_ptr<const BotsSettingsInfo> settings,
                      std::shared_ptr<const BotNamesInfo> names);
    /// The record stays the host's, and is changed in place.
    void LoadState(std::shared_ptr<QL::TournamentState> state);
    void Reset() { _updater.Stop(); }

    /// With new bots, of the group that the player's last places call for.
    void StartTournament();
    void Refresh();
    /// Gives the player's place, remembers it and clears the score.
    int32_t FinishTournament();

    /// Best first; the player comes before bots with the same score.
    std::vector<LeaderboardViewInfo> GetLeaderboard();
    /// From 1.
    int32_t GetPlayerPlaceInLeaderboard() { return FindPlayerIndex(GetLeaderboard()) + 1; }

    // What the host says
    bool IsActive() const { return _host.IsActiveFunc(); }
    Runtime::DateTime CurrentTime() const { return _host.CurrentTimeGetter(); }
    Runtime::DateTime StartTime() const { return _host.StartTimeGetter(); }
    Runtime::DateTime EndTime() const { return _host.EndTimeGetter(); }
    int32_t FinishedPrestigeLevelsCount() const { return _host.FinishedPrestigeLevelsGetter(); }
    int32_t PlayerScore() const { return _host.PlayerScoreGetter(); }
    std::string PlayerDisplayName() const { return _host.PlayerDisplayNameGetter(); }
    const std::function<void(bool force)>& SaveStateAction() const { return _host.SaveStateAction; }
    const QL::LogCallback& LogCallback() const { return _host.LogCallback; }

    void SetTournamentState(std::shared_ptr<QL::TournamentState> state);
    /// Null, and logged, before one is loaded. What follows then reads as empty and ignores changes.
    QL::TournamentState* TournamentState() const;
    std::string CurrentGroup() const { return Read().CurrentGroup.value_or(""); }
    std::string PreviousGroup() const { return Read().PreviousGroup.value_or(""); }
    Runtime::DateTime LastPlayingTime() const { return Read().LastPlayingTime; }
    const std::vector<int32_t>& LastPlaces() const { return Read().LastPlaces; }
    bool AreBotsGenerated() const { return !Read().BotsState.Bots.empty(); }
    int32_t CurrentPlayerScore() const { return Read().CurrentPlayerScore; }
    void SetCurrentGroup(const std::string& group);
    void SetPreviousGroup(const std::string& group);
    void SetLastPlayingTime(Runtime::DateTime time);
    void SetCurrentPlayerScore(int32_t score);

    void CheatChangeGroup(const std::string& group) { GenerateBots(group); }
    void CheatRegenerateBots() { GenerateBots(CurrentGroup()); }

private:
    void GenerateBots(const std::string& forceGroup);
    void TryRefreshPlayerProgress();
    void TryRefreshBotsProgress();
    void TrySavePlayingTime(bool force);
    const QL::TournamentState& Read() const;

    const TournamentSystemExternalDependencies _host;
    BotsSystem _botsSystem;
    std::shared_ptr<QL::TournamentState> _tournamentState;
    IntervalAsyncUpdater _updater{[this] { Refresh(); }};
    bool _isPlayingTimeSaved = false;  // in this run
};

}  // namespace QL
