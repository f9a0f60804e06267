/*
 * Works out an interface object's position and size from its anchors, pivot, anchored position and
 * size difference, going up through the parents for an answer instead of storing results. As the
 * object's placement it supplies the local position and scale through PlacedPosition and
 * PlacedScale, and Place turns a given position back into an anchored one. A canvas that covers
 * the screen takes its size from the pixels instead. Setters of place or size mark the object
 * moved when a value differs, and MarkResized tells the graphic, the layout and the stretched
 * children.
 */
#include "engine/ui/RectTransform.h"

#include <limits>

#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

ENGINE_COMPONENT(RectTransform)

namespace {

// Templates have no screen; their rects are worked out in this one.
constexpr Rect DesignPage{-Canvas::PageSize.x / 2, -Canvas::PageSize.y / 2, Canvas::PageSize.x, Canvas::PageSize.y};

// From one object's space into another's. What lies below that is followed from object to object: this holds while a
// page pops up and has no size in the world yet.
Matrix4 Between(const SceneObject& from, const SceneObject& to) {
    Matrix4 way;
    for (const SceneObject* object = &from; object != &to; object = object->Parent()) {
        // The other object does not lie above this one, so the way leads through the world after
        // all.
        if (!object) return to.ToLocal() * from.ToWorld();
        // Each parent's step is multiplied on the left, so the lowest object's own placement is
        // applied first.
        way = Matrix4::Compose(object->LocalPosition(), object->LocalRotation(), object->LocalScale()) * way;
    }
    return way;
}

}

RectTransform& RectTransform::Ensure(SceneObject& object) {
    if (RectTransform* present = Of(object)) return *present;
    if (RectTransform* present = object.GetComponent<RectTransform>()) {
        present->OnAttached();  // a copy whose components are just signing in
        return *present;
    }
    // Read before the transform is added: from then on the position follows from the anchors, and
    // setting it again turns it into an anchored position and a depth.
    Vector3 position = object.LocalPosition();
    RectTransform& added = object.AddComponent<RectTransform>();
    if (position != Vector3::Zero) object.SetLocalPosition(position);
    return added;
}

RectTransform* RectTransform::Parent() const {
    SceneObject* parent = Object().Parent();
    return parent ? Of(*parent) : nullptr;
}

const Canvas* RectTransform::ScreenCanvas() const {
    const Canvas* canvas = companions.canvas.Get();
    return canvas && !Object().IsTemplate() && canvas->CoversScreen() ? canvas : nullptr;
}

Rect RectTransform::ParentRect() const {
    if (const RectTransform* parent = Parent()) return parent->LocalRect();
    return Object().IsTemplate() ? DesignPage : Rect{};
}

Vector2 RectTransform::AnchorPoint(const Rect& parent) const {
    return parent.At(anchorMin + (anchorMax - anchorMin) * pivot);
}

Vector2 RectTransform::Size() const {
    if (const Canvas* screen = ScreenCanvas()) return screen->PixelSize() / screen->ScaleFactor();
    if (anchorMin == anchorMax) return sizeDifference;
    // In a parent 1080 wide, anchors from 0 to 1 and a difference of -80 give a width of 1000.
    return ParentRect().Size() * (anchorMax - anchorMin) + sizeDifference;
}

Rect RectTransform::LocalRect() const {
    Vector2 size = Size();
    return {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y};
}

Vector3 RectTransform::PlacedPosition() const {
    if (const Canvas* screen = ScreenCanvas(); screen && !screen->CurrentCamera()) {
        // The lower left corner then lies at pixel 0, 0 whatever the pivot is.
        Vector2 place = screen->PixelSize() * pivot;
        return {place.x, place.y, 0};
    }
    Vector2 place = AnchorPoint(ParentRect()) + anchoredPosition;
    return {place.x, place.y, depth};
}

Vector3 RectTransform::PlacedScale(Vector3 authored) const {
    const Canvas* screen = ScreenCanvas();
    return screen && !screen->CurrentCamera() ? Vector3::One * screen->ScaleFactor() : authored;
}

void RectTransform::Place(Vector3 localPosition) {
    // The reverse of PlacedPosition, with the anchors left as they are.
    anchoredPosition = Vector2{localPosition.x, localPosition.y} - AnchorPoint(ParentRect());
    depth = localPosition.z;
}

void RectTransform::SetAnchoredPosition(Vector2 position) {
    if (position == anchoredPosition) return;
    anchoredPosition = position;
    Object().MarkMoved();
}

void RectTransform::SetAnchors(Vector2 low, Vector2 high) {
    if (low == anchorMin && high == anchorMax) return;
    anchorMin = low;
    anchorMax = high;
    Object().MarkMoved();
    MarkResized();
}

void RectTransform::SetPivot(Vector2 newPivot) {
    if (newPivot == pivot) return;
    pivot = newPivot;
    Object().MarkMoved();
    MarkResized();  // what is drawn lies elsewhere about the pivot
}

void RectTransform::SetPivotInPlace(Vector2 newPivot) {
    Vector2 size = Size();
    if (size.x == 0) newPivot.x = pivot.x;
    if (size.y == 0) newPivot.y = pivot.y;
    // How far the pivot travels in the rect's own units: from 0.5 to 0 in a width of 200 that is
    // -100. Scaled and turned, it is added to the old position. The place must be worked out
    // before SetPivot, which itself moves the rect.
    Vector2 shift = (newPivot - pivot) * size;
    Vector3 scale = Object().LocalScale();
    Vector3 place = Object().LocalPosition() + Object().LocalRotation() * Vector3{shift.x * scale.x, shift.y * scale.y};
    SetPivot(newPivot);
    Object().SetLocalPosition(place);
}

void RectTransform::SetSizeDifference(Vector2 difference) {
    if (difference == sizeDifference) return;
    sizeDifference = difference;
    Object().MarkMoved();
    MarkResized();
}

void RectTransform::SetOffsets(Vector2 lower, Vector2 upper) {
    SetSizeDifference(upper - lower);
    // Reverses LowerOffset and UpperOffset: edges at -140 and 60 with a pivot of 0.5 give a
    // difference of 200 and an anchored position of -40.
    SetAnchoredPosition(lower + (upper - lower) * pivot);
}

void RectTransform::SetSize(Vector2 size) { SetSizeDifference(size - ParentRect().Size() * (anchorMax - anchorMin)); }

void RectTransform::SetWidth(float width) {
    SetSizeDifference({width - ParentRect().width * (anchorMax.x - anchorMin.x), sizeDifference.y});
}

void RectTransform::SetHeight(float height) {
    SetSizeDifference({sizeDifference.x, height - ParentRect().height * (anchorMax.y - anchorMin.y)});
}

std::array<Vector3, 4> RectTransform::WorldCorners() const {
    Rect rect = LocalRect();
    const Matrix4& toWorld = Object().ToWorld();
    auto corner = [&](float x, float y) { return toWorld.TransformPoint({x, y}); };
    return {corner(rect.x, rect.y), corner(rect.x, rect.Top()), corner(rect.Right(), rect.Top()),
            corner(rect.Right(), rect.y)};
}

Vector3 RectTransform::WorldCenter() const {
    Vector2 center = LocalRect().Center();
    return Object().LocalToWorld({center.x, center.y});
}

Rect RectTransform::BoundsOf(const RectTransform& other) const {
    Matrix4 toHere = Between(other.Object(), Object());
    Rect rect = other.LocalRect();
    Vector3 low{INFINITY, INFINITY, INFINITY}, high = -low;
    // When the other rect is turned, any corner may be the outermost, so two would not do.
    for (Vector2 corner : {rect.Low(), rect.High(), Vector2{rect.x, rect.Top()}, Vector2{rect.Right(), rect.y}}) {
        Vector3 place = toHere.TransformPoint({corner.x, corner.y});
        low = Min(low, place);
        high = Max(high, place);
    }
    return Rect::Between({low.x, low.y}, {high.x, high.y});
}

std::optional<Vector3> RectTransform::ScreenToWorld(Vector2 screenPoint, const Camera* camera) const {
    Ray ray = camera ? camera->ScreenToRay(screenPoint) : Ray{{screenPoint.x, screenPoint.y, 0}, Vector3::Forward};
    Vector3 normal = Object().Forward();
    float slope = Dot(ray.direction, normal);
    if (std::abs(slope) < 1e-6f) return std::nullopt;
    float distance = Dot(Object().Position() - ray.origin, normal) / slope;
    // Behind a camera nothing is hit; an overlay's ray starts at depth 0, and the rect may lie on
    // either side of it.
    if (camera && distance < 0) return std::nullopt;
    return ray.At(distance);
}

std::optional<Vector2> RectTransform::ScreenToLocal(Vector2 screenPoint, const Camera* camera) const {
    std::optional<Vector3> point = ScreenToWorld(screenPoint, camera);
    if (!point) return std::nullopt;
    const Matrix4& toWorld = Object().ToWorld();
    // Solves way = x * right + y * up without inverting the matrix, also for scaled or skewed
    // axes. With right (2, 0, 0), up (0, 2, 0) and way (6, 2, 0), normal is (0, 0, 4), area is 16
    // and the result is (48, 16) / 16 = (3, 1).
    Vector3 right = toWorld.Axis(0), up = toWorld.Axis(1), normal = Cross(right, up), way = *point - toWorld.Position();
    float area = normal.SquaredLength();
    if (area < std::numeric_limits<float>::min()) return std::nullopt;  // it has shrunk to nothing
    return Vector2{Dot(Cross(way, up), normal), Dot(Cross(right, way), normal)} / area;
}

bool RectTransform::ContainsScreenPoint(Vector2 screenPoint, const Camera* camera) const {
    std::optional<Vector2> point = ScreenToLocal(screenPoint, camera);
    return point && LocalRect().Contains(*point);
}

Vector2 RectTransform::WorldToScreen(Vector3 worldPoint, const Camera* camera) {
    if (camera) worldPoint = camera->WorldToScreen(worldPoint);
    return {worldPoint.x, worldPoint.y};
}

void RectTransform::SetContentDrop(float units) {
    if (contentDrop == units) return;
    contentDrop = units;
    Canvas::MarkChanged(Object());
}

void RectTransform::OnAttached() {
    // Ensure may call this ahead of time, so a second call must change nothing.
    if (Object().Placement() != this) Object().SetPlacement(this);
}

void RectTransform::OnEnabled() { Layout::MarkChildrenChanged(Parent()); }
void RectTransform::OnDisabled() { Layout::MarkChildrenChanged(Parent()); }

void RectTransform::OnDestroyed() {
    // The placement is cleared only when the object no longer finds this component; if another
    // placement has been set since, that one stays.
    bool isRemovedAlone = Object().GetComponent<RectTransform>() != this;
    if (isRemovedAlone && Object().Placement() == this) Object().SetPlacement(nullptr);
}

void RectTransform::OnChildrenChanged() {
    Canvas::MarkChanged(Object());
    Layout::MarkChildrenChanged(this);
}

void RectTransform::OnMoved() { Canvas::MarkChanged(Object()); }

void RectTransform::MarkResized() {
    if (Graphic* graphic = companions.graphic.Get()) graphic->MarkChanged();
    Layout::MarkResized(*this);
    // A child whose anchors coincide keeps its size whatever the parent does, so its branch is
    // left out.
    for (int i = 0; i < Object().ChildCount(); ++i)
        if (RectTransform* child = Of(Object().Child(i)); child && child->anchorMin != child->anchorMax)
            child->MarkResized();
}

}
