#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/text/TextLayout.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Remembered.h"
#include "engine/ui/Sorting.h"

namespace Engine {

/// A text inside its object's rectangle. Its look is the style it derives from: set the fields, or copy
/// another text's whole style. The material adds outline, softness and shadow.
///
/// Effects that bend a text or let letters jump move the corners in its layout: when HasChanged says so,
/// Rebuild gives the layout as it is without them.
class Text : public Graphic, public TextStyle {
public:
    Text();

    std::string Value;
    using Graphic::Color;

    // The same font, for templates, which name it
    Asset<Engine::Font> GetFont() const { return Font; }
    void SetFont(const Asset<Engine::Font>& font) { Font = font; }

    /// The style and the colour of another text.
    void SetStyle(const Text& other);

    Vector2 PreferredSize(float width = std::numeric_limits<float>::infinity()) const override;
    void Paint(const Painter& painter) override;

    /// Whether the text looks different since the last Rebuild.
    bool HasChanged();
    /// Lays the text out anew, which undoes what was done to its corners.
    TextLayout& Rebuild();
    /// As it is drawn.
    TextLayout& Layout();

private:
    std::shared_ptr<Engine::Font> ShownFont() const;
    TextStyle CurrentStyle() const;

    TextLayout _layout;
    Remembered<std::string, TextStyle, Rect> _made;
    bool _hasChanged = true;

    struct Measure {
        Remembered<std::string, TextStyle, float> Made;
        Vector2 Size;
    };
    // Layouts ask for both in every frame: as wide as it likes, and within a width.
    mutable Measure _free;
    mutable Measure _wrapped;
};

/// A text in the world, with a place of its own in the order of drawing.
class WorldText final : public Text, public Sortable {
public:
    WorldText() { RaycastTarget = false; }
};

}  // namespace Engine
