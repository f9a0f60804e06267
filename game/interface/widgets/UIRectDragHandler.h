#pragma once

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/WidgetEvent.h"

namespace Tolvane {

class UIRectDragManager;

// Lets the player drag a rect, or a copy of it that lies above everything else. A UIRectDragManager above it tells
// where it was dropped.
class UIRectDragHandler : public Engine::Component,
                          public Engine::IPointerDownHandler,
                          public Engine::IBeginDragHandler,
                          public Engine::IDragHandler,
                          public Engine::IEndDragHandler {
public:
    const std::string& Identifier() const { return identifier; }
    void SetIdentifier(std::string newIdentifier) { identifier = std::move(newIdentifier); }
    Engine::RectTransform* DragTarget() const;
    Engine::RectTransform* ActiveDragRect() const { return activeDragRect.Get(); }  // what moves; empty between drags
    Engine::SceneObject& DragSourceObject() const;

    UIRectDragManager* DragManager() const { return dragManager.Get(); }
    void SetDragManager(UIRectDragManager* manager) { dragManager = manager; }

    Engine::WidgetEvent<const Engine::PointerEvent&> onPointerDown, onBeginDragEvent, onDragEvent, onEndDragEvent;
    // The dragged rect still lies where it was let go.
    Engine::Event<UIRectDragHandler&, Engine::RectTransform*, Engine::Camera*> DragEnded;

    void OnPointerDown(const Engine::PointerEvent& event) override;
    void OnBeginDrag(const Engine::PointerEvent& event) override;
    void OnDrag(const Engine::PointerEvent& event) override;
    void OnEndDrag(const Engine::PointerEvent& event) override;
    void OnDisabled() override { PutBack(); }

private:
    Engine::Canvas* NearestCanvas() const;
    Engine::RectTransform* ParentForClone(const Engine::RectTransform& target) const;
    Engine::RectTransform* MakeClone(const Engine::RectTransform& target);
    void MatchCloneToTarget(Engine::RectTransform& clone, const Engine::RectTransform& target) const;
    void PrepareCloneVisuals(Engine::SceneObject& clone) const;
    void ClampInsideBoundary();
    void HideTarget(Engine::SceneObject& target);
    void PutBack();

    Engine::Ref<Engine::RectTransform> dragTarget;    // the own rect when empty
    Engine::Ref<Engine::Canvas> rootCanvas;           // the nearest one when empty
    Engine::Ref<Engine::RectTransform> dragBoundary;  // the target's parent when empty
    Engine::Ref<Engine::RectTransform> cloneParent;   // the canvas when empty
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
    Engine::Ref<Engine::RectTransform> activeDragRect;
    Engine::Ref<Engine::SceneObject> dragClone;
    Engine::Ref<Engine::CanvasGroup> hiddenGroup;
    GroupLook originalLook;
    Engine::Ref<Engine::Camera> eventCamera;
    Engine::Vector3 pointerOffset;
    Engine::Ref<UIRectDragManager> dragManager;
    BOOST_DESCRIBE_CLASS(UIRectDragHandler, (Engine::Component),
                         (onPointerDown, onBeginDragEvent, onDragEvent, onEndDragEvent), (),
                         (dragTarget, rootCanvas, dragBoundary, cloneParent, identifier, dragOnX, dragOnY,
                          clampToBoundary, bringToFrontOnDrag, useCloneWhileDragging, hideOriginalWhileDragging,
                          disableCloneRaycasts, disableCloneButtons, hideCloneMaskGraphic, disableCloneMaskComponents))
};

}
