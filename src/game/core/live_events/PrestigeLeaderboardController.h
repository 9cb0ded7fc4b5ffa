#pragma once

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/StateController.h"
#include "libs/tournament/LeaderboardEntityName.h"
#include "ql/core/EventBus.h"

namespace QL {
class IConfigsLoader;
class TournamentSystem;
}  // namespace QL

namespace Rerorod {

class CurrencyController;
class PlayerInfoController;
class ProgressController;
class TimeController;
struct PrestigeEventInfo;
struct PrestigeLeaderboardConfig;
struct PrestigeLeaderboardState;

struct CompleteEventInfo {
    std::string EventId;
    int32_t Place = 0;
};

/// The competitions that fill the prestige rounds: the player's trophies against those of bots. An event runs
/// until its time is over, and then waits for the player; finishing it takes the trophies away and makes room
/// for the next. One that a wrong clock has put far ahead waits for its date, at most until another may
/// start; meanwhile there seems to be none.
class PrestigeLeaderboardController : public StateController<PrestigeLeaderboardState> {
public:
    PrestigeLeaderboardController(GameState& owner, TimeController& time, ProgressController& progress,
                                  CurrencyController& currency, QL::IConfigsLoader& configsLoader,
                                  PlayerInfoController& playerInfo);
    ~PrestigeLeaderboardController() override;

    /// Fired with the event's id.
    QL::EventBus<std::string> OnEventStarted;
    /// Fired once for each event, also across restarts.
    QL::EventBus<CompleteEventInfo> OnEventTimeCompleted;
    QL::EventBus<CompleteEventInfo> OnEventFinished;
    QL::EventBus<>& OnChangedPlayerScore();
    QL::EventBus<>& OnChangedAnyBotScore();
    /// Fired with any of the five events above, for views that only draw themselves anew.
    QL::EventBus<> OnChanged;

    /// In a prestige round without an event, starts the first of the config whose time it is.
    void TryStartNewEvent();
    void CheckTime();
    void FinishEvent();

    bool IsActiveEvent() const;
    QL::TimeDelta GetRemainingTime() const;
    /// Never true before the game knows what time it is.
    bool IsEventTimeCompleted() const;
    bool IsActiveTournament() const;
    bool IsPrestigeRunning() const;
    bool IsEndGame() const;
    /// Null when there is none. Pointers into the config hold until it is refreshed.
    const PrestigeEventInfo* GetEventInfo(const std::string& id) const;
    bool IsEventInTime(const PrestigeEventInfo* eventInfo) const;

    // Opening the leaderboard unasked
    int32_t HoursSinceAutoOpen() const;
    bool NeedToOpenSoftUpdateLeaderboard() const;
    void SetLeaderboardAutoOpenTime();

    // The leaderboard; places count from 1
    std::vector<QL::LeaderboardViewInfo> GetLeaderboard() const;
    int32_t GetPlayerPlaceInLeaderboard() const;
    std::string CurrentGroup() const;
    bool AreBotsGenerated() const;
    /// Null when the place earns nothing.
    const std::vector<RewardItemInfo>* GetLeaderboardReward(int32_t playerPlace) const;
    /// Makes the reward of a place pending, once for each event. False when there is nothing to claim.
    bool ClaimLeaderboardReward(int32_t playerPlace, const std::string& source);

    void CheatChangeGroup(const std::string& group);
    void CheatRegenerateBots();

    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;
    void Update() override;
    /// An event keeps the dates of its calendar.
    void OnClockSetBack(Runtime::TimeSpan by) override;

private:
    const PrestigeEventInfo* FindNewEvent() const;
    bool IsFarAhead() const;
    std::string CurrentEventId() const;
    Runtime::DateTime CurrentTime() const;
    Runtime::DateTime GetEndEventTime() const;

    TimeController& _time;
    ProgressController& _progress;
    CurrencyController& _currency;
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<QL::TournamentSystem> _tournamentSystem;
    std::shared_ptr<const PrestigeLeaderboardConfig> _config;
    bool _isCalendarOutdated = false;
};

}  // namespace Rerorod
