#pragma once

#include <functional>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Rerorod {

class VisitorViewPoolItem;

/// Carries a visitor along the counter, bobbing with each step.
class BaseVisitorMover : public Engine::Component {
public:
    void Init(int32_t stepCount, float moveYDistance, float distance, Engine::Ease walkEase);

    virtual void Play(Engine::Vector3 startLocalPosition, VisitorViewPoolItem& visitor, bool isLeft,
                      float duration, std::function<void()> completeAction) = 0;
    bool IsPlaying() const { return WalkSequence.IsPlaying(); }
    /// Under way, be it paused.
    bool IsBusy() const { return WalkSequence.IsActive(); }

    void SetupTimeScale(float timeScale);
    void Pause();
    void Resume();
    /// Where it is, without a word.
    void Stop();

protected:
    /// With both sequences new.
    void PickUp(VisitorViewPoolItem& visitor, Engine::Vector3 start);
    /// Each goes to the first height, and then to the second.
    void AppendSteps(VisitorViewPoolItem& visitor, float firstY, float secondY, float duration);

    int32_t StepCount = 0;
    float MoveYDistance = 0;
    float Distance = 0;
    Engine::Ease WalkEase;
    Engine::Sequence WalkSequence;
    Engine::Sequence StepSequence;
};

}  // namespace Rerorod
