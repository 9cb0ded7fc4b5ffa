#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/motion/TransformTweens.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}

namespace Rerorod {

class FlyingRewardTarget;

/// How its object flies to a counter: along which line, how fast, and how it grows on the way.
class FlyingRewardBehaviour : public Engine::Component {
public:
    using Path = std::vector<Engine::Vector3>;
    static constexpr int CurveSubdivisionsAmount = 10;

    float RewardMoveDuration = 0;
    Engine::Ease MovementEase = Engine::Ease::Linear;
    Engine::PathKind PathType = Engine::PathKind::CatmullRom;
    /// Bends the way by chance, by at most the Variation's share of its length.
    bool RandomizePath = false;
    float Variation = 0.05f;
    /// Otherwise: the share of the height that is done after a share of the width.
    Engine::Ease PathCurve = Engine::Ease::Linear;
    Engine::Ease ScaleEase = Engine::Ease::Linear;

    void ImportSettings(const FlyingRewardBehaviour& other);

    // Without a target the sequence is not active. A new flight ends the last one.
    Engine::Sequence GetFlyingAnimation(const Engine::Ref<FlyingRewardTarget>& target);
    Engine::Sequence GetFlyingAnimation(const Engine::Ref<Engine::SceneObject>& target);
    Engine::Sequence CreateFlyingSequence(Path path);
    /// From nothing to its natural size; the ease may make any other course of that.
    static Engine::Tween Grow(Engine::SceneObject& object, float seconds);

    Path ConstructPath(const FlyingRewardTarget& target) const;
    Path ConstructPath(Engine::Vector3 target) const;
    Path ConstructPath(Engine::Vector3 start, Engine::Vector3 target) const;
    Path ConstructPathFromTemplate(Engine::Vector3 start, Engine::Vector3 target) const;

private:
    Engine::Sequence _flyingSeq;
};

}  // namespace Rerorod
