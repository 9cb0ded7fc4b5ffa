#pragma once

#include <vector>

#include "engine/motion/Ease.h"
#include "game/kitchen/places/TapListener.h"

namespace Rerorod {

/// Shows a tap: its items give way, and swell back.
class InteractionScaler : public BaseLevelComponent {
public:
    std::vector<Engine::Ref<Engine::SceneObject>> ScalingItemsTransform;
    Engine::Ref<Rerorod::TapListener> TapListener;
    float ItemsInScale = 0.95f;
    float ItemsOutScale = 1;
    float RestoreScaleDuration = 0.2f;
    Engine::Ease ScaleEase = Engine::Ease::OutSine;

    void Init(LevelStarter&) override;

private:
    void OnTap(const Engine::PointerEvent&);
};

}  // namespace Rerorod
