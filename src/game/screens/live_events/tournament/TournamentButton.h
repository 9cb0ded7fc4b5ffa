#pragma once

#include "engine/tasks/Task.h"
#include "game/screens/rewards/flight/FlyingRewardTarget.h"
#include "libs/cascade_event/CascadeEventProgress.h"

namespace Engine {
class Text;
}

namespace Rerorod {

class ButtonWrapper;
class CascadeEventProgressView;
class CascadeEventTimer;
class SkeletonGraphicsWrapper;
class StartStarter;
class TournamentLockedAnimation;
struct CascadeEventProgressSpan;
struct InternetConnectionStatusChanged;
struct WindowShow;

/// The way to the tournament from the main screen, with the player's place and the time left. When items land
/// on it, it opens a bar, hands them to the event, and closes the bar when all has been shown. It never makes
/// way for windows.
class TournamentButton : public FlyingRewardTarget {
public:
    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<Engine::SceneObject> NotificationRoot;
    Engine::Ref<CascadeEventTimer> EventTimer;
    Engine::Ref<CascadeEventProgressView> EventProgressView;
    /// The text is on it or below.
    Engine::Ref<Engine::SceneObject> PlaceText;
    Engine::Vector2 MinProgressBarSize;
    Engine::Vector2 MaxProgressBarSize;
    Engine::Ref<SkeletonGraphicsWrapper> PhaseAnimation;
    Engine::Ref<TournamentLockedAnimation> LockedAnimation;
    Engine::Ref<Engine::SceneObject> NoInternetConnectionIcon;

    void Init() override;
    /// It follows the tournament no longer, until the next Init. One that is destroyed needs none.
    void DeInit();
    bool IsFlowRunning() const;

    void Show(bool) override {}
    void Hide(bool) override {}
    void OnFlyingItemAcquired() override;

private:
    void Bind();
    void UpdateView();
    void OnClick();
    void OnEventConcluded(QL::CascadeEventFinishReason reason);
    void OnStageChanged(int32_t) { UpdateView(); }
    void OnWindowShown(const WindowShow& shown);
    void OnInternetStatusChanged(const InternetConnectionStatusChanged& status);
    void OnAnimationFinished(const CascadeEventProgressSpan& span);

    void CheckArrivedItems();
    Engine::Task<> TakeItemsWhenScreenIsFree();
    void TakeItems();
    void ShowProgressBar();
    Engine::Task<> HideProgressBarAfterFlow();
    void HideProgressBar();

    Engine::SceneObject& Bar() const;
    Engine::SceneObject& SubRewards() const;
    Engine::Tween ScaleButton(float scale, double seconds, Engine::Ease ease = Engine::Ease::InOutSine) const;

    Engine::Ref<StartStarter> _starter;
    Engine::Sequence _itemAcquired;
    Engine::Sequence _barOpening;
    Engine::Sequence _barClosing;
    std::optional<Engine::Vector3> _subRewardsScale;
    int32_t _arrivedItems = 0;
};

}  // namespace Rerorod
