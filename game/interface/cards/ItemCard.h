#pragma once

#include <functional>

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"
#include "game/rules/inventory/ItemData.h"

namespace Tolvane {

using namespace Engine;

struct ItemTableRow;

// Base of the cards that show what the player owns or gets: a picture on the ground of its quality. A card may be
// filled before it was ever active, and again and again:
//
//     row.GetComponent<ItemCard>()->Refresh(item, [this](SceneObject& card, ItemData& item) { Choose(item); });
//
// Rewards that lie in no inventory yet are shown the same way:
//
//     ItemData coins(CurrencyController::CoinItemId);
//     coins.Count = 50;
//     card.Refresh(&coins);
//
// "Widgets/Item Card" is for everything that is counted, "Widgets/Equip Card" for weapons and gear.
class ItemCard : public Component {
public:
    using ItemClicked = std::function<void(SceneObject& card, ItemData& item)>;

    // Without an item the card is cleared.
    void Refresh(ItemData* item, ItemClicked onItemClicked = {});
    // What the player has just got. A weapon or a piece of gear looks as it does in the backpack: its bonuses count.
    void RefreshAsReward(int itemId, int count);
    void Clear();
    // Something that is no item, such as the cards of a hero.
    void RefreshAsPicture(Sprite* picture, std::string name, Rarity rarity);
    // Empty once the item is gone; presses are told only until then.
    ItemData* BoundItem() const { return boundItem.Get(); }

    void Click();  // as a press does

    Sprite* Picture() const { return icon->CurrentSprite(); }
    Label* NameText() const { return nameText.Get(); }  // empty where the template has no place for a name

    void OnCreated() override;

protected:
    // The row is empty for what the item table does not know.
    virtual void ShowItem(const ItemData& item, const ItemTableRow* row) = 0;
    virtual void ShowNothing() = 0;
    void ShowPicture(const ItemTableRow* row);
    void ShowRarity(int rarity);
    void SetPictureScale(float scale) { icon->Object().SetLocalScale(scale); }
    void Unbind();

private:
    Ref<ItemData> boundItem;
    std::int64_t shownKey = 0;  // of the latest item
    ItemClicked itemClicked;
    Ref<Image> icon;
    Ref<ImageSwitcher> face, mark;  // by quality, lowest first
    Ref<Label> nameText;
    BOOST_DESCRIBE_CLASS(ItemCard, (Component), (), (), (icon, face, mark, nameText))
};

}
