#pragma once

#include <cstdint>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/rewards/views/BaseRewardEffect.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// Gives a counter a push when a reward lands in it.
class UiRewardCollectEffect : public BaseRewardEffect {
public:
    /// What is pushed; when empty, its own object.
    Engine::Ref<Engine::SceneObject> UiRoot;
    float PunchDuration = 0.1f;
    bool PlayPunchPosition = true;
    Engine::Vector3 PunchDirection{0, 3, 0};
    int32_t PunchVibrato = 1;
    bool PlayPunchScale = false;
    float ScalePunchOffset = 0.1f;
    int32_t ScalePunchVibrato = 5;

    void Play() override;
    /// Cuts the next animation short after so many seconds; a negative time lets it play.
    void SetupDuration(float duration) { _duration = duration; }
    void OnCompleteAnimation() override;

    void Validate() override;
    void OnFrame() override;

private:
    Engine::Sequence _sequence;
    float _duration = -1;
    bool _isPlaying = false;
};

}  // namespace Rerorod
