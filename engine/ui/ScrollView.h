#pragma once

#include <boost/describe/enum.hpp>

#include "engine/ui/PointerEvents.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/WidgetEvent.h"

namespace Engine {

// Moves its content behind a viewport when it is dragged, and lets it glide on after a flick. It follows one finger.
//
//     <Object name="List" rect="fill 40">
//         <Image color="#FFFFFF00"/>                                 catches the finger between the cards
//         <ScrollView viewport="Viewport" content="Viewport/Content" horizontal="false"/>
//         <Object name="Viewport" rect="fill">
//             <RectMask/>
//             <Object name="Content" rect="wide top 0 100" pivot="0.5 1">
//                 <ColumnLayout spacing="8"/>
//                 <SizeFitter height="true"/>
//             </Object>
//         </Object>
//     </Object>
class ScrollView final : public Component, public IBeginDragHandler, public IDragHandler, public IEndDragHandler {
public:
    enum class Movement {
        Unrestricted,  // the content stays wherever it is put
        Elastic,       // it can be pulled beyond its ends and comes back
        Clamped
    };
    BOOST_DESCRIBE_NESTED_ENUM(Movement, Unrestricted, Elastic, Clamped)

    WidgetEvent<Vector2> Changed;  // the position, as below

    RectTransform* Content() const { return content.Get(); }
    RectTransform* Viewport() const { return viewport ? viewport.Get() : RectTransform::Of(Object()); }
    bool IsHorizontal() const { return horizontal; }
    bool IsVertical() const { return vertical; }
    bool HasMoreToShow() const;  // than is seen at once

    // 0 to 1: x from left to right, y from bottom to top, so 1 is the start of a list.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    float VerticalPosition() const { return Position().y; }
    void SetVerticalPosition(float position) { SetPosition({Position().x, position}); }
    // Moves up or down just as far as it takes to see this part of the content, clear of what lies over the list's end.
    void Reveal(const RectTransform& part, float coveredAtEnd = 0);

    void SetVelocity(Vector2 newVelocity) { velocity = newVelocity; }
    void StopMovement() { velocity = {}; }
    bool IsMoving() const;  // so fast that nobody aims at what lies in it
    Movement MovementType() const { return movement; }
    void SetMovementType(Movement type) { movement = type; }

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // For the engine. After layout: glides on, comes back from beyond its ends, and tells when it has moved.
    static void AdvanceAll();
    void Turn(Vector2 wheel);

private:
    void Take(const PointerEvent& event, Vector2 from);
    void Advance(float seconds);
    void MeasureFinger(float seconds);
    void Glide(float seconds);
    float AdvanceAlong(float& speed, float overshoot, float seconds) const;
    void MoveContent(Vector2 anchoredPosition);
    // What brings the content back inside its ends after moving by the given way.
    Vector2 Overshoot(Vector2 way = {}) const;
    Rect ContentInViewport() const;

    Ref<RectTransform> content, viewport;
    bool horizontal = true, vertical = true;
    Movement movement = Movement::Elastic;
    bool inertia = true;

    std::optional<std::int64_t> finger;  // the pointer that drags
    Vector2 dragStart, contentStart;
    struct Pull {
        Vector2 way;
        float seconds = 0;
    };
    Vector2 pulled;    // by the finger in this frame
    Pull lately;       // the older, the less it counts
    Vector2 velocity;  // units a second
    Vector2 placed;    // where this view last saw or put the content
    Vector2 toldPosition{-1, -1};
    BOOST_DESCRIBE_CLASS(ScrollView, (Component), (Changed), (),
                         (content, viewport, horizontal, vertical, movement, inertia))
};

}
