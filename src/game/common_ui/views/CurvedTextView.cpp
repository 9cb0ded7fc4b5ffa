/*
 * Moves and turns the corners of each visible letter so that the text follows a curve. OnLateFrame
 * does so when the text or the curve's settings have changed. Bend starts from a rebuilt layout,
 * so one bend does not add to the last.
 */
#include "game/common_ui/views/CurvedTextView.h"

#include "engine/math/Matrix.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"

namespace Rerorod {

DESCRIBE(CurvedTextView, "Rerorod.Common.UI.Text.CurvedTextView") {
    type.base<Engine::Component>();
    type.member("VertexCurve", &CurvedTextView::VertexCurve);
    type.member("xScale", &CurvedTextView::xScale);
    type.member("yScale", &CurvedTextView::yScale);
}

void CurvedTextView::OnLateFrame() {
    const Engine::Ref<Engine::Text> text = Owner().GetComponent<Engine::Text>();
    if (!text) return;
    // Stands on its own line because inside the || below a changed text would skip it, and the new
    // settings would not be remembered.
    const bool isReshaped = _bentWith.Update(VertexCurve.Keys(), xScale, yScale);
    if (text->HasChanged() || isReshaped) Bend(*text);
}

Engine::TextLayout& CurvedTextView::Bend(Engine::Text& text) const {
    constexpr float step = 0.001f;
    Engine::TextLayout& layout = text.Rebuild();
    for (const Engine::TextCharacter& character : layout.Characters) {
        if (!character.IsVisible) continue;
        const auto corners = layout.Corners(character);
        const Engine::Vector2 center = (corners[0].Position + corners[2].Position) / 2;
        const float height = VertexCurve.At(center.X / xScale) * yScale;
        const float next = VertexCurve.At((center.X + step) / xScale) * yScale;
        // The slope is measured over a tiny step and brought to length 1. The matrix uses it as
        // cosine and sine, so another length would stretch the letter.
        const Engine::Vector2 slope{step, next - height}, axis = slope / slope.Length();
        const Engine::Matrix bend{axis.X, axis.Y, -axis.Y, axis.X, center.X, center.Y + height};
        // Taking the center off first makes the letter turn about its own middle; the matrix then
        // puts it back, raised by height.
        for (Engine::Vertex& corner : corners) corner.Position = bend.Apply(corner.Position - center);
    }
    return layout;
}

}  // namespace Rerorod
