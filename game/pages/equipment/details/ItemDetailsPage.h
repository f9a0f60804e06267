#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/ImageSwitcher.h"
#include "game/interface/framework/UIPage.h"
#include "game/rules/inventory/ItemData.h"
#include "game/rules/tables/WeaponBaseTable.h"

namespace Tolvane {

using namespace Engine;

// What the details of weapons and of gear have in common: what it is, the way to the one before and after it, its lock,
// the way to recycling, and a higher level for materials. They lie over the equipment page.
class ItemDetailsPage : public UIPage {
public:
    static constexpr int BreakThroughInterval = 10;  // every tenth level is a step of its own

    // What the next level takes, and how much of it there is.
    struct NeedMaterialDisplay {
        int ItemId = 0, NeedCount = 0, OwnCount = 0;
        bool IsEnough() const { return OwnCount >= NeedCount; }
    };
    static std::vector<NeedMaterialDisplay> NeededMaterials(const ItemData& item);

    Button* GetCloseButton() const { return closeButton.Get(); }

    void Init() override;
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 160; }

protected:
    void Bind(ItemData& item);
    ItemData* CurrentItem() const { return currentItem.Get(); }  // empty once it is gone
    void ForgetBrowseList() { browseList.clear(); }

    virtual std::vector<ItemData*> BuildBrowseList() const = 0;
    virtual bool IsEquipped(const ItemData& item) const = 0;  // then it can't be recycled
    virtual bool CanBeTakenOff() const { return true; }       // whether what is equipped may go
    virtual bool CanLevelUp() const { return true; }          // whether such things have levels at all
    virtual void ShowHeader(const ItemData& item);
    virtual void ShowStatistics(const ItemData& item) = 0;
    virtual void ShowTerms(const std::vector<TermEntry>& terms) = 0;
    virtual void LevelUp(ItemData& item);
    static void TellWhatIsMissing(const ItemData& item);
    virtual void OpenRecycling() = 0;

    // The values that the table shows for this weapon.
    static const std::vector<WeaponShowAttr>& ShownAttributes(const ItemData& item);
    static std::string AttributeIdOf(const WeaponShowAttr& shown);

    Ref<Label> weaponNameText, levelCountText, powerCountText, partsPanelLevelText;
    Ref<Button> closeButton, btnCloseMask, levelUpButton, breakThroughButton;
    Ref<SceneObject> statisticsRoot, propertyRoot, propertyTitleRoot;
    Ref<SceneObject> needItemsRoot;  // its first child is the row of a material

private:
    void Redraw();
    void ShowUpgradeArea(const ItemData& item);
    void ShowMaterials(const std::vector<NeedMaterialDisplay>& materials);
    void ShowLock(const ItemData& item);
    void WireButtons();
    void Browse(int step);

    void OnCloseClicked();
    void OnPreviousClicked() { Browse(-1); }
    void OnNextClicked() { Browse(1); }
    void OnLevelUpClicked();
    void OnLockClicked();
    void OnRecycleClicked();

    Ref<ItemData> currentItem;
    std::vector<Ref<ItemData>> browseList;  // as it was when the page opened

    Ref<ImageSwitcher> qualityMark;
    Ref<Label> qualityText;
    Ref<SceneObject> switchArrowRoot;
    Ref<Button> btnPrevious, btnNext;
    Ref<SceneObject> upRoot, highestLevelRoot;  // one of them is seen
    Ref<Slider> levelBar;
    Ref<Button> switchLockButton, recycleOffButton, recycleOnButton;
    Ref<SceneObject> lockOpenIcon, lockCloseIcon;
    BOOST_DESCRIBE_CLASS(ItemDetailsPage, (UIPage), (),
                         (weaponNameText, levelCountText, powerCountText, partsPanelLevelText, closeButton,
                          btnCloseMask, levelUpButton, breakThroughButton, statisticsRoot, propertyRoot,
                          propertyTitleRoot, needItemsRoot),
                         (qualityMark, qualityText, switchArrowRoot, btnPrevious, btnNext, upRoot, highestLevelRoot,
                          levelBar, switchLockButton, recycleOffButton, recycleOnButton, lockOpenIcon, lockCloseIcon))
};

}
