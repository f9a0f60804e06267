#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/WidgetEvent.h"

namespace Engine {

// A value between two ends, shown by a fill or a handle and changed by dragging. As a mere display it is not
// interactable.
//
//     <Object name="Volume" rect="0 0 340 56">
//         <Image sprite="bar_back"/>
//         <Slider fill="Fill" handle="Knob"/>
//         <Object name="Fill" rect="fill 6"><Image sprite="bar_gold"/></Object>
//         <Object name="Knob" rect="0 0 60 60"><Image sprite="slider_knob"/></Object>
//     </Object>
class Slider final : public Selectable, public IDragHandler {
public:
    WidgetEvent<float> Changed;

    float Value() const { return value; }
    void SetValue(float newValue);          // raises Changed when the value differs
    void SetValueSilently(float newValue);  // raises nothing
    float Fraction() const { return InverseLerp(low, high, value); }

    void SetRange(float newLow, float newHigh);
    float Low() const { return low; }
    float High() const { return high; }
    void SetWholeNumbers(bool whole);

    // Its right edge, or the fill amount of its image, follows the value. Without one nothing is written.
    RectTransform* FillRect() const { return fill.Get(); }
    void SetFillRect(RectTransform* rect);

    void OnEnabled() override;
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    float Allowed(float wanted) const;
    void Follow(const PointerEvent& event);
    void ShowValue();

    float low = 0, high = 1, value = 0;
    bool wholeNumbers = false;
    Ref<RectTransform> fill, handle;
    BOOST_DESCRIBE_CLASS(Slider, (Selectable), (Changed), (), (low, high, value, wholeNumbers, fill, handle))
};

}
