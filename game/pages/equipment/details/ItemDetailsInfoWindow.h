#pragma once

#include <functional>

#include "engine/core/Event.h"
#include "game/interface/widgets/WeaponModelShowController.h"
#include "game/pages/equipment/details/ItemDetailsPage.h"

namespace Tolvane {

using namespace Engine;

class ItemDetailsAttrView;

// Which weapons the arrows lead to.
enum class ItemDetailsWeaponListMode : std::uint8_t {
    Unknown = 0,                            // all
    HudBarBySlotIndex = 1,                  // those on the bar, in its order
    InventoryWeaponsExcludingEquipped = 2,  // the others
};

// The details of a weapon:
//
//     ItemDetailsInfoWindow::Show(item, ItemDetailsWeaponListMode::HudBarBySlotIndex);
class ItemDetailsInfoWindow : public ItemDetailsPage {
public:
    static void Show(ItemData& item, ItemDetailsWeaponListMode mode);
    // Another weapon; without a mode the arrows go on through the same list.
    void BindItem(ItemData& item, std::optional<ItemDetailsWeaponListMode> mode = {});

    // What a weapon can do, on as many rows as there are.
    static void ShowStatistics(const ItemData& weapon, const std::vector<ItemDetailsAttrView*>& rows);

    static inline Event<ItemData&> OnItemLevelUpSuccess;

    // What hints point at; empty while it can't be seen.
    Button* GetLevelUpButton() const;
    Button* GetActiveLevelUpOrBreakThroughButton() const;
    SceneObject* StatisticsRoot() const { return statisticsRoot.Get(); }

    // For whoever shows something else than a piece of the backpack. The next BindItem takes all of it back.
    struct AttrLine {
        std::string attributeId;
        int currentValue = 0, increase = 0;
    };
    void RefreshHeader(const std::string& weaponName, const std::string& levelLine, const std::string& powerLine,
                       const std::string& propertyTitle);
    void SetPartsPanelLevelLine(const std::string& text) { partsPanelLevelText->SetText(text); }
    void SetNeedMaterial(Sprite* icon, const std::string& countLine);  // in place of what the next level takes
    void SetCompareIcons(Sprite* primary, Sprite* secondary);
    void RefreshAttrSlots(const std::vector<AttrLine>& lines);
    // The button for comparing is there only for who has a use for it.
    void ConfigureButtons(std::function<void()> onClose, std::function<void()> onCompare,
                          std::function<void()> onLevelUp, std::function<void()> onBreakThrough);
    void SetCanvasOverlayVisible(bool visible, float alpha);

    void PlayHideAnimation() override;

private:
    std::vector<ItemDetailsAttrView*> GetAttrSlots() const;
    std::vector<ItemData*> BuildBrowseList() const override;
    bool IsEquipped(const ItemData& item) const override;
    bool CanBeTakenOff() const override;
    void ShowHeader(const ItemData& item) override;
    void ShowStatistics(const ItemData& item) override;
    void ShowTerms(const std::vector<TermEntry>& terms) override;
    void LevelUp(ItemData& item) override;
    void OpenRecycling() override;

    ItemDetailsWeaponListMode storedWeaponListMode = ItemDetailsWeaponListMode::Unknown;
    Ref<Label> propertyTitleText;
    Ref<WeaponModelShowController> weaponModelShow;
    Ref<SceneObject> noTermsRoot, shownModel;
    Ref<Button> compareButton;
    Ref<Image> comparePrimaryIcon, compareSecondaryIcon;
    BOOST_DESCRIBE_CLASS(ItemDetailsInfoWindow, (ItemDetailsPage), (), (),
                         (propertyTitleText, noTermsRoot, weaponModelShow, compareButton, comparePrimaryIcon,
                          compareSecondaryIcon))
};

}
