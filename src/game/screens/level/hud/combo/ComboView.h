#pragma once

#include <string>

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/core/windows/BaseUI.h"
#include "game/screens/level/hud/combo/ComboBounce.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class ComboBlock;
struct ComboStepChanged;
struct LevelFinished;
struct OnPauseChanged;
class SkeletonGraphicsWrapper;

/// Whoever lets coins or an event's items fly from a point of the world to their counter.
class IComboRewardFlight {
public:
    virtual ~IComboRewardFlight() = default;
    virtual void Init() {}
    virtual void Fly(Engine::Vector3 startPosition, int32_t amount) = 0;
};

/// The flame of a kitchen's combo. It flares up with each step and burns down until the next; when the combo
/// or the level ends it collapses, and what the combo has earned flies to the counters.
class ComboView : public BaseUI {
public:
    Engine::Ref<ComboBlock> ComboBlockView;
    Engine::Ref<SkeletonGraphicsWrapper> FlameAnimation;
    /// Its width is the flame's.
    Engine::Ref<Engine::SceneObject> FlameContainer;
    Engine::Ref<SkeletonGraphicsWrapper> ComboSplashEffect;
    Engine::Ref<SkeletonGraphicsWrapper> MegaComboSplashEffect;
    Engine::Ref<SkeletonGraphicsWrapper> ComboDisappearanceGlow;
    Engine::Ref<SkeletonGraphicsWrapper> ComboDisappearanceSparks;

    /// Holds the animator of the event's items; the rewards start there.
    Engine::Ref<Engine::SceneObject> EventItemsAnimator;
    /// The kitchen supplies it; without it no coins fly.
    Engine::Ref<IComboRewardFlight> FlyingItemsManager;

    // Scales, and the seconds in which they are reached
    float ComboBlockDisappearanceScaleIn = 1.2f;
    float ComboBlockDisappearanceScaleInDuration = 0.16f;
    float ComboBlockDisappearanceScaleOutDuration = 0.16f;
    float FlameRegularComboScale = 1.2f;
    float FlameMegaComboScale = 1.6f;
    float FlameAppearanceScaleIn = 1.2f;
    float FlameAppearanceDuration = 0.33f;
    ComboBounce FlameBounce;

    std::string FlameInAnimationName = "in";
    std::string SplashAnimationName = "work";
    /// The festive look of a level that is played with all boosters.
    bool IsKestrimMode = false;
    std::string NormalFlameDecreaseAnimationName = "decrease";
    std::string KestrimFlameDecreaseAnimationName = "decrease";
    std::string NormalFlameSkinName = "normal";
    std::string KestrimFlameSkinName = "kestrim";
    Engine::Color NormalSplashColor;
    Engine::Color KestrimSplashColor;

    /// How fast an animation of that length plays, to last about as long as the cooldown.
    static float GetTimeScale(float cooldown, float duration);

    void Init() override;

private:
    void InitFlame();
    void OnComboChanged(const ComboStepChanged& event);
    void OnItemsEarned(const ComboStepChanged& event);
    void OnLevelFinished(const LevelFinished& event);
    void OnGamePause(const OnPauseChanged& event);
    void ToggleFlameState(bool show);
    void RunFlameBehaviour();
    void ShowRewards();
    const std::string& BurnDownName() const;

    Engine::Sequence _flameBehaviour;
    Engine::Sequence _flameScale;
    float _burnDownDuration = 0;
    bool _isAnimationActive = false;
    bool _areRewardsPending = false;
    int32_t _money = 0;
    int32_t _eventItems = 0;
};

}  // namespace Rerorod
