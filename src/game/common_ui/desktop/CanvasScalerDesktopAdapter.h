#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/desktop/BaseDesktopAdapter.h"

namespace Engine {
class Canvas;
}  // namespace Engine

namespace Rerorod {

/// Scales a canvas: a phone keeps its width, a desktop its height, and a tablet what lies between.
class CanvasScalerDesktopAdapter : public BaseDesktopAdapter {
public:
    Engine::Ref<Engine::Canvas> Scaler;
    Engine::Vector2 DesktopReferenceResolution{3840, 2160};
    /// 0 keeps the width, 1 the height.
    float TabletScale = 1;

    static float CurrentAspect();
    static float GameplayAreaHeight();
    void ApplyAdapter(bool isMobile) override;
};

}  // namespace Rerorod
