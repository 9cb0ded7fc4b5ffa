#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class SkeletonGraphicsWrapper;

/// A skeleton that plays once, where a reward appears or lands.
class BaseRewardEffect : public Engine::Component {
public:
    /// When empty, the first one below.
    Engine::Ref<SkeletonGraphicsWrapper> Animation;
    std::string AnimationName;

    virtual void Play();
    void Hide();
    virtual void OnCompleteAnimation() { Hide(); }

    void Validate() override;
    void OnCreate() override { Hide(); }
};

}  // namespace Rerorod
