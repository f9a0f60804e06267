#pragma once

#include <optional>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/interface/cards/PriceTag.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/rules/inventory/CurrencyAmount.h"

namespace Tolvane {

using namespace Engine;

// The foot of an upgrade card: a mark for each upgrade, lit when it is taken, and the price of the next one.
class UpgradeOffer : public Component {
public:
    struct State {
        int taken = 0, all = 0;
        std::optional<CurrencyAmount> next = std::nullopt;  // nothing at the last upgrade
        bool isSelected = false;                            // a gamepad presses the button of the selected card
        const char* word = "label_upgrade";
    };
    void Show(const State& state);
    // Takes the price; false when the player lacks it.
    static bool TryPay(const CurrencyAmount& price);

    Button& BuyButton() const { return *upgradesBuyButton; }
    const std::vector<Ref<Image>>& Marks() const { return upgradesStatesImages; }

private:
    std::vector<Ref<Image>> upgradesStatesImages;
    Color upgradeStateActiveColor, upgradeStateInactiveColor;
    Ref<Button> upgradesBuyButton;
    Ref<PriceTag> price;
    Ref<LocalizedRichText> upgradesText;
    Ref<SceneObject> upgradesMaxObject;
    BOOST_DESCRIBE_CLASS(UpgradeOffer, (Component), (), (),
                         (upgradesStatesImages, upgradeStateActiveColor, upgradeStateInactiveColor, upgradesBuyButton,
                          price, upgradesText, upgradesMaxObject))
};

}
