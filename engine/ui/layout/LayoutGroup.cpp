/*
 * Holds what groups share: which children take part, how long they are and how one is put in its
 * place. Layout calls PlaceIfChanged for each axis, which compares the present sizes with those of
 * the last placing and calls the derived Place only when they differ. Settings are not part of
 * that comparison, so changing them goes through ForgetPlacing, which makes the next comparison
 * fail.
 */
#include "engine/ui/layout/LayoutGroup.h"

#include "engine/ui/layout/Layout.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/SizeFitter.h"

namespace Engine {

void LayoutGroup::OnAttached() {
    transform = &RectTransform::Ensure(Object());
    transform->companions.layoutGroup = this;
}

void LayoutGroup::OnEnabled() { MarkSettingsChanged(); }

void LayoutGroup::MarkSettingsChanged() {
    ForgetPlacing();
    Layout::MarkChanged(*transform);
}

void LayoutGroup::ForgetPlacing() {
    for (Basis& known : basis) known.isKnown = false;
}

std::vector<RectTransform*> LayoutGroup::TakingPart() const {
    std::vector<RectTransform*> children;
    for (int i = 0; i < Object().ChildCount(); ++i) {
        RectTransform* child = RectTransform::Of(Object().Child(i));
        if (!child || !child->Object().IsActiveSelf()) continue;
        const LayoutElement* element = child->companions.layoutElement.Get();
        if (!element || !element->IsEnabled() || !element->IgnoresLayout()) children.push_back(child);
    }
    return children;
}

// Asks for the length an enabled fitter would set, so the answer does not depend on whether the
// fitter has run yet.
float LayoutGroup::OwnLength(const RectTransform& child, int axis) {
    const SizeFitter* fitter = child.companions.sizeFitter.Get();
    if (fitter && fitter->IsEnabled() && (axis == 0 ? fitter->FitsWidth() : fitter->FitsHeight()))
        return Layout::PreferredLength(child, axis);
    return axis == 0 ? child.Width() : child.Height();
}

float LayoutGroup::PaddingAlong(const Insets& padding, int axis) {
    return axis == 0 ? padding.left + padding.right : padding.top + padding.bottom;
}

// Relies on the enumerators standing three to a row. MiddleRight is 5: 5 % 3 = 2 gives 1 across, 5
// / 3 = 1 gives 0.5 down.
float LayoutGroup::AlignmentAlong(int axis) const {
    int place = static_cast<int>(alignment);
    return static_cast<float>(axis == 0 ? place % 3 : place / 3) * 0.5f;
}

void LayoutGroup::PutChild(RectTransform& child, int axis, float distance) {
    PutChild(child, axis, distance, axis == 0 ? child.Width() : child.Height());
}

// Laid-out rects hang on the upper left corner, so they stay where they are when the group grows.
void LayoutGroup::PutChild(RectTransform& child, int axis, float distance, float length) {
    Vector2 low = child.AnchorMin(), high = child.AnchorMax(), size = child.SizeDifference();
    Vector2 place = child.AnchoredPosition(), pivot = child.Pivot();
    if (axis == 0) {
        low.x = high.x = 0;
        size.x = length;
        place.x = distance + length * pivot.x;
    } else {
        low.y = high.y = 1;
        size.y = length;
        // Positions count upwards from the anchor, so the sign turns: distance 10, length 40 and
        // pivot 0.5 give -30.
        place.y = -distance - length * (1 - pivot.y);
    }
    child.SetAnchors(low, high);
    child.SetSizeDifference(size);
    child.SetAnchoredPosition(place);
}

void LayoutGroup::PlaceIfChanged(int axis) {
    std::vector<RectTransform*> children = TakingPart();
    // The whole size is compared for either axis, but the children's positions are not, so a child
    // moved by an animation is not put back.
    Basis now{true, transform->Size(), {}};
    for (const RectTransform* child : children)
        now.lengths.emplace_back(child->InstanceId(), ChildLength(*child, axis));
    if (now == basis[axis]) return;
    basis[axis] = std::move(now);
    Place(children, axis);
}

}
