#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// One place for a parcel in the lobby: empty, not begun, running, to be opened for a price, or ready, which moves.
class ChestSlotView : public Component {
public:
    void Refresh(int slotIndex);
    // While its parcel is still on the way the place looks empty.
    void SetArriving(bool isArriving) { arriving = isArriving; }

    Button& TapArea() const { return *tapArea; }
    Image& Icon() const { return *icon; }

    void OnDisabled() override;

private:
    void ShowReady(bool isReady);
    void ShowDuration(int slotIndex);
    void ShowPrice(int slotIndex);
    Routine Sweep();
    Routine Pulse();
    Routine MoveShine(float seconds);

    Ref<Button> tapArea;
    Ref<Image> icon;
    Ref<SceneObject> emptyPlace, readyBackground;
    Ref<RectTransform> openSign, shine;  // of a ready parcel
    Ref<SceneObject> startSign;          // looks like a button, since nothing happens until it is pressed
    Ref<Label> startText;
    Ref<SceneObject> timeSign;
    Ref<Label> timeText;
    Ref<SceneObject> priceSign;
    Ref<Image> priceIcon;
    Ref<Label> priceText;

    bool arriving = false;
    RoutineHandle sweeping, pulsing;
    BOOST_DESCRIBE_CLASS(ChestSlotView, (Component), (), (),
                         (tapArea, icon, emptyPlace, readyBackground, openSign, shine, startSign, startText, timeSign,
                          timeText, priceSign, priceIcon, priceText))
};

}
