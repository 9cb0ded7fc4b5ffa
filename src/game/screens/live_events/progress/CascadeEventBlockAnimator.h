#pragma once

#include <functional>
#include <optional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "game/basics/ids/SoundId.h"

namespace Engine {
class CanvasGroup;
}

namespace Rerorod {

class SkeletonGraphicsWrapper;

/// Lets a block of an event's bar swing in four phases. With hiding it also fades out and in again, so that
/// its picture can be exchanged while nobody sees it.
class CascadeEventBlockAnimator : public Engine::Component {
public:
    static inline const SoundId LevelUp{"CascadeEvent_LevelUp", "Common"};

    // When each phase ends, in seconds from the start, and how large the block is then
    float animationPhase_1 = 0.1f;
    float animationPhase_2 = 0.2f;
    float animationPhase_3 = 0.4f;
    float animationPhase_4 = 0.5f;
    float scaleFactor_1 = 1.04f;
    float scaleFactor_2 = 0.98f;
    float scaleFactor_3 = 1.01f;
    Engine::Ease animationEase_1 = Engine::Ease::Linear;
    Engine::Ease animationEase_2 = Engine::Ease::Linear;
    Engine::Ease animationEase_3 = Engine::Ease::Linear;
    Engine::Ease animationEase_4 = Engine::Ease::Linear;
    bool AnimationWithTransparency = false;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    /// May be missing.
    Engine::Ref<SkeletonGraphicsWrapper> HidePhaseAnimation;

    /// The action runs when a block that fades is out of sight.
    void StartAnimation(bool withHide, std::function<void()> onIconShown = {});

private:
    bool CanFade() const { return AnimationWithTransparency && CanvasGroup; }
    void Rest();

    std::optional<Engine::Vector3> _defaultScale;
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
