#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/WidgetEvent.h"

namespace Engine {

// A switch: a press turns it on or off.
class Toggle final : public Selectable, public IPointerClickHandler {
public:
    WidgetEvent<bool> Changed;

    bool IsOn() const { return on; }
    void SetOn(bool isOn);
    void SetOnSilently(bool isOn);  // raises nothing

    void OnEnabled() override;
    void OnPointerClick(const PointerEvent& event) override;

private:
    void ShowMark() const;

    bool on = false;
    Ref<Graphic> mark;  // seen while it is on, with everything below it
    BOOST_DESCRIBE_CLASS(Toggle, (Selectable), (Changed), (), (on, mark))
};

}
