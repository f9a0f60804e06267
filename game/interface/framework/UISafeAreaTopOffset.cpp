/*
 * Moves an element down from a notch at the top of the screen, by an amount worked out in canvas
 * units. OnCreated stores the designed position and size, and ApplyNow starts from these each
 * time, so repeated calls do not add up.
 */
#include "game/interface/framework/UISafeAreaTopOffset.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UISafeAreaTopOffset)

namespace {

constexpr float PartOfNotch = 0.72f, FurthestOffset = 64;

}

void UISafeAreaTopOffset::OnCreated() {
    const auto& rect = *RectTransform::Of(Object());
    basePosition = rect.AnchoredPosition();
    baseSize = rect.SizeDifference();
    ApplyNow();
}

void UISafeAreaTopOffset::ApplyNow() {
    auto& rect = *RectTransform::Of(Object());
    float offset = Offset(), lost = keepsLowerEdge ? offset : 0;
    // With a pivot of 0.5 and an offset of 40 the element moves down 20 and loses 40 in height:
    // its top drops by 40 and its lower edge stays.
    Vector2 position = basePosition - Vector2{0, offset - lost * (1 - rect.Pivot().y)};
    if (rect.AnchoredPosition() == position) return;
    rect.SetAnchoredPosition(position);
    if (keepsLowerEdge) rect.SetSizeDifference(baseSize - Vector2{0, lost});
}

float UISafeAreaTopOffset::Offset() const {
    const Canvas* canvas = Canvas::Of(Object());
    if (!canvas) return 0;
    float scale = canvas->ScaleFactor();
    float notch = std::max(Screen::Height() - Screen::SafeArea().Top(), 0.0f) / scale;
    // A canvas taller than its design already moves elements anchored below the top away from it.
    // With 200 units extra and an anchor at 0.9 that is 20, so a notch of 50 leaves 36 - 20 = 16.
    float sparedByAnchors =
        (1 - RectTransform::Of(Object())->AnchorMax().y) * (Screen::Height() / scale - canvas->Root().DesignSize().y);
    return std::max(std::min(notch * PartOfNotch, FurthestOffset) - sparedByAnchors, 0.0f);
}

}
