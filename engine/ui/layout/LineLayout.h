#pragma once

#include "engine/ui/layout/LayoutGroup.h"

namespace Engine {

// Places children one after the other; use RowLayout or ColumnLayout.
class LineLayout : public LayoutGroup {
public:
    float Spacing() const { return spacing; }
    void SetSpacing(float distance) { Set(spacing, distance); }
    // Gives children the width or height they prefer, instead of leaving their own.
    void SetControls(bool width, bool height);
    // Shares spare room out among the children.
    void SetExpands(bool width, bool height);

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
    bool controlsWidth = false, controlsHeight = false;
    bool expandsWidth = false, expandsHeight = false;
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
