/*
 * Declares a component that receives pointer events for dragging a rect, or a clone of it, and
 * reports the end of the drag. A UIRectDragManager collects such handlers, names itself through
 * SetDragManager and listens to DragEnded, which brings it the handler, the moved rect and the
 * camera it needs to compare places on the screen. The fields above GroupLook are settings; those
 * below it hold the state of a drag and the link to the manager.
 */
#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/WidgetEvent.h"

namespace Tolvane {

using namespace Engine;

// The manager's header includes this one, so the class is only declared here; including that
// header in return would be circular.
class UIRectDragManager;

// Lets the player drag a rect, or a copy of it that lies above everything else. A UIRectDragManager above it tells
// where it was dropped.
class UIRectDragHandler : public Component,
                          public IPointerDownHandler,
                          public IBeginDragHandler,
                          public IDragHandler,
                          public IEndDragHandler {
public:
    const std::string& Identifier() const { return identifier; }
    // The manager copies the identifier when a drag ends, so a later change leaves its last result
    // untouched.
    void SetIdentifier(std::string newIdentifier) { identifier = std::move(newIdentifier); }
    RectTransform* DragTarget() const;
    RectTransform* ActiveDragRect() const { return activeDragRect.Get(); }  // what moves; empty between drags
    SceneObject& DragSourceObject() const;

    UIRectDragManager* DragManager() const { return dragManager.Get(); }
    // Called by the manager when it collects its handlers, and with null when it lets go of them.
    void SetDragManager(UIRectDragManager* manager) { dragManager = manager; }

    WidgetEvent<const PointerEvent&> onPointerDown, onBeginDragEvent, onDragEvent, onEndDragEvent;
    // The dragged rect still lies where it was let go.
    Event<UIRectDragHandler&, RectTransform*, Camera*> DragEnded;

    void OnPointerDown(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    // Disabling may come in mid-drag or with no drag at all, so PutBack has to cope with both.
    void OnDisabled() override { PutBack(); }

private:
    Canvas* NearestCanvas() const;
    RectTransform* ParentForClone(const RectTransform& target) const;
    RectTransform* MakeClone(const RectTransform& target);
    void MatchCloneToTarget(RectTransform& clone, const RectTransform& target) const;
    void PrepareCloneVisuals(SceneObject& clone) const;
    void ClampInsideBoundary();
    void HideTarget(SceneObject& target);
    void PutBack();

    Ref<RectTransform> dragTarget;    // the own rect when empty
    Ref<Canvas> rootCanvas;           // the nearest one when empty
    Ref<RectTransform> dragBoundary;  // the target's parent when empty
    Ref<RectTransform> cloneParent;   // the canvas when empty
    std::string identifier;
    bool dragOnX = true, dragOnY = true;
    bool clampToBoundary = true;
    bool bringToFrontOnDrag = true;
    bool useCloneWhileDragging = true;
    bool hideOriginalWhileDragging = false;
    bool disableCloneRaycasts = true;
    bool disableCloneButtons = true;
    bool hideCloneMaskGraphic = true;
    bool disableCloneMaskComponents = true;

    struct GroupLook {
        float alpha = 1;
        bool interactable = true, blocksHits = true;
    };
    // From here on the fields are left out of the description below, unlike the settings above.
    Ref<RectTransform> activeDragRect;
    Ref<SceneObject> dragClone;
    Ref<CanvasGroup> hiddenGroup;
    GroupLook originalLook;
    Ref<Camera> eventCamera;
    Vector3 pointerOffset;
    Ref<UIRectDragManager> dragManager;
    // The lists are bases, public, protected and private members. A new setting has to be added to
    // the last one too, or code that reads the description does not see it.
    BOOST_DESCRIBE_CLASS(UIRectDragHandler, (Component), (onPointerDown, onBeginDragEvent, onDragEvent, onEndDragEvent),
                         (),
                         (dragTarget, rootCanvas, dragBoundary, cloneParent, identifier, dragOnX, dragOnY,
                          clampToBoundary, bringToFrontOnDrag, useCloneWhileDragging, hideOriginalWhileDragging,
                          disableCloneRaycasts, disableCloneButtons, hideCloneMaskGraphic, disableCloneMaskComponents))
};

}
