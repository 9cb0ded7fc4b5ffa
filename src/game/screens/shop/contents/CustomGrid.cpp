/*
 * Places the children by arithmetic from the top left corner, row by row, and shifts an incomplete
 * last row. Init reads the children and the owner's size at the time of the call, so a later
 * change needs another call.
 */
#include "game/screens/shop/contents/CustomGrid.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CustomGrid, "Rerorod.Common.UI.Shop.CustomGrid") {
    type.base<Engine::Component>();
    type.member("CellSize", &CustomGrid::CellSize);
    type.member("Spacing", &CustomGrid::Spacing);
    type.member("ElementsInRow", &CustomGrid::ElementsInRow);
}

void CustomGrid::Init() {
    const auto children = Owner().Children();
    // At least 1, as the number divides below.
    const size_t inRow = static_cast<size_t>(std::max(ElementsInRow, 1));
    const size_t inLastRow = children.size() % inRow;
    const Engine::Vector2 step = CellSize + Spacing;

    for (size_t i = 0; i < children.size(); ++i) {
        Engine::Transform& cell = children[i]->Transform;
        cell.AnchorMin = cell.AnchorMax = cell.Pivot = {0, 1};
        cell.SizeDelta = CellSize;
        cell.AnchoredPosition = {step.X * static_cast<float>(i % inRow),
                                 -step.Y * static_cast<float>(i / inRow)};
        // Five children at 3 in a row leave 2 in the last, so those with index 3 and 4 are
        // shifted. A full last row leaves 0, and nothing moves.
        if (i < children.size() - inLastRow) continue;
        // With cells 100 wide and a spacing of 10, two cells take 2 * 110 - 10 = 210; in an owner
        // 320 wide they move right by 55.
        const float rowWidth = step.X * static_cast<float>(inLastRow) - Spacing.X;
        cell.AnchoredPosition += Engine::Vector2{Owner().Transform.GetSize().X - rowWidth, -Spacing.Y} * 0.5f;
    }
}

}  // namespace Rerorod
