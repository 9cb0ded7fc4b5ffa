#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Rerorod {

/// Lets a thing hop and squash a little, so that the player notices it.
class ItemPunchEffect : public Engine::Component {
public:
    float Duration = 0.6f;  // seconds
    Engine::Ref<Engine::SceneObject> TargetPivot;
    /// Hop together with this one. They must not name it in turn.
    std::vector<Engine::Ref<ItemPunchEffect>> OtherEffects;

    void Play();

    void OnStart() override { Setup(); }
    void OnDestroy() override;

private:
    void Setup();

    bool _isSetup = false;
    float _defaultYPosition = 0;
    float _defaultYScale = 1;
    Engine::Sequence _seq;
};

}  // namespace Rerorod
