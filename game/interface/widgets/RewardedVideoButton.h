#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/rules/inventory/CurrencyAmount.h"

namespace Tolvane {

using namespace Engine;

// Earns something for an advertisement, or for coins or diamonds where advertisements are off.
//
//     button->Init([this](bool isEarned) { if (isEarned) Double(); }, {CurrencyType::Diamonds, 20});
class RewardedVideoButton : public Component {
public:
    using SimpleBoolCallback = std::function<void(bool isEarned)>;

    // Once. Clear comes before the next time.
    void Init(SimpleBoolCallback completeCallback, CurrencyAmount price);
    void SetPrice(CurrencyAmount price);
    void Clear();  // hides it, too
    Engine::Button* Button() const { return button.Get(); }

    std::function<CurrencyAmount()> GetCurrentPrice;  // for prices that change; amounts below 1 mean the set price
    std::function<int()> GetEffectiveBalance;         // what the player can pay with, when it isn't the wallet alone

private:
    bool IsPaid() const;
    CurrencyAmount PriceNow() const;
    bool CanPay(const CurrencyAmount& price) const;
    void Redraw();
    void ShowPrice();
    void OnItemUpdated(int itemId, int count);
    void OnButtonClicked();
    bool Pay();
    void Complete(bool isEarned);

    Ref<Image> backgroundImage;
    Ref<Sprite> activeBackgroundSprite, blockedBackgroundSprite;
    Ref<SceneObject> adsContentObject;
    std::string rewardedAdSlotAlias;  // blank: any place
    Ref<SceneObject> currencyContentObject;
    Ref<Image> currencyIconImage;
    Ref<Label> currencyText;

    Ref<Engine::Button> button;
    CurrencyAmount currencyPrice;
    SimpleBoolCallback completeCallback;
    bool isInitialised = false;
    BOOST_DESCRIBE_CLASS(RewardedVideoButton, (Component), (), (),
                         (backgroundImage, activeBackgroundSprite, blockedBackgroundSprite, adsContentObject,
                          rewardedAdSlotAlias, currencyContentObject, currencyIconImage, currencyText))
};

}
