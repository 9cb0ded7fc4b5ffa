#pragma once

#include <optional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/ui/SpriteRenderer.h"

namespace Rerorod {

/// Lets a sprite fade away and come back, for as long as it is enabled.
class BlinkingAnimation : public Engine::Component {
public:
    /// Seconds of each way.
    float Duration = 1;
    Engine::Ref<Engine::SpriteRenderer> TargetSprite;

    void OnEnable() override;
    void OnDisable() override { _blinkTween.Kill(); }

private:
    Engine::Tween _blinkTween;
    std::optional<float> _fullAlpha;
};

}  // namespace Rerorod
