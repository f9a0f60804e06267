/*
 * Fills a pop-up with the details of one shop offer and opens it. Show builds a temporary item
 * from the goods and chooses by its type which card, statistics and texts appear, so what an
 * earlier offer left behind is hidden or overwritten.
 */
#include "game/pages/shop/GoodsNote.h"

#include <fmt/format.h>

#include "engine/scene/ComponentType.h"
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/rules/inventory/EquipmentTermRoller.h"
#include "game/rules/inventory/TermRoller.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/services/AudioController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GoodsNote)

namespace {

constexpr float HeightForWeapons = 740, HeightForOthers = 530;

}

void GoodsNote::OnCreated() {
    for (const Ref<Button>& button : closeButtons) button->Clicked.Add(this, [this] { popUp->Close(); });
}

// Closed without delay, so the pop-up is not still open when the object is enabled again.
void GoodsNote::OnDisabled() { popUp->CloseAtOnce(); }

void GoodsNote::Show(const ShopGoods& goods) {
    const ItemTableRow* row = ItemTable::Get(goods.item.itemId);
    // An unknown item leaves the note as it was and does not open it.
    if (!row) return;
    nameText->SetText(ItemTable::GetLocalizedNameByItemId(row->ItemId));
    qualityText->SetText(LanguageTable::Get(fmt::format("ui_quality_{}", row->Quality)));
    // Qualities count from 1, the switcher from 0: quality 3 selects index 2.
    qualityMark->SetIndex(row->Quality - 1);
    descriptionText->SetText(LanguageTable::Get(row->TextDesc));

    // Lives only during this call and never enters the inventory; the cards and statistics read
    // count and level from it.
    ItemData shown(row->ItemId);
    shown.Count = goods.item.amount;
    shown.Attributes.Set(AttrKeys::InitLevel, goods.level);
    bool isWeapon = ItemTable::IsWeaponBigType(row);
    bool isPiece = InventoryFlowModel::IsWeaponOrInstancedEquipmentBigType(row);
    pieceCard->Object().SetActive(isPiece);
    pileCard->Object().SetActive(!isPiece);
    if (isPiece) pieceCard->Refresh(&shown);
    else pileCard->Refresh(&shown);

    panel->SetHeight(isWeapon ? HeightForWeapons : HeightForOthers);
    statistics->SetActive(isWeapon);
    if (isWeapon)
        ItemDetailsInfoWindow::ShowStatistics(
            shown, statistics->GetComponentsInChildren<ItemDetailsAttrView>(Include::Inactive));
    bonusesText->Object().SetActive(isPiece);
    if (isPiece)
        bonusesText->SetText(
            LanguageTable::Format("label_random_bonuses", isWeapon ? TermRoller::GetTermCount(row->Quality - 1)
                                                                   : EquipmentTermRoller::GetTermCount(row->Quality)));
    // Found by weapon id; goods without such a row lose the line about materials.
    const WeaponFragmentTypeRow* upgrades = WeaponFragmentTypeTable::Get(row->WeaponId);
    materialsText->Object().SetActive(upgrades);
    if (upgrades)
        materialsText->SetText(LanguageTable::Format("label_upgrade_parts",
                                                     ItemTable::GetLocalizedNameByItemId(upgrades->FragmentItemID)));
    // Opened last, when the texts and the height are already right.
    popUp->Open();
    AudioController::PlayPanelOpenSound();
}

}
