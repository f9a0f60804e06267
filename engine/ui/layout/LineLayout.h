#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace Engine {

// Places children one after the other; use RowLayout or ColumnLayout.
class LineLayout : public LayoutGroup {
public:
    float Spacing() const { return spacing; }
    void SetSpacing(float distance) { Set(spacing, distance); }

    float PreferredLength(int axis) const override;

protected:
    explicit LineLayout(int axis) : mainAxis(axis) {}
    float ChildLength(const RectTransform& child, int axis) const override;
    void Place(const std::vector<RectTransform*>& children, int axis) override;

private:
    bool Controls(int axis) const { return axis == 0 ? controlsWidth : controlsHeight; }
    bool Expands(int axis) const { return axis == 0 ? expandsWidth : expandsHeight; }
    void PlaceAlong(const std::vector<RectTransform*>& children, float room);
    void PlaceAcross(const std::vector<RectTransform*>& children, int axis, float room);

    int mainAxis;
    float spacing = 0;
    bool controlsWidth = false, controlsHeight = false;  // children get what they prefer instead of keeping their own
    bool expandsWidth = false, expandsHeight = false;    // shares spare room out among the children
    BOOST_DESCRIBE_CLASS(LineLayout, (LayoutGroup), (), (),
                         (spacing, controlsWidth, controlsHeight, expandsWidth, expandsHeight))
};

// From left to right.
class RowLayout final : public LineLayout {
public:
    RowLayout() : LineLayout(0) {}
    BOOST_DESCRIBE_CLASS(RowLayout, (LineLayout), (), (), ())
};

// From top to bottom.
class ColumnLayout final : public LineLayout {
public:
    ColumnLayout() : LineLayout(1) {}
    BOOST_DESCRIBE_CLASS(ColumnLayout, (LineLayout), (), (), ())
};

}
