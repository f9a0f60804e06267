/*
 * Draws one offer on a card whose parts may be absent, so optional ones are tested before use.
 * ApplyReward sets the whole offer, ApplyItem swaps the item and leaves the amount, and SetState
 * decides on colour and button.
 */
#include "game/pages/shop/ShopCard.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ShopCard)

void ShopCard::ApplyReward(const ShopItemConfigRow& row, bool isDoubled) {
    ItemAmount goods = row.Goods();
    // Piles of coins and diamonds are drawn on the card itself.
    if (row.ItemShow) ApplyPicture(goods.itemId);
    if (countText) countText->SetText(LocalizedNumberFormatter::Format(goods.amount * (isDoubled ? 2 : 1)));
    if (nameText) nameText->SetText(ItemTable::GetLocalizedNameByItemId(goods.itemId));
    // Cards without the icon end here; where it exists, plainCount has to exist too. A doubled 50
    // shows 100 as the count and "50 →" beside it.
    if (!doubleIcon) return;
    doubleIcon->SetActive(isDoubled);
    plainCount->Object().SetActive(isDoubled);
    plainCount->SetText(LocalizedNumberFormatter::Format(goods.amount) + " →");
}

void ShopCard::ApplyItem(int itemId) {
    ApplyPicture(itemId);
    if (nameText) nameText->SetText(ItemTable::GetLocalizedNameByItemId(itemId));
}

void ShopCard::ApplyPicture(int itemId) {
    const ItemTableRow* item = ItemTable::Get(itemId);
    if (!item) return;
    // Without a picture to load, the previous one stays.
    if (auto* picture = item->Icon.empty() ? nullptr : Resources::Load<Sprite>(item->Icon))
        rewardIcon->SetSprite(picture);
    for (const Ref<ImageSwitcher>& part : quality) part->SetIndex(item->Quality - 1);
    if (fragmentMark) fragmentMark->SetActive(item->BigType == BigType::Fragment);
}

void ShopCard::SetLevelText(std::string text) {
    if (levelText) levelText->SetText(std::move(text));
}

// The grey is written only when it changes; isGrey remembers the last state.
void ShopCard::SetState(bool isUsedUp, bool canBePressed) {
    // The group writes to the button as well, so it comes first.
    if (std::exchange(isGrey, isUsedUp) != isUsedUp) GetComponent<UIGrayscaleGroup>()->SetGrayscale(isUsedUp);
    // When it comes back has to be read.
    if (isUsedUp) price->Text().SetColor(Color::White);
    // Used up wins, even if the caller says the card can be pressed.
    BuyButton().SetInteractable(canBePressed && !isUsedUp);
}

}
