#pragma once

#include <optional>
#include <utility>

#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/workshop/UIWorkshopMain.h"
#include "game/pages/workshop/WorkshopItemView.h"
#include "game/rules/workshop/WorkshopMaterials.h"

namespace Tolvane {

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
    Engine::Button& GetReturnButton() const { return *returnButton; }
    Engine::Button& GetMakeCraftButton() const { return *makePanel.makeButton; }
    Engine::RectTransform* GetFirstAvailableMaterialRowRect() const;  // empty without one

    static inline Engine::Event<WorkshopMakeType, int> WorkshopRecipeOpened;
    static inline Engine::Event<> OnMaterialCommitted, WorkshopCraftButtonClicked, WorkshopCraftCancelled,
        WorkshopReturnClicked;
    static inline Engine::Event<const std::vector<ItemData*>&> OnCraftSuccess;

private:
    void ApplyRecipeDetail();
    void OnReturnToWorkshopMainClicked();

    const WorkShopFunctionRow* recipe = nullptr;
    Engine::Ref<WorkshopTitleHeader> header;
    Engine::Ref<Engine::Button> returnButton;
    Engine::Ref<Engine::Label> nameText, expText;
    Engine::Ref<CommonItemView> product;

    // ---- backpack and bench: UIWorkshopMaterials.cpp ----

    void RefreshPackCentralInventoryDisplay();
    void RefreshNeedItemListDisplay();
    void OnPackWorkshopItemClicked(std::size_t index);
    void OnNeedWorkshopItemClicked(std::size_t index);
    void CommitChosenAmount(const WorkshopPackRow& row, int amount);

    WorkshopBench bench;
    std::vector<WorkshopPackRow> packRows;
    Engine::Ref<Engine::ScrollView> packList, needList;  // the first child of their content is the template
    Engine::Ref<WorkshopAmountPanel> amountPanel;

    // ---- what is missing, what it costs: UIWorkshopMakePanel.cpp ----

    struct MakePanel {
        Engine::Ref<Engine::Label> tipsText, selectShowText, moneyText;
        Engine::Ref<Engine::SceneObject> tips, selectShow;
        Engine::Ref<Engine::Image> moneyIcon;
        Engine::Ref<Engine::Button> makeButton, freeMakeButton;
        BOOST_DESCRIBE_CLASS(MakePanel, (),
                             (tips, tipsText, selectShowText, moneyText, selectShow, moneyIcon, makeButton,
                              freeMakeButton),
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
    Engine::Routine CoMakeCraftCooldown();
    void FinishCraftAfterCooldown();
    void OnCancelMakeCdClicked();
    void StopMakeCdAndHide();
    bool TellObstacle() const;

    Engine::Ref<Engine::SceneObject> makeCd;
    Engine::Ref<Engine::Slider> cdSlider;
    Engine::Ref<Engine::Button> cancelButton;
    Engine::RoutineHandle makeCdRoutine;
    int pendingCraftBatchCount = 0;

    BOOST_DESCRIBE_CLASS(UIWorkshop, (UIPage), (), (),
                         (header, returnButton, nameText, expText, product, packList, needList, amountPanel, makePanel,
                          makeCd, cdSlider, cancelButton))
};

}
