/*
 * Sizes the image by the larger ratio of screen to sprite, so both directions are covered.
 */
#include "game/interface/widgets/UIBackgroundAspectFill.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIBackgroundAspectFill)

void UIBackgroundAspectFill::ScaleBackgroundToFillScreen() {
    auto* image = GetComponent<Image>();
    const Sprite* sprite = image ? image->CurrentSprite() : nullptr;
    if (!sprite || sprite->Size().x <= 0 || sprite->Size().y <= 0) return;
    const Canvas* canvas = image->NearestCanvas();
    // Pixels become canvas units here.
    Vector2 screen = Screen::Size() / (canvas ? std::max(canvas->ScaleFactor(), 0.001f) : 1);
    Vector2 size = sprite->Size();
    // A sprite of 1000 by 1000 on 1920 by 1080 units takes 1.92, not 1.08, and becomes 1920 by
    // 1920.
    image->Transform().SetSize(size * std::max(screen.x / size.x, screen.y / size.y));
    image->Transform().SetAnchoredPosition({});
}

}
