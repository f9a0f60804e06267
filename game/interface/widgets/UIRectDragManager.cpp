/*
 * Turns the end of a drag into a pair of dragged object and drop target. RefreshHandlers gathers
 * the handlers below a root and subscribes to their DragEnded; when one raises it, the dragged
 * rect is compared on the screen with the rects of the other handlers. The outcome goes into the
 * Last fields first and then out through two events. The subscriptions last while the manager is
 * enabled.
 */
#include "game/interface/widgets/UIRectDragManager.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIRectDragManager)

namespace {

// Gives the upright box around the four corners, so a turned rect counts with more than its own
// area: a square of 100 pixels turned by 45 degrees counts as about 141 by 141.
Rect ScreenRect(const RectTransform& rect, const Camera* camera) {
    Vector2 low = RectTransform::WorldToScreen(rect.WorldCorners()[0], camera), high = low;
    for (Vector3 corner : rect.WorldCorners()) {
        Vector2 point = RectTransform::WorldToScreen(corner, camera);
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    return Rect::Between(low, high);
}

float OverlapArea(const Rect& a, const Rect& b) {
    float width = std::min(a.x + a.width, b.x + b.width) - std::max(a.x, b.x);
    float height = std::min(a.y + a.height, b.y + b.height) - std::max(a.y, b.y);
    // Each side is cut at 0 before multiplying. Rects apart by 10 both ways would otherwise give
    // -10 * -10 = 100 instead of 0.
    return std::max(width, 0.0f) * std::max(height, 0.0f);
}

}

void UIRectDragManager::RefreshHandlers() {
    // Must come before the list is cleared, or handlers that drop out would stay subscribed and
    // those that remain would report twice.
    DetachHandlers();
    dragHandlers.clear();
    const SceneObject& root = collectRoot ? *collectRoot : Object();
    Include include = includeInactiveHandlers ? Include::Inactive : Include::Active;
    for (UIRectDragHandler* handler : root.GetComponentsInChildren<UIRectDragHandler>(include)) {
        dragHandlers.emplace_back(handler);
        handler->SetDragManager(this);
        handler->DragEnded.Add(this, &UIRectDragManager::OnHandlerDragEnded);
    }
}

void UIRectDragManager::OnChildrenChanged() {
    if (IsActiveAndEnabled()) RefreshHandlers();
}

void UIRectDragManager::DetachHandlers() {
    for (const auto& handler : dragHandlers) {
        if (!handler) continue;
        // Another manager may have taken the handler over meanwhile; its claim is left alone.
        if (handler->DragManager() == this) handler->SetDragManager(nullptr);
        handler->DragEnded.RemoveEvery(this, &UIRectDragManager::OnHandlerDragEnded);
    }
}

void UIRectDragManager::OnHandlerDragEnded(UIRectDragHandler& handler, RectTransform* dragged, Camera* camera) {
    SceneObject* source = &handler.DragSourceObject();
    SceneObject* best = ResolveBestOverlapTarget(handler, dragged, camera);
    auto* bestHandler = best ? best->GetComponentInParents<UIRectDragHandler>(Include::Inactive) : nullptr;
    // Stored before the events are raised, so that listeners can already read them.
    LastDraggedObject = source;
    LastBestOverlapObject = best;
    LastDraggedIdentifier = handler.Identifier();
    LastBestOverlapIdentifier = bestHandler ? bestHandler->Identifier() : "";
    DragCompleted.Raise(source, best);
    DragCompletedWithIdentifiers.Raise(source, best, LastDraggedIdentifier, LastBestOverlapIdentifier);
}

SceneObject* UIRectDragManager::ResolveBestOverlapTarget(const UIRectDragHandler& handler, const RectTransform* dragged,
                                                         const Camera* camera) const {
    if (!dragged) return nullptr;
    Rect place = ScreenRect(*dragged, camera);
    SceneObject* best = nullptr;
    float bestArea = 0;
    for (const auto& other : dragHandlers) {
        // The dragged handler is left out, since its own rect could otherwise win.
        if (!other || other == &handler || !CanBeTarget(*other)) continue;
        float area = OverlapArea(place, ScreenRect(*other->DragTarget(), camera));
        // An area of 0 does not count as a hit, and of equal areas the first stays: with 0, 40 and
        // 40 the second handler is chosen.
        if (area <= bestArea) continue;
        bestArea = area;
        best = &other->DragSourceObject();
    }
    return best;
}

bool UIRectDragManager::CanBeTarget(const UIRectDragHandler& handler) const {
    const SceneObject& root = overlapSearchRoot ? *overlapSearchRoot : collectRoot ? *collectRoot : Object();
    const SceneObject& source = handler.DragSourceObject();
    // Inactive handlers may be in the list, but are passed over here for as long as they are
    // inactive.
    return handler.DragTarget() && source.IsActive() && source.IsBelow(root);
}

}
