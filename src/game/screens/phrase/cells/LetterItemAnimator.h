#pragma once

#include <functional>

#include "engine/math/Color.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class SeparatorView;

struct IAnimationTracker {
    virtual ~IAnimationTracker() = default;
    virtual bool IsPlayingAnimation() const = 0;
};

/// The motions of a cell. It plays one at a time: a new one brings the last to its end at once.
class LetterItemAnimator : public Engine::Component, public IAnimationTracker {
public:
    // Times are seconds, angles degrees
    float CelebrationScaleFactor = 1.3f;
    float CelebrationDuration = 0.2f;
    float PostCelebrationScaleFactor = 0.55f;
    float PostCelebrationDuration = 0.8f;
    float FoundAndNumberedLetterStepDuration = 0.25f;
    float FoundLetterScaleFactor = 1.3f;
    float FoundLetterStepDuration = 0.5f;
    float ErrorLetterRotationAngle = 20;
    float ErrorLetterRotationDuration = 0.075f;
    float ErrorLetterScaleDuration = 0.15f;
    float ErrorLetterScaleFactor = 1.2f;
    Engine::Color ColorDefault;
    Engine::Color ColorFoundAndCelebration;
    Engine::Color ColorError;

    void Init(Engine::Ref<Engine::Text> letterText, Engine::Ref<Engine::SceneObject> letterScaleRoot,
              Engine::Ref<SeparatorView> separator, Engine::Ref<Engine::Text> numberText);
    void DeInit();

    /// Shakes what the cell shows. `onEnd` is not called when another motion cuts in.
    void PlayErrorAnimation(std::function<void()> onEnd);
    void PlayFoundAndNumberedAnimation();
    void PlayFoundAnimation();
    void PlayCelebrationAnimation();
    void PlayPostCelebrationAnimation();
    bool IsPlayingAnimation() const override { return _animSequence.IsActive(); }

private:
    /// An empty sequence, and the letter in that colour.
    const Engine::Sequence& Begin(Engine::Color color);

    Engine::Ref<Engine::Text> _letterText;
    Engine::Ref<Engine::SceneObject> _letterScaleRoot;
    Engine::Ref<SeparatorView> _separator;
    Engine::Ref<Engine::Text> _numberText;
    Engine::Sequence _animSequence;
};

}  // namespace Rerorod
