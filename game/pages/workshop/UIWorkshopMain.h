#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/UITabGroup.h"
#include "game/rules/tables/WorkShopFunctionTables.h"

namespace Tolvane {

using namespace Engine;

class UIRedDot;
class WorkshopMainItemView;
class WorkshopTitleHeader;

// The workshop's list of everything that can be made, merged, taken apart and improved.
class UIWorkshopMain : public UIPage {
public:
    // In place of the equipment page.
    static void Open();
    // On the tab where gear is taken apart, the way out of a backpack that is full of it.
    static void ShowTakeApart();

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override { Object().SetActive(false); }
    int SortingOrder() const override { return WorkshopOrder; }
    static constexpr int WorkshopOrder = 170;  // covers the equipment page and the bottom bar

    // What a guide points at: the first recipe for gear that the player has everything for. Empty and 0 without one.
    Button* GetFirstUnlockedCraftMakeButton() const;
    int GetFirstUnlockedCraftConfigRowId() const;
    Button& GetReturnButton() const { return *returnButton; }

    static inline Event<> Opened;                     // in place of the equipment page
    static inline Event<> WorkshopMainReturnClicked;  // back to it
    static inline Event<int> OnWorkshopLevelChanged;  // the level, each time the page opens

private:
    void RebuildWorkshopList(int tabIndex);
    void ForceWorkshopListScrollToTop();
    void OnReturnToInventoryClicked();
    WorkshopMainItemView* FindFirstReadyCraftRow() const;

    Ref<WorkshopTitleHeader> header;
    Ref<UITabGroup> tabGroup;
    Ref<UIRedDot> tabRedDot;
    Ref<ScrollView> list;
    Ref<SceneObject> sections;  // its first child is the template
    Ref<Button> returnButton;
    BOOST_DESCRIBE_CLASS(UIWorkshopMain, (UIPage), (), (), (header, tabGroup, tabRedDot, list, sections, returnButton))
};

}
