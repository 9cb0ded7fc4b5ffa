#pragma once

#include "engine/motion/Tween.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

/// How the flame and the words of a combo answer a step: out, back a little too far, and to rest.
struct ComboBounce {
    float BoundInFirst = 1.2f;
    float BoundOutFirst = 0.95f;
    float BoundInSecond = 1;
    // Seconds
    float BoundInFirstDuration = 0.16f;
    float BoundOutFirstDuration = 0.16f;
    float BoundInSecondDuration = 0.16f;

    void AppendTo(const Engine::Sequence& sequence, Engine::SceneObject& object) const;
};

}  // namespace Rerorod
