/*
 * Declares the window's parts, the ids of its texts and the steps between Init and DeInit, which
 * belong together: the first subscribes to events and starts timed steps, the second undoes both.
 * The views are only declared by name here, so a source that uses one has to include its header.
 */
#pragma once

#include "engine/tasks/Task.h"
#include "game/core/windows/BaseWindow.h"
#include "libs/cascade_event/CascadeEventProgress.h"

namespace Rerorod {

class ButtonWrapper;
class CascadeEventProgressView;
class CascadeEventRewardTemplate;
class CascadeEventTimer;
class LeaderboardView;
class LocaleText;
class LocaleTextDynamic;
class PlainBubble;
class TournamentHintView;
class TournamentLockedAnimation;
class TournamentResourceView;

/// The tournament's screen, in one of three looks: locked until the first stage is done; running, with the
/// bar of gifts and the leaderboard; and over, when closing it claims the reward of the player's place.
class TournamentWindow : public BaseWindow {
public:
    // The active event's view id goes into the gap: an id "a" gives
    // "Windows.TournamentWindow.Titles.a". The reward window's title is made from it too.
    static constexpr const char* EventTitleFormat = "Windows.TournamentWindow.Titles.{0}";
    static constexpr const char* RewardSourceName = "tournament";
    static constexpr const char* EventCompleteId = "Windows.TournamentWindow.EventCompleteText";
    static constexpr const char* GiftsCounterId = "Windows.TournamentWindow.GiftsCounter";
    static constexpr const char* InvitationId = "Windows.TournamentWindow.Locked.Title";
    // For a player who never entered
    static constexpr const char* EventMissedId = "Windows.TournamentWindow.EventMissedText";
    // Takes the place of InvitationId when the time is up.
    static constexpr const char* NextInvitationId = "Windows.TournamentWindow.Locked.NextTitle";

    Engine::Ref<TournamentResourceView> BackView;
    Engine::Ref<LocaleTextDynamic> EventHeaderText;
    Engine::Ref<LocaleTextDynamic> EventCompleteText;
    Engine::Ref<LocaleTextDynamic> GiftsCounter;
    // The member has the same name as its class, so the type needs its namespace to be told apart.
    Engine::Ref<Rerorod::LeaderboardView> LeaderboardView;
    Engine::Ref<ButtonWrapper> GetRewardsButton;
    Engine::Ref<ButtonWrapper> CloseButton;
    Engine::Ref<ButtonWrapper> GrandRewardButton;
    Engine::Ref<ButtonWrapper> HintButton;
    Engine::Ref<CascadeEventProgressView> EventProgressView;
    Engine::Ref<CascadeEventTimer> EventTimer;
    Engine::Ref<PlainBubble> GrandRewardBubble;
    Engine::Ref<CascadeEventRewardTemplate> GrandRewardBlock;
    Engine::Ref<TournamentHintView> HintView;
    // UpdateView switches its object directly, without the fades of Show and Hide.
    Engine::Ref<TournamentHintView> LockedHintView;
    Engine::Ref<LocaleText> LockedHintTitle;
    Engine::Ref<TournamentLockedAnimation> LockedAnimation;
    Engine::Ref<Engine::SceneObject> LockedBackBar;
    Engine::Ref<Engine::SceneObject> DefaultBackBar;
    // Counted from the moment the window is visible, for both the bar and the grand reward's
    // bubble.
    float DelayBeforeShowProgressBar = 0.2f;  // seconds

    void Init();
    void DeInit() override;

private:
    void InitProgressBar();
    void InitGrandReward();
    // Both arguments come by value because the coroutine goes on after its caller has returned.
    Engine::Task<> FillProgressBar(QL::CascadeEventProgress start, Engine::CancellationToken token);
    Engine::Task<> ShowGrandReward(float seconds, Engine::CancellationToken token);

    void UpdateView();
    void UpdateGiftsCounter();
    // The number is not needed, as UpdateView reads the progress itself; leaving the starting
    // stage is what lifts the locked look.
    void OnStageChanged(int32_t) { UpdateView(); }
    void OnEventConcluded(QL::CascadeEventFinishReason);
    void Close() { Controller()->Hide(); }
    void CompleteEvent();

    // Shared by the coroutines that wait, so a single cancel stops them all.
    Engine::CancellationSource _timedSteps;
};

}  // namespace Rerorod
