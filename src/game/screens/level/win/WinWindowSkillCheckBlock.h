#pragma once

#include "engine/ui/CanvasGroup.h"
#include "game/core/ads/AdPlacementType.h"
#include "game/screens/level/win/WinWindowStretchAndReturnEffect.h"

namespace Rerorod {

class BasicInOutAnimationEffect;
class ButtonWrapper;
class WinWindowRadialSkillCheck;

/// Offers to multiply a level's coins. The player stops a turning wheel, and after a video the sector under
/// the pointer counts. There is one try for each opening of the win window.
class WinWindowSkillCheckBlock : public Engine::Component {
public:
    static constexpr AdPlacementType AdPlacement = AdPlacementType::MultiplicationRewards;
    /// The multiplier when no video was watched.
    static constexpr float NoBonus = -1;

    Engine::Ref<Engine::SceneObject> ContentRectTransform;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    Engine::Ref<WinWindowRadialSkillCheck> SkillCheck;
    Engine::Ref<ButtonWrapper> GetRewardButton;
    Engine::Ref<BasicInOutAnimationEffect> ButtonHighlight;
    WinWindowStretchAndReturnEffect StretchAndReturnEffect;

    /// Whether the ad rules allow the offer.
    bool TryInitSkillCheck(int32_t coins, int32_t level, std::function<void()> onSkillCheckStarted,
                           std::function<void(float multiplier)> onSkillCheckFinished);
    /// Whether there is a wheel for those coins at that level.
    bool NeedToShowSkillCheckBlock() const;
    Engine::Sequence GetMainAnimationSequence();
    void Deinit();

private:
    void EnableInteraction();
    void DisableInteraction();
    void ResetAnimations();
    void OnButtonClick();
    void ShowAd();
    void OnAdWatched(bool watched);

    int32_t _coinsCount = 0;
    int32_t _level = 0;
    bool _hasAd = false;
    std::function<void()> _onSkillCheckStarted;
    std::function<void(float)> _onAdWatchedAction;
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
