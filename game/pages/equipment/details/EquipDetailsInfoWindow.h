/*
 * Declares the gear variant of ItemDetailsPage: Show and BindItem are the ways in from outside,
 * and the private overrides give the base class its gear-specific answers.
 */
#pragma once

#include "game/pages/equipment/details/EquipAttrView.h"
#include "game/pages/equipment/details/ItemDetailsPage.h"
#include "game/pages/equipment/details/TalentTermListView.h"

namespace Tolvane {

using namespace Engine;

// The details of a piece of gear: EquipDetailsInfoWindow::Show(item).
class EquipDetailsInfoWindow : public ItemDetailsPage {
public:
    static void Show(ItemData& item);
    // Passes straight on to Bind; Show calls it once the page is open.
    void BindItem(ItemData& item) { Bind(item); }

private:
    std::vector<ItemData*> BuildBrowseList() const override;
    bool IsEquipped(const ItemData& item) const override;
    bool CanLevelUp() const override { return levelUpFeatureEnabled; }
    void ShowHeader(const ItemData& item) override;
    void ShowStatistics(const ItemData& item) override;
    void ShowTerms(const std::vector<TermEntry>& terms) override;
    void OpenRecycling() override;

    // Off by default. While it is off, CanLevelUp says no and the damage row announces no rise.
    bool levelUpFeatureEnabled = false;
    Ref<Image> showItemIcon;
    Ref<SceneObject> statisticsPanelRoot;
    Ref<TalentTermListView> talentTermListView;
    // Filled from the front; their number limits how many bonuses other than buffs can be seen.
    std::vector<Ref<EquipAttrView>> equipAttrSlots;
    BOOST_DESCRIBE_CLASS(EquipDetailsInfoWindow, (ItemDetailsPage), (), (),
                         (levelUpFeatureEnabled, showItemIcon, statisticsPanelRoot, talentTermListView, equipAttrSlots))
};

}
