#pragma once

#include "engine/objects/Component.h"

namespace Engine {

/// Fades everything on its object and below it, and switches its input off. Groups inside groups add up.
class CanvasGroup : public Component {
public:
    /// What all groups on the object and above it come to.
    struct State {
        float Alpha = 1;
        bool Interactable = true;
        bool BlocksInput = true;
    };
    static State Of(const SceneObject& object);

    float Alpha = 1;
    /// Whether buttons and other widgets react.
    bool Interactable = true;
    /// Whether graphics catch taps; without it taps go to what lies behind.
    bool BlocksInput = true;
    /// Counts alone, whatever the groups above it say.
    bool IgnoresParents = false;

    State Inside(const State& parents) const;
};

}  // namespace Engine
