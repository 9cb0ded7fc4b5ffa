#pragma once

#include <vector>

#include "engine/math/Rect.h"
#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/SceneEnums.h"
#include "runtime/Delegate.h"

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
/// what the tutorial speaks of. It drives the overlay on its object. A hole stays where it was cut, until the
/// screen changes its shape: from then on it follows its target.
class HoleScreenView : public Engine::Component {
public:
    /// In the order in which they are cut.
    std::vector<HoleScreenState> HoleScreens;
    /// Hears by how much the hole of that index has followed its target.
    Runtime::Delegate<void(size_t index, Engine::Vector2 way)> OnHoleMoved;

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
    void OnLateFrame() override;
    void OnDisable() override;

private:
    struct Target {
        Engine::Ref<Engine::SceneObject> Object;
        size_t Hole = 0;
        /// In units of the canvas, when its hole was last placed.
        Engine::Vector2 Place;
    };

    Engine::Vector2 PlaceOf(const Engine::SceneObject& target) const;
    void Cut();
    Engine::Ref<Engine::HoleOverlay> Overlay() const;
    Engine::Canvas& Canvas() const;
    /// The overlay's within its canvas, so that holes are alike on all screens.
    float CanvasScale() const;

    std::vector<Target> _targets;
    Engine::Vector2 _screenSize;
    Engine::Rect _safeScreen;
    bool _follows = false;
};

}  // namespace Rerorod
