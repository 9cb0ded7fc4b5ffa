/*
 * Places children in cells, row by row, for a grid of equal cells and for a table with given
 * column widths. The base class asks its subclass for column widths and row heights, and from
 * these derives both the size it needs and the slot of each child along one axis. Columns come
 * first in either case, because the number of rows depends on them.
 */
#include "engine/ui/layout/CellLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/layout/Layout.h"

namespace Engine {

DESCRIBE(CellLayout, "Engine.CellLayout") {
    type.base<LayoutGroup>();
    type.member("Spacing", &CellLayout::Spacing);
    type.member("AlignLastRow", &CellLayout::AlignLastRow);
}

DESCRIBE(GridLayout, "Engine.GridLayout") {
    type.base<CellLayout>();
    type.member("CellSize", &GridLayout::CellSize);
    type.member("ColumnCount", &GridLayout::ColumnCount);
}

DESCRIBE(TableLayout, "Engine.TableLayout") {
    type.base<CellLayout>();
    type.member("ColumnWidths", &TableLayout::ColumnWidths);
    type.member("MinRowHeight", &TableLayout::MinRowHeight);
}

std::vector<float> CellLayout::Tracks(Axis axis, const std::vector<Ref<SceneObject>>& children) const {
    std::vector<float> columns = Columns(children.size());
    // With no columns there can be no rows, and the row count would divide by zero.
    if (axis == Axis::X || columns.empty()) return columns;
    return Rows(children, columns.size());
}

float CellLayout::Extent(Axis axis, const std::vector<float>& tracks) const {
    float extent = 0;
    for (const float track : tracks) extent += track + On(axis, Spacing);
    // The loop adds a gap after each track, and the last one is taken off again: three tracks of
    // 100 with gaps of 10 make 320.
    return tracks.empty() ? 0 : extent - On(axis, Spacing);
}

LayoutSize CellLayout::GetLayoutSize(Axis axis) const {
    const float size = Extent(axis, Tracks(axis, Children())) + PaddingOn(axis);
    return {size, size, 0};
}

std::vector<LayoutGroup::Slot> CellLayout::Plan(Axis axis) const {
    const std::vector<Ref<SceneObject>> children = Children();
    const size_t columns = Columns(children.size()).size();
    const std::vector<float> tracks = Tracks(axis, children);
    std::vector<float> starts;
    float start = AlignedStart(axis, Extent(axis, tracks));
    for (const float track : tracks) {
        starts.push_back(start);
        start += track + On(axis, Spacing);
    }

    std::vector<Slot> plan;
    for (size_t i = 0; columns > 0 && i < children.size(); ++i) {
        // With 3 columns, child 7 goes to column 1 of row 2, counted from 0.
        const size_t track = axis == Axis::X ? i % columns : i / columns;
        plan.push_back({children[i], starts.at(track), tracks.at(track)});
    }
    if (AlignLastRow && axis == Axis::X && columns > 0 && plan.size() % columns != 0) {
        // The start has moved one gap past the last column by now, so the difference is the width
        // of the empty columns with their gaps. With 3 columns of 100, gaps of 10 and 4 children
        // it is 330 - 110 = 220; centred, the last child moves by 110 into the middle.
        const float rest = start - starts.at(plan.size() % columns);
        // Rounds down to the first child of the unfinished row: 4 / 3 * 3 is 3.
        for (size_t i = plan.size() / columns * columns; i < plan.size(); ++i)
            plan[i].Start += rest * ShareBefore(axis);
    }
    return plan;
}

std::vector<float> GridLayout::Columns(size_t cells) const {
    size_t count = static_cast<size_t>(std::max(ColumnCount, 0));
    if (count == 0) {
        // At least 1, so that cells without a size cannot lead to a division by zero.
        const float step = std::max(CellSize.X + Spacing.X, 1.0f);
        // A little more than fits exactly still fits.
        const float fitting = std::floor((InnerSize(Axis::X) + Spacing.X) / step + 0.001f);
        // No more columns than cells, so that a short row does not claim or align by empty ones,
        // and at least one even without children.
        count =
            std::clamp<size_t>(static_cast<size_t>(std::max(fitting, 1.0f)), 1, std::max<size_t>(cells, 1));
    }
    return std::vector<float>(count, CellSize.X);
}

std::vector<float> GridLayout::Rows(const std::vector<Ref<SceneObject>>& children, size_t columns) const {
    // Rounds up: 7 children in 3 columns need 3 rows. The column count must not be 0, which the
    // caller sees to.
    return std::vector<float>((children.size() + columns - 1) / columns, CellSize.Y);
}

std::vector<float> TableLayout::Columns(size_t) const {
    return ColumnWidths;
}

std::vector<float> TableLayout::Rows(const std::vector<Ref<SceneObject>>& children, size_t columns) const {
    std::vector<float> rows((children.size() + columns - 1) / columns, MinRowHeight);
    for (size_t i = 0; i < children.size(); ++i) {
        float& height = rows.at(i / columns);
        // The height of a wrapped text depends on the width its object has at this moment, so the
        // columns have to be applied before the rows are measured.
        height = std::max(height, Layout::SizeOf(*children[i], Axis::Y).Preferred);
    }
    return rows;
}

}  // namespace Engine
