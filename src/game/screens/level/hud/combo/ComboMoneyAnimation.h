#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/ids/SoundId.h"

namespace Engine {
class CanvasGroup;
class Image;
}  // namespace Engine

namespace Rerorod {

class AnimatedCounter;
struct ComboStepChanged;

/// A small counter of what a combo has earned so far.
class KitchenCounterIndicator : public Engine::Component {
public:
    /// Only at this step it fades in; later it is simply there.
    static constexpr int32_t VisibleFromStep = 2;

    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    Engine::Ref<Rerorod::AnimatedCounter> AnimatedCounter;
    Engine::Ref<Engine::Image> IndicatorImage;
    // Seconds
    float IndicatorAppearanceDuration = 0.33f;
    float IndicatorAppearanceDelay = 0.06f;
    bool PlaySound = true;
    SoundId IndicatorSound{"Combo_Coins", "Common"};

    /// One for items shows the running tournament's picture.
    virtual void Init(bool isItemsIndicator);
    /// Counts the last step's share up to the total.
    void SetupValue(int32_t total, int32_t stepAmount);
    void PlayAnimation(int32_t step);
    void PlayIndicatorSound() const;
    void Hide();
    bool IsPlaying() const { return _isPlaying; }
    bool IsActive() const;

private:
    Engine::Sequence _sequence;
    bool _isPlaying = false;
};

/// Shows such a counter from a combo's second step to its end: of its coins, or of the tournament's items.
class ComboMoneyAnimation : public Engine::Component {
public:
    Engine::Ref<KitchenCounterIndicator> CounterIndicatorFab;
    bool IsItemsIndicator = false;

    void Play(int32_t step, int32_t totalMoney, int32_t totalScore, int32_t stepMoney, int32_t stepScore);
    void OnEnable() override;

private:
    void OnComboStep(const ComboStepChanged& event);

    Engine::Ref<KitchenCounterIndicator> _indicator;
};

}  // namespace Rerorod
