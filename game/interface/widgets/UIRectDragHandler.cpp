/*
 * Drags an interface element with the pointer, either the element itself or a clone made for the
 * drag. OnBeginDrag chooses the camera and the dragged rect and keeps its distance from the
 * pointer; OnDrag projects the pointer onto the plane of the rect's parent and adds that distance.
 * OnEndDrag tells the listeners, then PutBack removes the clone and gives the original its look
 * again. An empty activeDragRect means that there is nothing to move.
 */
#include "game/interface/widgets/UIRectDragHandler.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/HitTester.h"
#include "engine/ui/Mask.h"
#include "engine/ui/RectMask.h"
#include "game/interface/widgets/UIRectDragManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIRectDragHandler)

namespace {

constexpr int OrderAboveCanvas = 1000;

// Canvases without an order of their own are drawn with the one above them.
int DrawnOrder(const Canvas* canvas) {
    while (canvas && !canvas->HasPicture()) canvas = Canvas::Of(*canvas->Object().Parent());
    return canvas ? canvas->Order() : 0;
}

template <class T>
void SwitchOffAll(const SceneObject& root) {
    for (T* component : root.GetComponentsInChildren<T>(Include::Inactive)) component->SetEnabled(false);
}

template <class T>
void DestroyAll(const SceneObject& root) {
    for (T* component : root.GetComponentsInChildren<T>(Include::Inactive)) Destroy(component);
}

}

RectTransform* UIRectDragHandler::DragTarget() const {
    return dragTarget ? dragTarget.Get() : RectTransform::Of(Object());
}

SceneObject& UIRectDragHandler::DragSourceObject() const { return dragTarget ? dragTarget->Object() : Object(); }

void UIRectDragHandler::OnPointerDown(const PointerEvent& event) { onPointerDown.Raise(event); }

void UIRectDragHandler::OnBeginDrag(const PointerEvent& event) {
    // A drag that never got its end would otherwise leave its clone and a hidden original behind.
    PutBack();
    RectTransform* target = DragTarget();
    if (!target) return;
    const Canvas* canvas = NearestCanvas();
    eventCamera = event.pressCamera ? event.pressCamera.Get() : canvas ? canvas->CurrentCamera() : nullptr;

    activeDragRect = useCloneWhileDragging ? MakeClone(*target) : target;
    if (!activeDragRect) return;
    // Only with a clone, or the dragged element itself would vanish. It comes after cloning, so
    // that the clone doesn't copy the switched-off group.
    if (dragClone && hideOriginalWhileDragging) HideTarget(target->Object());
    if (bringToFrontOnDrag) activeDragRect->Object().MoveToBack();

    const RectTransform* plane = activeDragRect->Parent();
    // It stays under the finger, however far that has slipped before this was a drag.
    auto point = plane ? plane->ScreenToWorld(event.pressPosition, eventCamera.Get()) : std::nullopt;
    // An element at x 100 pressed at x 110 keeps -10, so a pointer at 200 puts it at 190. Without
    // a point on the plane the offset is zero.
    pointerOffset = point ? activeDragRect->Object().Position() - *point : Vector3();
    onBeginDragEvent.Raise(event);
}

void UIRectDragHandler::OnDrag(const PointerEvent& event) {
    const RectTransform* plane = activeDragRect ? activeDragRect->Parent() : nullptr;
    auto point = plane ? plane->ScreenToWorld(event.position, eventCamera.Get()) : std::nullopt;
    if (!point) return;
    SceneObject& dragged = activeDragRect->Object();
    Vector3 position = *point + pointerOffset;
    // A locked axis keeps its present world coordinate.
    if (!dragOnX) position.x = dragged.Position().x;
    if (!dragOnY) position.y = dragged.Position().y;
    dragged.SetPosition(position);
    // Before the event, so that listeners find the element at its final place.
    if (clampToBoundary) ClampInsideBoundary();
    onDragEvent.Raise(event);
}

void UIRectDragHandler::OnEndDrag(const PointerEvent& event) {
    onEndDragEvent.Raise(event);
    // Raised before PutBack, while the clone and its position can still be read. Without an active
    // rect the listeners get the original target.
    DragEnded.Raise(*this, activeDragRect ? activeDragRect.Get() : DragTarget(), eventCamera.Get());
    PutBack();
}

Canvas* UIRectDragHandler::NearestCanvas() const { return rootCanvas ? rootCanvas.Get() : Canvas::Of(Object()); }

RectTransform* UIRectDragHandler::ParentForClone(const RectTransform& target) const {
    const Canvas* canvas = NearestCanvas();
    // The set parent comes first, then the canvas. One inside the target is passed over, since a
    // clone there would fade together with the hidden original.
    for (RectTransform* parent : {cloneParent.Get(), canvas ? RectTransform::Of(canvas->Object()) : nullptr})
        if (parent && !parent->Object().IsBelow(target.Object())) return parent;
    return target.Parent();
}

RectTransform* UIRectDragHandler::MakeClone(const RectTransform& target) {
    RectTransform* parent = ParentForClone(target);
    if (!parent) return nullptr;
    SceneObject& clone = Clone(target.Object(), &parent->Object());
    dragClone = &clone;
    clone.SetName(target.Object().Name() + " [DragClone]");
    // The copied handlers and managers go, so that the clone can't take part in dragging on its
    // own account.
    DestroyAll<UIRectDragHandler>(clone);
    DestroyAll<UIRectDragManager>(clone);
    MatchCloneToTarget(*RectTransform::Of(clone), target);
    PrepareCloneVisuals(clone);
    return RectTransform::Of(clone);
}

// The same size on the screen, whatever the scales between the two parents are.
void UIRectDragHandler::MatchCloneToTarget(RectTransform& clone, const RectTransform& target) const {
    const RectTransform& parent = *clone.Parent();
    auto toParent = [&](Vector3 point) {
        Vector3 direct = parent.Object().WorldToLocal(point);
        Vector2 onScreen = RectTransform::WorldToScreen(point, eventCamera.Get());
        // The way over the screen counts; the direct conversion only steps in when the screen
        // point doesn't meet the parent's plane.
        return parent.ScreenToLocal(onScreen, eventCamera.Get()).value_or(Vector2{direct.x, direct.y});
    };
    // Starts from a real corner, not from zero, which would stretch the box to the origin. Corners
    // at x 10 and 90 and y 20 and 60 give a size of 80 by 40.
    Vector2 low = toParent(target.WorldCorners()[0]), high = low;
    for (Vector3 corner : target.WorldCorners()) {
        Vector2 point = toParent(corner);
        low = {std::min(low.x, point.x), std::min(low.y, point.y)};
        high = {std::max(high.x, point.x), std::max(high.y, point.y)};
    }
    Vector2 place = toParent(target.Object().Position());
    // With both anchors in one point the size doesn't depend on the parent's size.
    clone.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    clone.SetPivot(target.Pivot());
    clone.SetSize(high - low);
    // The measured size already contains the target's scales; any other scale here would count
    // them twice.
    clone.Object().SetLocalScale(1);
    clone.Object().SetLocalPosition({place.x, place.y, 0});
    clone.Object().SetRotation(target.Object().Rotation());
}

void UIRectDragHandler::PrepareCloneVisuals(SceneObject& clone) const {
    auto& canvas = clone.GetOrAddComponent<Canvas>();
    canvas.SetOwnOrder(true);
    // Above the canvas it came from: an order of 5 there gives 1005.
    canvas.SetOrder(DrawnOrder(NearestCanvas()) + OrderAboveCanvas);
    if (auto* tester = clone.GetComponent<HitTester>()) tester->SetEnabled(false);

    if (disableCloneRaycasts) {
        // Makes sure that the loop over the groups finds one on the clone's root, even if the
        // original had none.
        clone.GetOrAddComponent<CanvasGroup>();
        for (Graphic* graphic : clone.GetComponentsInChildren<Graphic>(Include::Inactive))
            graphic->SetCatchesHits(false);
    }
    for (CanvasGroup* group : clone.GetComponentsInChildren<CanvasGroup>(Include::Inactive)) {
        // A group copied from a faded element would leave the clone faded too.
        group->SetAlpha(1);
        group->SetBlocksHits(false);  // enough to keep presses out; not interactable, it would turn grey
    }
    if (disableCloneButtons) SwitchOffAll<Button>(clone);
    if (hideCloneMaskGraphic)
        for (Mask* mask : clone.GetComponentsInChildren<Mask>(Include::Inactive)) mask->SetShowsGraphic(false);
    if (disableCloneMaskComponents) {
        SwitchOffAll<Mask>(clone);
        SwitchOffAll<RectMask>(clone);
    }
}

void UIRectDragHandler::ClampInsideBoundary() {
    const RectTransform* target = DragTarget();
    // Without a boundary of its own the drag stays within the original's parent, even when the
    // clone hangs elsewhere.
    const RectTransform* boundary = dragBoundary ? dragBoundary.Get() : target ? target->Parent() : nullptr;
    if (!boundary) return;
    // Both rects are in the boundary's local space, so they can be compared directly.
    Rect area = boundary->LocalRect(), dragged = boundary->BoundsOf(*activeDragRect);
    auto shift = [](float low, float high, float areaLow, float areaHigh) {
        // In an area from 0 to 100, a span from -10 to 30 moves by 10, one from 80 to 120 by -20,
        // and one inside by 0. A span that sticks out on both sides is aligned with the low edge.
        return low < areaLow ? areaLow - low : std::min(areaHigh - high, 0.0f);
    };
    Vector3 way;
    if (dragOnX) way.x = shift(dragged.x, dragged.x + dragged.width, area.x, area.x + area.width);
    if (dragOnY) way.y = shift(dragged.y, dragged.y + dragged.height, area.y, area.y + area.height);
    SceneObject& object = activeDragRect->Object();
    const SceneObject& space = boundary->Object();
    // The shift is local to the boundary. Subtracting its converted origin leaves only the
    // movement in world space.
    object.SetPosition(object.Position() + space.LocalToWorld(way) - space.LocalToWorld({}));
}

void UIRectDragHandler::HideTarget(SceneObject& target) {
    hiddenGroup = &target.GetOrAddComponent<CanvasGroup>();
    // Kept for PutBack, since the group may have been half transparent or not interactable before.
    originalLook = {hiddenGroup->Alpha(), hiddenGroup->IsInteractable(), hiddenGroup->BlocksHits()};
    hiddenGroup->SetAlpha(0);
    hiddenGroup->SetInteractable(false);
    hiddenGroup->SetBlocksHits(false);
}

// Works without an open drag as well: each reference is checked and then emptied, so a second call
// changes nothing.
void UIRectDragHandler::PutBack() {
    if (hiddenGroup) {
        hiddenGroup->SetAlpha(originalLook.alpha);
        hiddenGroup->SetInteractable(originalLook.interactable);
        hiddenGroup->SetBlocksHits(originalLook.blocksHits);
    }
    hiddenGroup = nullptr;
    activeDragRect = nullptr;
    if (dragClone) Destroy(dragClone.Get());
    dragClone = nullptr;
}

}
