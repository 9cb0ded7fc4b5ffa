#pragma once

#include <memory>
#include <optional>
#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/text/TextStyle.h"

namespace Engine {
class Text;
}

namespace Rerorod {

struct TextLayerFaceSettings {
    Engine::Color Color;
    /// Grows the letters, or shrinks them.
    float Dilate = 0;
    std::optional<Engine::ColorGradient> Gradient;
    /// Colours that several texts share. While the face has a gradient, they stand in for its own.
    std::shared_ptr<const Engine::ColorGradient> ColorGradientPreset = nullptr;
};

struct TextLayerOutlineSettings {
    Engine::Color Color;
    float Width = 0;
    float Softness = 0;
};

/// How one of the copies looks. Colours multiply the text's own.
struct TextLayerSettings {
    TextLayerFaceSettings Face;
    std::optional<TextLayerOutlineSettings> Outline;
    Engine::Vector2 Offset;
};

/// Draws the text on its object several times, one copy over the other, each with its own look: that is how
/// titles get a shadow, more than one outline and a shining face. The text itself takes up its room as
/// before, and is not seen. Text and layers may change at any time.
class MultilayerText : public Engine::Component {
public:
    /// Begins as a golden title with brown edges.
    MultilayerText();

    /// From back to front. Without any, the text is seen as it is.
    std::vector<TextLayerSettings> Layers;
    /// The copies, one for each layer.
    std::vector<Engine::Ref<Engine::Text>> Texts;

    void OnEnable() override { Show(); }
    void OnLateFrame() override { Show(); }
    void OnDisable() override;

private:
    void Show();
    void SetCount(size_t count);
};

}  // namespace Rerorod
