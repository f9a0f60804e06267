#pragma once

#include <optional>
#include <utility>

#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/pages/workshop/WorkshopItemView.h"
#include "game/pages/workshop/WorkshopNeedsView.h"
#include "game/rules/workshop/WorkshopMaterials.h"

namespace Tolvane {

using namespace Engine;

class WorkshopAmountPanel;
class WorkshopTitleHeader;

// The bench of the workshop. The player puts materials on it, has something made of them and waits for a short bar.
// Nothing leaves his inventory before the bar is full, so whoever leaves, or loses the game, has lost nothing.
//
//     UIWorkshop.cpp           coming and going, the recipe, what guides point at
//     UIWorkshopMaterials.cpp  backpack and bench
//     UIWorkshopMakePanel.cpp  what is still missing, what it costs
//     UIWorkshopCraft.cpp      the bar, and what comes out
class UIWorkshop : public UIPage {
public:
    static void OpenForRecipe(WorkshopMakeType makeType, int configRowId);

    void Init() override;
    void PlayShowAnimation() override {}
    void PlayHideAnimation() override { Object().SetActive(false); }
    int SortingOrder() const override { return UIWorkshopMain::WorkshopOrder; }
    void OnEnabled() override;
    void OnDisabled() override;

    // For guides. A recipe is ready when it gives gear and the player has everything for one batch.
    static bool IsGuideCraftRecipeReady(WorkshopMakeType makeType, int configRowId);
    std::optional<std::pair<WorkshopMakeType, int>> TryGetSelectedRecipe() const;
    Button& GetReturnButton() const { return *returnButton; }
    Button& GetMakeCraftButton() const { return *makePanel.makeButton; }
    RectTransform* GetFirstAvailableMaterialRowRect() const;  // empty without one

    static inline Event<WorkshopMakeType, int> WorkshopRecipeOpened;
    static inline Event<> OnMaterialCommitted, WorkshopCraftButtonClicked, WorkshopCraftCancelled,
        WorkshopReturnClicked;
    static inline Event<const std::vector<ItemData*>&> OnCraftSuccess;

private:
    void ApplyRecipeDetail();
    void OnReturnToWorkshopMainClicked();

    const WorkShopFunctionRow* recipe = nullptr;
    Ref<WorkshopTitleHeader> header;
    Ref<Button> returnButton;
    Ref<Label> nameText, expText;
    Ref<CommonItemView> product;
    Ref<SceneObject> rangeIcon;  // the product is left to chance

    // ---- backpack and bench: UIWorkshopMaterials.cpp ----

    void RefreshPackCentralInventoryDisplay();
    void RefreshNeedItemListDisplay();
    void OnPackWorkshopItemClicked(std::size_t index);
    void OnNeedWorkshopItemClicked(std::size_t index);
    void CommitChosenAmount(const WorkshopPackRow& row, int amount);

    WorkshopBench bench;
    std::vector<WorkshopPackRow> packRows;
    Ref<ScrollView> packList, needList;  // the first child of their content is the template
    Ref<WorkshopNeedsView> wanted;       // on the empty bench
    Ref<WorkshopAmountPanel> amountPanel;

    // ---- what is missing, what it costs: UIWorkshopMakePanel.cpp ----

    struct MakePanel {
        Ref<Label> tipsText, selectShowText, moneyText;
        Ref<SceneObject> tips, selectShow;
        Ref<Image> moneyIcon;
        Ref<Button> makeButton, freeMakeButton;
        std::vector<Ref<Label>> makeTexts;  // of both buttons
        BOOST_DESCRIBE_CLASS(MakePanel, (),
                             (tips, tipsText, selectShowText, moneyText, selectShow, moneyIcon, makeButton,
                              freeMakeButton, makeTexts),
                             (), ())
    };
    MakePanel makePanel;

    void RefreshCraftMakePanelUi();
    void ShowPrice(int batches);
    std::string DescribeWhatToChoose() const;
    std::string DescribeSelectionState() const;

    // ---- the bar, and what comes out: UIWorkshopCraft.cpp ----

    void OnMakeCraftClicked();
    void StartCraftFlow();
    bool TakesApartWhatIsRare() const;
    void StartBar();
    Routine CoMakeCraftCooldown();
    void FinishCraftAfterCooldown();
    void OnCancelMakeCdClicked();
    void StopMakeCdAndHide();
    bool TellObstacle() const;

    Ref<SceneObject> makeCd;
    Ref<Slider> cdSlider;
    Ref<Button> cancelButton;
    RoutineHandle makeCdRoutine;
    int pendingCraftBatchCount = 0;

    BOOST_DESCRIBE_CLASS(UIWorkshop, (UIPage), (), (),
                         (header, returnButton, nameText, expText, product, rangeIcon, packList, needList, wanted,
                          amountPanel, makePanel, makeCd, cdSlider, cancelButton))
};

}
