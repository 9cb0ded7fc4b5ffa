#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class AdBreakQueue;
class AdBreakV2RewardItemView;
class ButtonWrapper;
struct OnPauseChanged;

/// An ad in the middle of a level, announced by an overlay. After so much play, from the start or from its
/// last ad, it asks for its turn at each word or letter that the player tries.
class BaseAdBreakOverlay : public BaseLevelComponent {
public:
    Engine::Ref<Rerorod::AdBreakQueue> AdBreakQueue;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    float FadeDuration = 0.3f;

    void Init(LevelStarter&) override;
    virtual int32_t Priority() const = 0;
    virtual bool TryShow();
    /// On the screen, or behind its ad.
    bool IsActive() const { return _isActive; }

    void OnFrame() override;

protected:
    virtual AdPlacementType Placement() const = 0;
    virtual void OnWatched() {}
    void ShowAd();

    Engine::Sequence _sequence;

private:
    template <class Event>
    void OnMove(const Event&);
    void OnPauseChange(const OnPauseChanged& event);
    void OnAdComplete(bool success);
    void Leave();

    bool _isPaused = false;
    bool _isActive = false;
    // Seconds
    float _delay = 0;
    float _timer = 0;
};

/// Waits a moment, and then shows an interstitial by itself.
class AdBreakV1Overlay : public BaseAdBreakOverlay {
public:
    float IdleDuration = 1;

    int32_t Priority() const override { return 1; }
    bool TryShow() override;

private:
    AdPlacementType Placement() const override { return AdPlacementType::InterstitialAdBreak; }
};

/// Offers a reward, drawn once for the level, and stays until the player claims it with a video.
class AdBreakV2Overlay : public BaseAdBreakOverlay {
public:
    Engine::Ref<AdBreakV2RewardItemView> RewardItemView;
    Engine::Ref<ButtonWrapper> RewardButton;

    void Init(LevelStarter& starter) override;
    int32_t Priority() const override { return 2; }
    /// Never without a reward.
    bool TryShow() override { return !_reward.empty() && BaseAdBreakOverlay::TryShow(); }

private:
    AdPlacementType Placement() const override { return AdPlacementType::RewardedAdBreak; }
    void OnClaimButtonClicked() { ShowAd(); }
    void OnWatched() override;

    std::vector<RewardItemInfo> _reward;
};

}  // namespace Rerorod
