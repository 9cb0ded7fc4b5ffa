#include "game/common_ui/views/CurvedTextView.h"

#include <cmath>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"

namespace Rerorod {

DESCRIBE(CurvedTextView, "Rerorod.Common.UI.Text.CurvedTextView")
{
    type.base<Engine::Component>();
    type.member("VertexCurve", &CurvedTextView::VertexCurve);
    type.member("xScale", &CurvedTextView::xScale);
    type.member("yScale", &CurvedTextView::yScale);
}

void CurvedTextView::OnLateFrame() {
    const Engine::Ref<Engine::Text> text = Owner().GetComponent<Engine::Text>();
    if (!text) return;
    const bool isRescaled = _bentWith.Update(xScale, yScale);
    if (!text->HasChanged() && !isRescaled) return;

    constexpr float step = 0.001f;
    Engine::TextLayout& layout = text->Rebuild();
    for (const Engine::TextCharacter& character : layout.Characters) {
        if (!character.IsVisible) continue;
        const auto corners = layout.Corners(character);
        const Engine::Vector2 center = (corners[0].Position + corners[2].Position) / 2;
        const float height = VertexCurve.At(center.X / xScale) * yScale;
        const float next = VertexCurve.At((center.X + step) / xScale) * yScale;
        const float angle = std::atan2(next - height, step);
        for (Engine::Vertex& corner : corners) {
            const Engine::Vector2 arm = corner.Position - center;
            corner.Position =
                center + Engine::Vector2{arm.X * std::cos(angle) - arm.Y * std::sin(angle),
                                         arm.X * std::sin(angle) + arm.Y * std::cos(angle) + height};
        }
    }
}

}  // namespace Rerorod
