#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class BaseAnimationWrapper;

/// A skeleton that appears, idles until it is sent away, and disappears.
class BasicInOutAnimationEffect : public Engine::Component {
public:
    Engine::Ref<BaseAnimationWrapper> Animation;
    std::string AnimationAppearName;
    std::string AnimationIdleName;
    std::string AnimationDisappearName;

    void Init() { ResetAnimation(); }
    /// Hidden, at the first moment of its appearance.
    void ResetAnimation();
    /// Goes on to idle by itself.
    void PlayAppearAnimation();
    void PlayIdleAnimation();
    /// The object stays active afterwards.
    void PlayDisappearAnimation();
};

/// For skeletons in the world.
class SkeletonAnimationInOutEffect : public BasicInOutAnimationEffect {};
/// For skeletons among the widgets of a canvas.
class SkeletonGraphicsInOutEffect : public BasicInOutAnimationEffect {};

}  // namespace Rerorod
