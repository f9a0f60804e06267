#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/PopUpPanel.h"

namespace Tolvane {

using namespace Engine;

class WorkshopItemView;

// Asks how many of a material go on the bench.
class WorkshopAmountPanel : public Component {
public:
    // Told once, unless the player closes the panel or chooses none.
    void Open(int itemId, int most, std::function<void(int amount)> onConfirmed);
    void CloseAtOnce();

    void OnCreated() override;

private:
    void ShowAmount(float amount);
    void OnConfirmClicked();
    void OnCloseClicked();

    Ref<PopUpPanel> panel;
    Ref<WorkshopItemView> item;
    Ref<Slider> slider;
    Ref<Label> countText;
    Ref<Button> confirmButton, closeButton, ground;
    std::function<void(int)> confirmed;
    BOOST_DESCRIBE_CLASS(WorkshopAmountPanel, (Component), (), (),
                         (panel, item, slider, countText, confirmButton, closeButton, ground))
};

}
