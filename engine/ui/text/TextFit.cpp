#include "engine/ui/text/TextFit.h"

namespace Engine {

namespace {

// A line has more room above and below than its letters need. At the edges of the rect that may be missing.
constexpr float SpareHeight = 0.2f;
constexpr float Slack = 0.01f;

}

TextFit TextFit::Into(Vector2 rect, const TextLayout& layout, const Wishes& wishes) {
    auto at = [&](float size) {
        return TextFit{size, layout.Break(wishes.wraps && rect.x > 0 ? rect.x / size : TextLayout::Endless)};
    };
    auto isInside = [&](const TextFit& fit) {
        float height = fit.lines.Height(wishes.lineSpacing) - SpareHeight;
        return !fit.lines.cutWords && fit.lines.width * fit.size <= rect.x + Slack &&
               height * fit.size <= rect.y + Slack;
    };
    TextFit fit = at(wishes.size);
    if (wishes.smallestSize <= 0 || wishes.smallestSize >= wishes.size || isInside(fit)) return fit;

    float tooLarge = wishes.size;
    fit = at(wishes.smallestSize);
    for (int halvings = 0; halvings < 7; ++halvings) {
        TextFit between = at((fit.size + tooLarge) / 2);
        if (isInside(between)) fit = std::move(between);
        else tooLarge = between.size;
    }
    return fit;
}

}
