#pragma once

#include <vector>

#include "engine/ui/layout/LayoutGroup.h"

namespace Engine {

/// Objects in rows and columns, row by row. Each fills its cell.
class CellLayout : public LayoutGroup {
public:
    /// Between columns and between rows.
    Vector2 Spacing;
    /// A last row that is not full follows the alignment by itself, and leaves the columns.
    bool AlignLastRow = false;

    LayoutSize GetLayoutSize(Axis axis) const override;

protected:
    /// The widths of the columns, and the heights of the rows.
    virtual std::vector<float> Columns(size_t cells) const = 0;
    virtual std::vector<float> Rows(const std::vector<Ref<SceneObject>>& children, size_t columns) const = 0;

private:
    std::vector<float> Tracks(Axis axis, const std::vector<Ref<SceneObject>>& children) const;
    float Extent(Axis axis, const std::vector<float>& tracks) const;
    std::vector<Slot> Plan(Axis axis) const override;
};

/// Cells of one size.
class GridLayout final : public CellLayout {
public:
    Vector2 CellSize{100, 100};
    /// 0 takes as many as fit.
    int ColumnCount = 0;

private:
    std::vector<float> Columns(size_t cells) const override;
    std::vector<float> Rows(const std::vector<Ref<SceneObject>>& children, size_t columns) const override;
};

/// Columns of given widths; each row is as high as its highest cell wants to be.
class TableLayout final : public CellLayout {
public:
    std::vector<float> ColumnWidths;
    float MinRowHeight = 0;

private:
    std::vector<float> Columns(size_t cells) const override;
    std::vector<float> Rows(const std::vector<Ref<SceneObject>>& children, size_t columns) const override;
};

}  // namespace Engine
