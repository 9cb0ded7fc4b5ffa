#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "ql/core/EventBus.h"

namespace Engine {
class ParticleSystem;
}  // namespace Engine

namespace Rerorod {

class SkeletonAnimationWrapper;

/// Plays on a place whose food is thrown away, and tells it when the food is to vanish. A player who presses
/// anywhere does not have to wait for that.
class TrashFoodEffect : public Engine::Component {
public:
    Engine::Ref<Engine::ParticleSystem> RandomBubbles;
    Engine::Ref<SkeletonAnimationWrapper> BaseEffect;

    QL::EventBus<> NeedToTrashMoment;

    void Init();
    void Play();
    void OnTimeUp();

    void OnFrame() override;

private:
    Engine::Task<> WaitForMoment(float seconds, Engine::CancellationToken token);
    void OnAnimationStarted() { _isPlaying = true; }
    void OnAnimationCompleted() { _isPlaying = false; }

    Engine::CancellationSource _delay;
    bool _isPlaying = false;
};

}  // namespace Rerorod
