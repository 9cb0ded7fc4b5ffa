#pragma once

#include <array>
#include <optional>

#include "engine/assets/Asset.h"
#include "engine/tasks/Task.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/StateController.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"
#include "libs/tournament/LeaderboardEntityName.h"

namespace Engine {
class Sprite;
}

namespace QL {
class CascadeEventSystem;
class IConfigsLoader;
class ResourcePack;
class TournamentSystem;
}  // namespace QL

namespace Rerorod {

class CascadeEventRewardsFlow;
class OrvantaContext;
class PlayerInfoController;
class ProgressController;
class TimeController;
struct RewardPackInfo;
struct RewardTitleInfo;
struct TournamentConfig;
struct TournamentControllerState;

struct TournamentEventCdnResourcesNames {
    static constexpr const char* EventMetaIcon = "meta_icon";
    static constexpr const char* EventWindowCompleteBackground = "window_complete_background";
    static constexpr const char* EventWindowActiveBackground = "window_active_background";
    static constexpr const char* EventWindowHeader = "window_header";
    static constexpr const char* EventWindowIcon = "window_icon";
    static constexpr std::array AllResourcesNames{EventMetaIcon, EventWindowCompleteBackground,
                                                  EventWindowActiveBackground, EventWindowHeader,
                                                  EventWindowIcon};
};

/// The tournament: an event with stages and their rewards, whose items are also the player's score on a
/// leaderboard of bots. A first stage without a reward is the way in: until it is done, the tournament shows
/// as locked. When the time is over the event stays, so that the player sees the result, until FinishEvent.
class TournamentController : public StateController<TournamentControllerState> {
public:
    TournamentController(GameState& owner, OrvantaContext& context, TimeController& time,
                         ProgressController& progress, PlayerInfoController& playerInfo);
    ~TournamentController() override;

    /// Fired once for each event, also across restarts.
    QL::EventBus<> OnEventTimeCompleted;
    QL::EventBus<>& OnChangedPlayerScore();
    QL::EventBus<>& OnChangedAnyBotScore();

    std::shared_ptr<QL::CascadeEventActiveEventManager> ActiveEventManager() const;
    /// There is an event, be it running, completed or over.
    bool IsEventActive() const;
    bool IsEventTimeCompleted() const;
    /// There is an event, and its time is not over.
    bool IsEventRunning() const { return IsEventActive() && !IsEventTimeCompleted(); }
    bool IsActiveTournament() const;
    bool IsStageForStartTournament(int32_t stageIndex) const;
    QL::CascadeEventProgress EventProgress() const;
    QL::TimeDelta GetLeftEventTime(const std::string& eventName) const;
    /// The event's window was shown since the event started.
    bool WindowWasShown() const;
    void SetWindowWasShown(bool wasShown);

    // Items on their way to the event
    void AddPendingEventItems(int32_t amount);
    int32_t PendingItemsCount() const;
    /// Nothing when none wait.
    std::optional<RewardItemInfo> CreateRewardItemInfo() const;
    /// There are stages left to fill.
    bool CanTakeItems() const;
    /// What the event cannot take still counts for the score.
    void ProcessPendingEventItems();

    // Rewards of stages. Pointers hold until the configs are refreshed; null stands for none.
    bool NeedToGiveRewardsOnProgressAdvance(int32_t count) const;
    bool TryAddRewardsAsPending(QL::CascadeEventProgress from, QL::CascadeEventProgress to);
    const RewardPackInfo* GetRewardPackForEvent(const std::string& rewardId) const;
    const std::vector<RewardItemInfo>* GetReward(const std::string& rewardId) const;
    RewardTitleInfo GetRewardTitleInfo(const std::string& eventTitleFormat) const;

    // The leaderboard; places count from 1
    int32_t GetPlayerScore() const;
    /// The score as of the last refresh.
    int32_t CurrentPlayerScore() const;
    std::vector<QL::LeaderboardViewInfo> GetLeaderboard() const;
    int32_t GetPlayerPlaceInLeaderboard() const;
    const std::vector<RewardItemInfo>* GetLeaderboardReward(int32_t place) const;
    /// Makes the reward of a place pending, once for each event. False when there is nothing to claim.
    bool ClaimLeaderboardReward(int32_t place, const std::string& source);
    bool IsLeaderboardRewardClaimed() const;
    /// Lets the event go, now that the player has seen the result.
    void FinishEvent();

    /// Null while the pictures are not there.
    std::shared_ptr<const QL::ResourcePack> GetResourcePack(const std::string& eventId) const;
    /// A picture of the present event; empty without one, or while its pictures are not there.
    Engine::Asset<Engine::Sprite> GetEventSprite(const std::string& name) const;
    Engine::Task<> ProcessAllWaitingDownloads(Engine::CancellationToken token);

    void CheatResetProgress();
    void CheatRegenerateBots();

    void Init() override;
    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;
    void Update() override { CheckTime(); }
    /// An event keeps the dates of its calendar.
    void OnClockSetBack(Runtime::TimeSpan) override {}

private:
    /// The player has not found the way in yet.
    bool IsLocked() const;
    void FollowCalendar();
    bool AllowResetState(QL::CascadeEventFinishReason reason) const;
    void OnEventStarted();
    void OnEventConcluded(QL::CascadeEventFinishReason reason);
    void PayWithoutEntry();
    void BeginAnew(Runtime::DateTime startTime);
    void CheckTime();
    void UpdateStateAndSave();

    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<QL::TournamentSystem> _tournamentSystem;
    std::shared_ptr<QL::CascadeEventSystem> _eventSystem;
    std::shared_ptr<CascadeEventRewardsFlow> _rewardsFlow;
    std::shared_ptr<const TournamentConfig> _config;
};

}  // namespace Rerorod
