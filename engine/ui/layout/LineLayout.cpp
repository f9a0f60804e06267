/*
 * Lines children up along the main axis and aligns them across it; rows and columns differ only in
 * mainAxis. Place and PreferredLength both measure through ChildLength, so what the group asks for
 * agrees with what it hands out.
 */
#include "engine/ui/layout/LineLayout.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

ENGINE_COMPONENT(RowLayout)
ENGINE_COMPONENT(ColumnLayout)

float LineLayout::ChildLength(const RectTransform& child, int axis) const {
    return Controls(axis) ? Layout::PreferredLength(child, axis) : OwnLength(child, axis);
}

float LineLayout::PreferredLength(int axis) const {
    float sum = 0, longest = 0;
    std::vector<RectTransform*> children = TakingPart();
    for (const RectTransform* child : children) {
        float length = ChildLength(*child, axis);
        sum += length;
        longest = std::max(longest, length);
    }
    if (axis != mainAxis) return longest + PaddingAlong(Padding(), axis);
    // The max keeps the unsigned count from wrapping below zero when there are no children. Three
    // children have two gaps.
    float gaps = static_cast<float>(std::max<std::size_t>(children.size(), 1) - 1) * spacing;
    return sum + gaps + PaddingAlong(Padding(), axis);
}

void LineLayout::Place(const std::vector<RectTransform*>& children, int axis) {
    if (children.empty()) return;
    float room = (axis == 0 ? Transform().Width() : Transform().Height()) - PaddingAlong(Padding(), axis);
    if (axis == mainAxis) PlaceAlong(children, room);
    else PlaceAcross(children, axis, room);
}

void LineLayout::PlaceAlong(const std::vector<RectTransform*>& children, float room) {
    int axis = mainAxis;
    auto count = static_cast<float>(children.size());
    float wanted = 0;
    for (const RectTransform* child : children) wanted += ChildLength(*child, axis);
    // Room 200, two controlled children of 150 and spacing 20 leave -120 to spare; shrink becomes
    // 1 - 120 / 300 = 0.6, so each gets 90.
    float spare = room - wanted - (count - 1) * spacing;
    // Controlled children give way when there is too little room.
    float shrink = Controls(axis) && spare < 0 && wanted > 0 ? std::max(0.0f, 1 + spare / wanted) : 1;
    float share = Expands(axis) ? std::max(0.0f, spare) / count : 0;

    float distance = axis == 0 ? Padding().left : Padding().top;
    // Only needed when children are neither stretched nor shrunk. A negative spare moves the start
    // back, so centred children stick out equally at both ends.
    if (share == 0 && shrink == 1) distance += spare * AlignmentAlong(axis);
    for (RectTransform* child : children) {
        float length = ChildLength(*child, axis) * shrink;
        // A child that keeps its size still gets its share as empty room, and is aligned within
        // it.
        if (Controls(axis)) PutChild(*child, axis, distance, length + share);
        else PutChild(*child, axis, distance + share * AlignmentAlong(axis));
        distance += length + share + spacing;
    }
}

void LineLayout::PlaceAcross(const std::vector<RectTransform*>& children, int axis, float room) {
    float start = axis == 0 ? Padding().left : Padding().top;
    for (RectTransform* child : children) {
        float length = ChildLength(*child, axis);
        if (Controls(axis)) length = Expands(axis) ? room : std::min(length, room);
        float distance = start + (room - length) * AlignmentAlong(axis);
        if (Controls(axis)) PutChild(*child, axis, distance, length);
        else PutChild(*child, axis, distance);
    }
}

}
