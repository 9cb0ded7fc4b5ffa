#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/SceneEnums.h"

namespace Engine {
class Canvas;
class HoleOverlay;
}  // namespace Engine

namespace Rerorod {

struct HoleScreenState {
    /// Where its horizontal position is counted from: the middle of the canvas, or where the safe part of the
    /// screen begins or ends.
    HoleAnchor Anchor = HoleAnchor::Center;
    /// 1 is 8.5 % of the screen's height. A height of 0 gives a hole as high as it is wide.
    Engine::Vector2 Scale;
    /// In units of the canvas.
    Engine::Vector2 AnchoredPosition;
};

/// Darkens the screen for a tutorial, but for up to four holes, through which the player sees and touches
/// what the tutorial speaks of. It drives the overlay on its object.
class HoleScreenView : public Engine::Component {
public:
    /// In the order in which they are cut.
    std::vector<HoleScreenState> HoleScreens;

    /// A hole over the target, moved by the offset. `ignoreCanvasScale` is for sizes and
    /// offsets that stay as they are when the overlay itself is scaled. Without a target there is none.
    HoleScreenState SetupHole(const Engine::Ref<Engine::SceneObject>& target, Engine::Vector2 holeScale,
                              Engine::Vector2 offset, bool ignoreCanvasScale);
    void ClearHoles();
    /// Without its background the overlay still catches taps.
    void SetupBackground(bool isVisible);
    /// After changes of the list.
    void ForceUpdate();

    void OnEnable() override { ForceUpdate(); }
    void OnDisable() override;

private:
    Engine::Ref<Engine::HoleOverlay> Overlay() const;
    Engine::Canvas& Canvas() const;
    /// The overlay's within its canvas, so that holes are alike on all screens.
    float CanvasScale() const;
};

}  // namespace Rerorod
