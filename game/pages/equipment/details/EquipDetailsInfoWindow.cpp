/*
 * Supplies what is particular to gear on a details page: the items to browse through, whether one
 * is worn, and how header, statistics and bonuses are drawn. Show opens the page first and then
 * binds the item to the page it gets back. Statistics use as many repeated rows as there are
 * attributes, while bonuses go into a fixed list of places. Buffs are kept out of those places and
 * are left to the talent list.
 */
#include "game/pages/equipment/details/EquipDetailsInfoWindow.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/BackpackNavigation.h"
#include "game/pages/equipment/details/ItemDetailsAttrView.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/weapons/WeaponDamage.h"
#include "game/rules/weapons/WeaponUpgradeChecker.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EquipDetailsInfoWindow)

void EquipDetailsInfoWindow::Show(ItemData& item) {
    UIController::ShowPage<EquipDetailsInfoWindow>();
    if (auto* page = UIController::GetPage<EquipDetailsInfoWindow>()) page->BindItem(item);
}

std::vector<ItemData*> EquipDetailsInfoWindow::BuildBrowseList() const {
    return InventoryFlowRuntime::Model().GetItemDatas(InventoryTab::Equipment);
}

bool EquipDetailsInfoWindow::IsEquipped(const ItemData& item) const { return EquipmentWearSlots::IsWorn(item); }

void EquipDetailsInfoWindow::ShowHeader(const ItemData& item) {
    ItemDetailsPage::ShowHeader(item);
    const ItemTableRow* row = ItemTable::Get(item.ItemId);
    // An item without a table row gets an empty icon name.
    ItemPicture::Show(*showItemIcon, row ? row->Icon : "");
    powerCountText->SetText(LanguageTable::Format("ui-ItemInfo-Power-Number", EquipItemView::PowerOf(item)));
}

void EquipDetailsInfoWindow::ShowStatistics(const ItemData& item) {
    const std::vector<WeaponShowAttr>& shown = ShownAttributes(item);
    statisticsPanelRoot->SetActive(!shown.empty());
    // Has to come before the loop, which takes child i for attribute i.
    RepeatedChild::Show(*statisticsRoot, static_cast<int>(shown.size()));
    for (std::size_t i = 0; i < shown.size(); ++i) {
        auto& row = *statisticsRoot->Child(static_cast<int>(i)).GetComponent<ItemDetailsAttrView>();
        const WeaponShowAttr& attribute = shown[i];
        if (attribute.AttrId != AttributeIndexId::Damage) {
            row.Refresh(AttributeIdOf(attribute), attribute.Value, 0);
            continue;
        }
        // For damage the attribute's value is a base that the level multiplies: a base of 100 with
        // multipliers of 1.2 now and 1.3 at the next level gives 120 and a rise of 10.
        auto damageAt = [&](int level) {
            return static_cast<float>(attribute.Value) * WeaponDamage::LevelMultiplier(item, level);
        };
        float damage = damageAt(item.Level);
        // Otherwise the rise is 0, and the row then hides its rise.
        bool canRise = CanLevelUp() && !WeaponUpgradeChecker::IsMaxLevel(item);
        row.Refresh(AttributeIdOf(attribute), damage, canRise ? damageAt(item.Level + 1) - damage : 0);
    }
}

void EquipDetailsInfoWindow::ShowTerms(const std::vector<TermEntry>& terms) {
    bool hasTalents =
        std::ranges::any_of(terms, [](const TermEntry& term) { return term.Kind == TermEntryKind::Buff; });
    propertyTitleRoot->SetActive(hasTalents);
    talentTermListView->Object().SetActive(hasTalents);
    talentTermListView->Refresh(terms);

    std::vector<TermEntry> values = terms;
    // Done on a copy, because the talent list above is given the full terms.
    std::erase_if(values, [](const TermEntry& term) { return term.Kind == TermEntryKind::Buff; });
    // Empty places tell what better gear brings; the ones beyond them are there only for those who have that much.
    constexpr std::size_t PlacesAlwaysShown = 3;
    for (std::size_t i = 0; i < equipAttrSlots.size(); ++i) {
        // One value keeps three places active, two of them empty; five values need five places.
        // Values beyond the last place are not shown.
        equipAttrSlots[i]->Object().SetActive(i < std::max(PlacesAlwaysShown, values.size()));
        if (i < values.size()) equipAttrSlots[i]->Refresh(values[i]);
        else equipAttrSlots[i]->SetEmpty();
    }
}

void EquipDetailsInfoWindow::OpenRecycling() { BackpackNavigation::ShowTakeApartPage(); }

}
