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
    basePosition = RectTransform::Of(Object())->AnchoredPosition();
    ApplyNow();
}

void UISafeAreaTopOffset::ApplyNow() {
    const Canvas* canvas = Canvas::Of(Object());
    float scale = canvas ? std::max(canvas->ScaleFactor(), 0.001f) : 1;
    float notch = std::max(Screen::Height() - Screen::SafeArea().Top(), 0.0f) / scale;
    Vector2 position = basePosition - Vector2{0, std::min(notch * PartOfNotch, FurthestOffset)};
    auto* rect = RectTransform::Of(Object());
    if (rect->AnchoredPosition() != position) rect->SetAnchoredPosition(position);
}

}
