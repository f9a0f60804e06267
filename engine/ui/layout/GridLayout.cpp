#include "engine/ui/layout/GridLayout.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(GridLayout)

int GridLayout::ColumnsFor(float width) const {
    if (columns > 0) return columns;
    float cell = cellSize.x + spacing.x;
    if (cell <= 0) return 1;
    return std::max(1, static_cast<int>((width - PaddingAlong(Padding(), 0) + spacing.x + 0.001f) / cell));
}

float GridLayout::PreferredLength(int axis) const {
    int count = static_cast<int>(TakingPart().size());
    int across = std::max(1, std::min(count, ColumnsFor(Transform().Width())));
    int lines = axis == 0 ? across : (count + across - 1) / across;
    float cell = axis == 0 ? cellSize.x : cellSize.y, gap = axis == 0 ? spacing.x : spacing.y;
    return PaddingAlong(Padding(), axis) + std::max(0.0f, static_cast<float>(lines) * (cell + gap) - gap);
}

void GridLayout::Place(const std::vector<RectTransform*>& children, int axis) {
    int across = ColumnsFor(Transform().Width());
    float cell = axis == 0 ? cellSize.x : cellSize.y, gap = axis == 0 ? spacing.x : spacing.y;
    float spare = (axis == 0 ? Transform().Width() : Transform().Height()) - PreferredLength(axis);
    float start = (axis == 0 ? Padding().left : Padding().top) + spare * AlignmentAlong(axis);
    for (std::size_t i = 0; i < children.size(); ++i) {
        int line = axis == 0 ? static_cast<int>(i) % across : static_cast<int>(i) / across;
        PutChild(*children[i], axis, start + static_cast<float>(line) * (cell + gap), cell);
    }
}

}
