#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"

namespace Rerorod {

/// Lets its object bounce: a little larger, a little smaller, and back.
class ObjectScaleAnimation : public Engine::Component {
public:
    // Seconds from the start
    float Keyframe_1 = 0.1f;
    float Keyframe_2 = 0.2f;
    float Keyframe_3 = 0.3f;
    float ScaleFactor_1 = 1.04f;
    float ScaleFactor_2 = 0.98f;
    /// The object is seen only while it bounces.
    bool DisableAfterAnimation = false;
    bool AnimationEnded = false;

    void StartBounce();
    /// Shows the object in its natural size; a bounce goes on.
    void ResetSpriteHeart();

    void OnLateFrame() override;

private:
    float ScaleFactor() const;

    bool _animationStarted = false;
    float _time = 0;
    Engine::Vector3 _defaultObjectScale;
};

}  // namespace Rerorod
