#pragma once

#include <array>
#include <optional>

#include "engine/core/Rect.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

class Camera;
class Canvas;
class CanvasGroup;
class Graphic;
class LayoutElement;
class LayoutGroup;
class Mask;
class RectMask;
class SizeFitter;

// The place and size of an interface object. Its edges hang on anchors, which are fractions of the parent's rect, so it
// follows when the parent changes. Every answer is worked out from the anchors at that moment: it is right before the
// first layout, while the object is inactive and below a canvas that is off.
//
// In templates a page writes its rects as one attribute. Positions are the middle of the rect, counted from the named
// point of the parent, x to the right, y up; pages are 1080 wide and 1920 or more high:
//
//     <Object name="Title" rect="top 0 -68 300 88">               from the middle of the parent's upper edge
//     <Object name="Close" rect="top right -92 -100 116 112">     from a corner; without words: from the middle
//     <Object name="BG" rect="fill">                              as large as the parent
//     <Object name="List" rect="fill 40 24 40 0">                 margins: left, top, right, bottom; or one for all
//     <Object name="Bar" rect="wide bottom 100 200">              as wide as the parent: y, height, perhaps a margin
//     <Object name="Side" rect="tall left 60 120">                as high as the parent: x, width, perhaps a margin
//     <Object name="Box" rect="screen bottom -339 591 322 246">   counted on the page, wherever the parent lies
//     <Object name="Fill" rect="-40 0 200 20" pivot="0 0.5">      the same rect; it grows from its left edge
//
// content/templates/Widgets holds buttons, titles, lists and more to put pages together from.
class RectTransform final : public Component, public IPlacement {
public:
    // Of an object; empty when it has none.
    static RectTransform* Of(const SceneObject& object) { return static_cast<RectTransform*>(object.Placement()); }
    // The same, added when missing.
    static RectTransform& Ensure(SceneObject& object);

    // 0, 0 is the parent's lower left corner, 1, 1 its upper right one.
    Vector2 AnchorMin() const { return anchorMin; }
    Vector2 AnchorMax() const { return anchorMax; }
    void SetAnchors(Vector2 low, Vector2 high);  // keeps position and size difference, so the rect may move and grow
    // The point of the rect that it is placed, turned and scaled by.
    Vector2 Pivot() const { return pivot; }
    void SetPivot(Vector2 newPivot);         // keeps the anchored position, so the rect moves
    void SetPivotInPlace(Vector2 newPivot);  // keeps the rect where it is; an axis of size 0 keeps its pivot

    // From the anchors to the pivot.
    Vector2 AnchoredPosition() const { return anchoredPosition; }
    void SetAnchoredPosition(Vector2 position);

    // What the rect is larger than the distance between its anchors.
    Vector2 SizeDifference() const { return sizeDifference; }
    void SetSizeDifference(Vector2 difference);
    // The edges, counted from the anchors.
    Vector2 LowerOffset() const { return anchoredPosition - sizeDifference * pivot; }
    Vector2 UpperOffset() const { return anchoredPosition + sizeDifference * (Vector2::One - pivot); }
    void SetOffsets(Vector2 lower, Vector2 upper);

    // The size itself, whatever the anchors are.
    Vector2 Size() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(Vector2 size);
    void SetWidth(float width);
    void SetHeight(float height);

    // In the own space: the pivot is 0, 0.
    Rect LocalRect() const;
    // Lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;
    Vector3 WorldCenter() const;
    // The box around another rect, in this one's space.
    Rect BoundsOf(const RectTransform& other) const;

    // Points on the screen are pixels, y up. Pass the camera of the canvas, or none for an overlay canvas, whose world
    // is the screen itself. Empty when the point's ray misses the plane of this rect.
    std::optional<Vector3> ScreenToWorld(Vector2 screenPoint, const Camera* camera) const;
    std::optional<Vector2> ScreenToLocal(Vector2 screenPoint, const Camera* camera) const;
    bool ContainsScreenPoint(Vector2 screenPoint, const Camera* camera) const;
    static Vector2 WorldToScreen(Vector3 worldPoint, const Camera* camera);

    RectTransform* Parent() const;  // of the parent object, if that has one

    // For the engine: what else of the interface is on this object. Those components sign themselves in.
    struct Companions {
        Ref<Graphic> graphic;
        Ref<Canvas> canvas;
        Ref<CanvasGroup> group;
        Ref<RectMask> rectMask;
        Ref<Mask> mask;
        Ref<LayoutGroup> layoutGroup;
        Ref<SizeFitter> sizeFitter;
        Ref<LayoutElement> layoutElement;
    };
    Companions companions;

    // Draws everything below it a little lower, as on a pressed button. Places and presses stay as they are.
    float ContentDrop() const { return contentDrop; }
    void SetContentDrop(float units);

    // Its size has changed, and with it perhaps that of what stretches with it.
    void MarkResized();

    Vector3 PlacedPosition() const override;
    Vector3 PlacedScale(Vector3 authored) const override;
    void Place(Vector3 localPosition) override;
    void OnMoved() override;
    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnChildrenChanged() override;
    void OnDestroyed() override;

private:
    friend class Layout;
    const Canvas* ScreenCanvas() const;  // when this rect is the whole screen
    Rect ParentRect() const;
    Vector2 AnchorPoint(const Rect& parent) const;

    Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f};
    Vector2 pivot{0.5f, 0.5f};
    Vector2 anchoredPosition;
    Vector2 sizeDifference{100, 100};
    float depth = 0;  // the z of the local position
    float contentDrop = 0;
    bool isLayoutStale = false, isResizeUntold = false;  // kept by Layout
    BOOST_DESCRIBE_CLASS(RectTransform, (Component), (), (),
                         (anchorMin, anchorMax, pivot, anchoredPosition, sizeDifference, depth))
};

}
