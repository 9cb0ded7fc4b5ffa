/*
 * Describes the events a player causes on the way through levels, episodes, tutorials and tasks.
 * The level events take many inputs and are built in the source file, while the small ones are
 * complete here and just map parameters to keys.
 */
#pragma once

#include "game/core/analytics/AnalyticsHelper.h"
#include "runtime/DateTime.h"

/// Analytics events about levels and the way through them.
namespace Rerorod {

// A forward declaration is enough, since the type appears here only inside a vector taken by
// reference. Code that fills such a vector needs the full definition.
struct RewardItemInfo;
// The fixed underlying type is what lets these enums be passed by value without their constants
// being known; it must match the full definition.
enum class LevelFinishReason : int32_t;
enum class RandomBoosterUsage : int32_t;

// The defaults describe an ordinary level. The two numbers are read only when IsPrestige is true.
struct EventPrestigeInfo {
    bool IsPrestige = false;
    /// The level's index in its config.
    int32_t BalanceLevel = 0;
    /// Its number in the round.
    int32_t PrestigeLevel = 0;
};

struct LevelStartedEvent : QL::IAnalyticsEvent {
    LevelStartedEvent(const LevelId& levelId, const UsedBoosters& usedBoosters,
                      RandomBoosterUsage randomBoosterUsage, const EventPrestigeInfo& eventPrestigeInfo);
};

/// Its name tells how the level ended: "level_won", "level_losed", "level_quit".
struct LevelFinishedEvent : QL::IAnalyticsEvent {
    // The mistakes and revives stand side by side as int32_t, so take care with their order at the
    // call.
    LevelFinishedEvent(const LevelId& levelId, LevelFinishReason levelFinishReason,
                       const UsedBoosters& usedBoosters, RandomBoosterUsage randomBoosterUsage,
                       const EventPrestigeInfo& eventPrestigeInfo, int32_t mistakesCount,
                       int32_t revivesCount, Runtime::TimeSpan levelTime, int32_t ridoAttempts,
                       const std::vector<RewardItemInfo>& levelRewards);
};

struct EpisodeChangedEvent : QL::IAnalyticsEvent {
    EpisodeChangedEvent(const std::string& previousEpisode, const std::string& currentEpisode)
        : IAnalyticsEvent{"episode_changed",
                          {{"previous_episode", previousEpisode}, {"current_episode", currentEpisode}}} {}
};

// Joins the id and the step into one value: "intro" with step 2 becomes "intro_2".
struct TutorialWindowOpenedEvent : QL::IAnalyticsEvent {
    TutorialWindowOpenedEvent(const std::string& tutorialId, int32_t step)
        : IAnalyticsEvent{"tutorial_window_opened",
                          {{"tutor_id", Runtime::Format("{0}_{1}", tutorialId, step)}}} {}
};

struct ClickAccuracyGameGetButton : QL::IAnalyticsEvent {
    ClickAccuracyGameGetButton(float result, const std::string& contentType)
        : IAnalyticsEvent{"coins_mult_mini_game", {{"result", result}, {"content_type", contentType}}} {}
};

struct TaskCompleted : QL::IAnalyticsEvent {
    TaskCompleted(const std::string& taskName, int32_t price)
        : IAnalyticsEvent{"task_completed", {{"task_name", taskName}, {"stars_spent", price}}} {}
};

// The reason repeats the event's name; the chest's content is added by LogRewardToProps once the
// fixed properties are in place.
struct TaskRewardReceived : QL::IAnalyticsEvent {
    TaskRewardReceived(const AnalyticsHelper::Rewards& rewardItems, int32_t completedTasksCount,
                       const std::string& episodeName)
        : IAnalyticsEvent{"received_chest_task_progress",
                          {{"reason", "received_chest_task_progress"},
                           {"episode_name", episodeName},
                           {"completed_tasks_count", completedTasksCount}}} {
        AnalyticsHelper::LogRewardToProps(EventProperties, rewardItems);
    }
};

}  // namespace Rerorod
