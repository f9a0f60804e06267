#pragma once

#include "engine/ui/Selectable.h"
#include "engine/ui/WidgetEvent.h"

namespace Engine {

//     <Image sprite="btn_main"/>
//     <Button/>
class Button final : public Selectable, public IPointerClickHandler {
public:
    WidgetEvent<> Clicked;

    // As if it had been pressed; nothing happens when it can't be used.
    void Click();

    void OnPointerClick(const PointerEvent& event) override;
    BOOST_DESCRIBE_CLASS(Button, (Selectable), (Clicked), (), ())
};

}
