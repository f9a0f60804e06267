#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// One place for a parcel in the lobby: empty, waiting, running, to be opened for a price, or ready, which moves.
class ChestSlotView : public Engine::Component {
public:
    void Refresh(int slotIndex);
    // While its parcel is still on the way the place looks empty.
    void SetArriving(bool isArriving) { arriving = isArriving; }

    Engine::Button& TapArea() const { return *tapArea; }
    Engine::Image& Icon() const { return *icon; }

    void OnDisabled() override;

private:
    void ShowReady(bool isReady);
    void ShowTime(int slotIndex, bool isRunning);
    void ShowPrice(int slotIndex);
    Engine::Routine Sweep();
    Engine::Routine Pulse();
    Engine::Routine MoveShine(float seconds);

    Engine::Ref<Engine::Button> tapArea;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::SceneObject> emptyPlace, readyBackground;
    Engine::Ref<Engine::RectTransform> openSign, shine;  // of a ready parcel
    Engine::Ref<Engine::SceneObject> timeSign, clock;
    Engine::Ref<Engine::Label> timeText;
    Engine::Ref<Engine::SceneObject> priceSign;
    Engine::Ref<Engine::Image> priceIcon;
    Engine::Ref<Engine::Label> priceText;

    bool arriving = false;
    Engine::RoutineHandle sweeping, pulsing;
    BOOST_DESCRIBE_CLASS(ChestSlotView, (Engine::Component), (), (),
                         (tapArea, icon, emptyPlace, readyBackground, openSign, shine, timeSign, clock, timeText,
                          priceSign, priceIcon, priceText))
};

}
