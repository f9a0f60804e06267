#pragma once

#include "engine/ui/ScrollView.h"

namespace Tolvane {

using namespace Engine;

// Brings a part of a long list to its middle, as far as that goes.
inline void ScrollTo(const RectTransform& part) {
    auto& list = *part.GetComponentInParents<ScrollView>();
    float away = list.Viewport()->BoundsOf(part).Center().y - list.Viewport()->LocalRect().Center().y;
    list.Content()->SetAnchoredPosition(list.Content()->AnchoredPosition() - Vector2{0, away});
}

}
