#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Engine {
class CanvasGroup;
class ParticleSystem;
}  // namespace Engine

namespace Rerorod {

class WinWindowPhraseBlock;
class WinWindowSkillCheckBlock;
class WinWindowTitleWaveAnimation;
class WinWindowTotalBlock;

/// Stages the win window: first the title in a shower of confetti, then the phrase, then the rewards one by
/// one, and last the buttons, with the wheel when there is one.
class WinWindowEffects : public Engine::Component {
public:
    Engine::Ref<Engine::ParticleSystem> Confetti;
    Engine::Ref<Engine::ParticleSystem> LetterParticle;
    Engine::Ref<WinWindowTitleWaveAnimation> titleWaveAnimation;
    Engine::Ref<Engine::CanvasGroup> TitleCanvasGroup;
    Engine::Ref<Rerorod::WinWindowPhraseBlock> WinWindowPhraseBlock;
    Engine::Ref<WinWindowTotalBlock> TotalRewardBlock;
    Engine::Ref<WinWindowSkillCheckBlock> SkillCheckBlock;
    Engine::Ref<Engine::CanvasGroup> ButtonsCanvasGroup;
    /// Inactive until the buttons appear.
    std::vector<Engine::Ref<Engine::SceneObject>> WindowObjects;

    /// Nothing is to be seen yet.
    void Init();
    void PlayEffectOnOpen();
    void PlayAfterSkillCheckAdAnim(float multiplier);
    void Deinit();

    Engine::Sequence GetTitleAnimation();
    Engine::Sequence GetButtonsAnimation();
    void ToggleWindowsObjectsActiveState(bool state);

private:
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
