#pragma once

#include "engine/ui/Button.h"
#include "game/interface/cards/ImageSwitcher.h"
#include "game/interface/cards/PriceTag.h"
#include "game/interface/framework/UIGrayscaleGroup.h"

namespace Tolvane {

using namespace Engine;

// A card of the shop: what it gives, what that costs, and whether it can still be had. Only its price buys: a tap
// on the picture of something dear costs nothing.
// Its templates lie in content/templates/Shop; a part that a card has no use for is left out there.
class ShopCard : public Component {
public:
    // Picture, amount, name and the colours of its quality.
    void ApplyReward(const ShopItemConfigRow& row, bool isDoubled = false);
    void ApplyItem(int itemId);  // another item in the same amount
    PriceTag& Price() const { return *price; }
    void SetLevelText(std::string text);
    // Used up it is grey. It may also be waiting, in its own colours.
    void SetState(bool isUsedUp, bool canBePressed);

    Button& BuyButton() const { return *price->GetComponent<Button>(); }
    Button& LookButton() const { return *GetComponent<Button>(); }  // the rest of the card, where there is more to tell
    RectTransform& Picture() const { return rewardIcon->Transform(); }

private:
    void ApplyPicture(int itemId);

    Ref<Image> rewardIcon;
    Ref<Label> countText, nameText, levelText;
    std::vector<Ref<ImageSwitcher>> quality;  // lowest first
    Ref<SceneObject> fragmentMark;
    Ref<SceneObject> doubleIcon;
    Ref<Label> plainCount;  // what the doubled amount was made of
    Ref<PriceTag> price;
    bool isGrey = false;
    BOOST_DESCRIBE_CLASS(ShopCard, (Component), (), (),
                         (rewardIcon, countText, nameText, levelText, quality, fragmentMark, doubleIcon, plainCount,
                          price))
};

}
