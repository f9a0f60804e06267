/*
 * Moves a content rect inside a viewport by finger, wheel or glide, and tells listeners when the
 * scroll position changes. Drag events place the content at once and add up the way in pulled; the
 * release just clears finger. AdvanceAll, meant to run once a frame, then measures the finger's
 * speed from pulled, or lets the content glide on and return from beyond its end. MoveContent
 * keeps placed equal to the content's position, so Advance can tell a move made elsewhere and
 * stops the glide for it.
 */
#include "engine/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/layout/Layout.h"

namespace Engine {

ENGINE_COMPONENT(ScrollView)

namespace {

constexpr float GlideLeftAfterSecond = 0.135f;  // part of the speed
constexpr float ReturnSeconds = 0.1f;           // from beyond an end
constexpr float SlowestGlide = 1;
constexpr float FinestAim = 100;       // how fast a card may move so that one still taps it
constexpr float FingerMemory = 0.05f;  // seconds; whoever rests before he lifts the finger leaves the content still
constexpr float WheelStep = 120;

std::vector<Ref<ScrollView>> views;

// The farther the content is pulled beyond its end, the less it follows.
float Stretched(float way, float viewLength) {
    if (viewLength <= 0) return 0;
    // Approaches the view's length without reaching it: in a view 1000 long, a way of 1000 gives
    // 355 and one of 100 gives 52.
    float pulled = (1 - 1 / (std::abs(way) * 0.55f / viewLength + 1)) * viewLength;
    return way < 0 ? -pulled : pulled;
}

}

void ScrollView::OnEnabled() {
    if (std::ranges::find(views, Ref<ScrollView>(this)) == views.end()) views.push_back(this);
    if (content) placed = content->AnchoredPosition();
}

void ScrollView::OnDisabled() {
    finger.reset();
    pulled = {};
    velocity = {};
}

bool ScrollView::IsMoving() const { return velocity.SquaredLength() > FinestAim * FinestAim; }

// Contents smaller than the view count as large as the view, from their start on.
Rect ScrollView::ContentInViewport() const {
    Rect view = Viewport()->LocalRect(), inside = Viewport()->BoundsOf(*content);
    if (inside.height < view.height) {
        // The top edge stays: content 300 high in a view of 500 is extended downwards by 200.
        inside.y -= view.height - inside.height;
        inside.height = view.height;
    }
    inside.width = std::max(inside.width, view.width);
    return inside;
}

Vector2 ScrollView::Overshoot(Vector2 way) const {
    // The way that would bring the content's edge back to the view's after a move by way: a left
    // edge 30 inside the view gives -30. As the content counts as at least as large as the view,
    // at most one end per axis can lie open.
    Vector2 back;
    if (movement == Movement::Unrestricted) return back;
    Rect view = Viewport()->LocalRect(), inside = ContentInViewport();
    inside.x += way.x;
    inside.y += way.y;
    constexpr float Tolerance = 0.01f;
    if (horizontal) {
        if (inside.x > view.x + Tolerance) back.x = view.x - inside.x;
        else if (inside.Right() < view.Right() - Tolerance) back.x = view.Right() - inside.Right();
    }
    if (vertical) {
        if (inside.Top() < view.Top() - Tolerance) back.y = view.Top() - inside.Top();
        else if (inside.y > view.y + Tolerance) back.y = view.y - inside.y;
    }
    return back;
}

bool ScrollView::HasMoreToShow() const {
    if (!content) return false;
    if (movement == Movement::Unrestricted) return true;
    constexpr float Tolerance = 0.01f;
    Rect view = Viewport()->LocalRect(), inside = ContentInViewport();
    return (horizontal && inside.width > view.width + Tolerance) ||
           (vertical && inside.height > view.height + Tolerance);
}

Vector2 ScrollView::Position() const {
    if (!content) return {0, 1};
    Rect view = Viewport()->LocalRect(), inside = ContentInViewport();
    float roomX = inside.width - view.width, roomY = inside.height - view.height;
    // 0 is the left and lower end, 1 the right and upper one; beyond an end the value leaves this
    // range. Without room to scroll it stays at the start, left and top.
    return {roomX > 0.01f ? (view.x - inside.x) / roomX : 0, roomY > 0.01f ? (view.y - inside.y) / roomY : 1};
}

void ScrollView::Reveal(const RectTransform& part, float coveredAtEnd) {
    Layout::LayOutNow(*content);
    Rect room = Viewport()->LocalRect(), bounds = Viewport()->BoundsOf(part);
    // Up by what lies below the free room, down by what lies above it: a lower edge at -50, a view
    // from 0 and 20 covered give 70.
    float way = std::max(room.y + coveredAtEnd - bounds.y, 0.0f) - std::max(bounds.Top() - room.Top(), 0.0f);
    if (way == 0) return;
    StopMovement();
    content->SetAnchoredPosition(content->AnchoredPosition() + Vector2{0, way});
}

void ScrollView::SetPosition(Vector2 position) {
    if (!content) return;
    Rect view = Viewport()->LocalRect(), inside = ContentInViewport();
    Vector2 way{view.x - position.x * (inside.width - view.width) - inside.x,
                view.y - position.y * (inside.height - view.height) - inside.y};
    if (!horizontal) way.x = 0;
    if (!vertical) way.y = 0;
    MoveContent(content->AnchoredPosition() + way);
}

void ScrollView::MoveContent(Vector2 anchoredPosition) {
    content->SetAnchoredPosition(anchoredPosition);
    placed = anchoredPosition;
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (finger) return;
    // Without a leap by what a finger may slip.
    const EventSystem* system = EventSystem::Current();
    Vector2 way = event.position - event.pressPosition;
    float slip = system ? system->DragThreshold() * Canvas::Of(Object())->ScaleFactor() : 0;
    // The slip is taken off the way: with a slip of 10 and 25 pixels moved, the drag starts at 0.4
    // of the way. The inner 1 avoids a division by zero.
    Take(event, event.pressPosition + way * std::min(slip / std::max(way.Length(), 1.0f), 1.0f));
}

void ScrollView::Take(const PointerEvent& event, Vector2 from) {
    if (event.button != MouseButton::Left || !content) return;
    std::optional<Vector2> point = Viewport()->ScreenToLocal(from, event.pressCamera.Get());
    if (!point) return;
    finger = event.pointer;
    dragStart = *point;
    contentStart = placed = content->AnchoredPosition();
    lately = {};
}

void ScrollView::OnDrag(const PointerEvent& event) {
    if (!finger) Take(event, event.position - event.movement);  // the other finger has gone
    if (finger != event.pointer || !content) return;
    std::optional<Vector2> point = Viewport()->ScreenToLocal(event.position, event.pressCamera.Get());
    if (!point) return;
    // Counted from the start of the drag, so rounding and the resistance at an end do not add up.
    Vector2 present = content->AnchoredPosition(), goal = contentStart + *point - dragStart;
    if (!horizontal) goal.x = present.x;
    if (!vertical) goal.y = present.y;
    Vector2 back = Overshoot(goal - present);
    goal += back;
    if (movement == Movement::Elastic) {
        Vector2 view = Viewport()->Size();
        goal -= {Stretched(back.x, view.x), Stretched(back.y, view.y)};
    }
    pulled += goal - present;
    MoveContent(goal);
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (finger == event.pointer) finger.reset();
}

void ScrollView::Turn(Vector2 wheel) {
    if (!content) return;
    Vector2 way{horizontal ? -wheel.x * WheelStep : 0, vertical ? -wheel.y * WheelStep : 0};
    // A plain wheel also moves a view that scrolls sideways only.
    if (horizontal && !vertical) way.x -= wheel.y * WheelStep;
    velocity = {};
    MoveContent(content->AnchoredPosition() + way + Overshoot(way));
}

void ScrollView::AdvanceAll() {
    std::erase_if(views, [](const Ref<ScrollView>& view) { return !view; });
    // Goes over a copy, because listeners of Changed may enable other views, which adds to the
    // list.
    for (const Ref<ScrollView>& view : std::vector(views))
        if (view && view->IsActiveAndEnabled() && view->content) view->Advance(Time::UnscaledDelta());
}

void ScrollView::Advance(float seconds) {
    if (content->AnchoredPosition() != placed) velocity = {};  // moved by somebody else, who wants it there
    placed = content->AnchoredPosition();
    // The last movement and the release arrive together.
    if (finger || pulled != Vector2::Zero) MeasureFinger(seconds);
    else Glide(seconds);
    Vector2 position = Position();
    if (position == toldPosition) return;
    toldPosition = position;
    Changed.Raise(position);
}

void ScrollView::MeasureFinger(float seconds) {
    Vector2 way = std::exchange(pulled, {});
    // The time the last way takes at the speed so far: 5 units at 1000 a second take 0.005 s, so a
    // frame of 0.016 s has 0.011 s left to glide.
    float speed = velocity.Length(), needed = speed > 0 ? Dot(way, velocity) / (speed * speed) : seconds;
    // Lifted in the middle of a frame it has not become slower: the content glides for the rest of it.
    if (!finger && needed > 0 && needed < seconds) return Glide(seconds - needed);
    // An average in which older movement fades: after 0.05 s it counts about 37 percent, so a
    // resting finger brings the speed down towards 0.
    float kept = std::exp(-seconds / FingerMemory);
    lately = {lately.way * kept + way, lately.seconds * kept + seconds};
    if (inertia && lately.seconds > 0) velocity = lately.way / lately.seconds;
}

void ScrollView::Glide(float seconds) {
    Vector2 back = Overshoot();
    if (seconds <= 0 || (velocity == Vector2::Zero && back == Vector2::Zero)) return;
    Vector2 way{AdvanceAlong(velocity.x, back.x, seconds), AdvanceAlong(velocity.y, back.y, seconds)};
    if (movement == Movement::Clamped) way += Overshoot(way);
    MoveContent(placed + way);
}

float ScrollView::AdvanceAlong(float& speed, float overshoot, float seconds) const {
    if (movement == Movement::Elastic && overshoot != 0) {
        // A damped spring without swing, whatever the frame rate.
        float pull = 2 / ReturnSeconds, offset = -overshoot;
        float push = (speed + pull * offset) * seconds, fading = std::exp(-pull * seconds);
        speed = (speed - pull * push) * fading;
        // From 100 beyond the end at speed 0, after 0.1 s push is 200 and fading 0.135, which
        // leaves about 41.
        float left = (offset + push) * fading;
        if (std::abs(left) < 0.1f) left = speed = 0;
        return left - offset;
    }
    if (!inertia) speed = 0;
    // As far in a long frame as in many short ones.
    static const float fading = -std::log(GlideLeftAfterSecond);
    // The integral of the fading speed over the frame: from 1000 a second, one second covers about
    // 432 and leaves a speed of 135.
    float way = speed * (1 - std::exp(-fading * seconds)) / fading;
    speed -= fading * way;
    if (std::abs(speed) < SlowestGlide) speed = 0;
    return way;
}

}
