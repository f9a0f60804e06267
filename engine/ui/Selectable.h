#pragma once

#include <boost/describe/enum.hpp>

#include "engine/ui/Graphic.h"
#include "engine/ui/PointerEvents.h"
#include "engine/ui/Sprite.h"

namespace Engine {

// Tints that a control puts over its graphic, one for each state.
struct ControlColors {
    Color normal, highlighted{0.96f, 0.96f, 0.96f}, pressed{0.78f, 0.78f, 0.78f}, selected{0.96f, 0.96f, 0.96f},
        disabled{0.78f, 0.78f, 0.78f, 0.5f};
    float multiplier = 1;
    float fadeSeconds = 0.1f;
    bool operator==(const ControlColors&) const = default;
    BOOST_DESCRIBE_CLASS(ControlColors, (), (normal, highlighted, pressed, selected, disabled, multiplier, fadeSeconds),
                         (), ())
};

// Hears every click on its object and below it, before the control answers. Of several, only the nearest one is told.
class IClickListener {
public:
    virtual ~IClickListener() = default;
    virtual void OnClickBelow() = 0;
};

// Base of everything that can be pressed and used: buttons, sliders, toggles, text fields.
//
// While it is pressed, an image whose sprite has a twin called "<name>_down" shows that one, and while it can't be used
// its disabled sprite, if it has one. Where no such sprite shows the state, the transition decides how it is seen.
class Selectable : public Component, public IPointerDownHandler, public IPointerUpHandler, public IPointerExitHandler {
public:
    enum class Transition { None, Colors };
    BOOST_DESCRIBE_NESTED_ENUM(Transition, None, Colors)

    // The own switch, as last written.
    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool isInteractable);
    // The switch, the component and all groups above allow it.
    bool CanBeUsed() const;

    // What shows the state; without one of its own, the graphic on the same object.
    Graphic* TargetGraphic() const;
    Transition CurrentTransition() const { return transition; }
    void SetTransition(Transition newTransition);
    const ControlColors& Colors() const { return colors; }
    void SetColors(const ControlColors& newColors);

    // Shows the present state. Groups call it when they have changed.
    void ShowState();

    void OnPointerDown(const PointerEvent& event) override;
    void OnPointerUp(const PointerEvent& event) override;
    void OnPointerExit(const PointerEvent& event) override;
    void OnEnabled() override;
    void OnDisabled() override;

protected:
    // For controls that can be clicked: before anything comes of it.
    void TellClick() const;

private:
    bool IsSwitchedOff() const;
    Sprite* StateSprite() const;
    Color StateColor() const;
    Routine FadeTo(Ref<Graphic> graphic, Color goal);

    bool interactable = true;
    Transition transition = Transition::Colors;
    Ref<Graphic> targetGraphic;
    ControlColors colors;
    Ref<Sprite> disabledSprite;
    bool isPressed = false;
    Color shownColor;
    RoutineHandle fade;
    BOOST_DESCRIBE_CLASS(Selectable, (Component), (), (),
                         (interactable, transition, targetGraphic, colors, disabledSprite))
};

}
