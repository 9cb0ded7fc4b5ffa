#pragma once

#include "engine/motion/Curve.h"
#include "engine/objects/Component.h"
#include "engine/ui/Remembered.h"

namespace Engine {
class Text;
class TextLayout;
}  // namespace Engine

namespace Rerorod {

/// Bends the text on its object along a curve, as on ribbons. Each letter rises to the curve's height above
/// its own place, and leans with the slope there.
class CurvedTextView : public Engine::Component {
public:
    /// From -1 to 1; flat at both ends and in the middle, where it is highest.
    Engine::Curve VertexCurve{{{-1, 0}, {0, 1}, {1, 0}}};
    // Units that stand for 1 on the curve.
    float xScale = 200;
    float yScale = 70;

    /// Lays the text out anew, bent: for effects that go on from there.
    Engine::TextLayout& Bend(Engine::Text& text) const;

    void OnLateFrame() override;

private:
    Engine::Remembered<std::vector<Engine::Curve::Key>, float, float> _bentWith;
};

}  // namespace Rerorod
