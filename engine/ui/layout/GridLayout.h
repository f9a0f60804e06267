#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace Engine {

// Places children in cells of one size, row by row from the upper left.
class GridLayout final : public LayoutGroup {
public:
    Vector2 CellSize() const { return cellSize; }
    void SetCellSize(Vector2 size) { Set(cellSize, size); }
    Vector2 Spacing() const { return spacing; }
    void SetSpacing(Vector2 distance) { Set(spacing, distance); }
    int Columns() const { return columns; }
    void SetColumns(int count) { Set(columns, count); }  // 0: as many as fit

    float PreferredLength(int axis) const override;

protected:
    float ChildLength(const RectTransform&, int) const override { return 0; }
    void Place(const std::vector<RectTransform*>& children, int axis) override;

private:
    int ColumnsFor(float width) const;

    Vector2 cellSize{100, 100};
    Vector2 spacing;
    int columns = 0;
    BOOST_DESCRIBE_CLASS(GridLayout, (LayoutGroup), (), (), (cellSize, spacing, columns))
};

}
