#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class CanvasGroup;
}  // namespace Engine

namespace Rerorod {

class SkeletonGraphicsInOutEffect;

/// The festive header of a level that is played with all boosters: two skeletons, and between them the words,
/// which come last and go first.
class KestrimHeaderAnimation : public Engine::Component {
public:
    /// Seconds until the words come.
    float HeaderAnimationTime = 1;
    Engine::Ref<SkeletonGraphicsInOutEffect> BackAnimationBlock;
    Engine::Ref<SkeletonGraphicsInOutEffect> FrontAnimationBlock;
    Engine::Ref<Engine::CanvasGroup> HeaderRootCanvasGroup;

    void Init() { Deinit(); }
    // Nothing happens when the header is there already, or gone.
    void PlayAppearAnimation();
    void PlayDisappearAnimation();
    void Deinit();

private:
    Engine::Sequence _sequence;
    bool _isActive = false;
};

}  // namespace Rerorod
