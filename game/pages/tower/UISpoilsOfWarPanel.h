#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

// What a level may give, before the player goes there: how hard it is, experience, and the weapons that can be found.
// It only reads tables; nothing is rolled. A tap beside it closes it.
class UISpoilsOfWarPanel : public UIPage {
public:
    static void ShowForMainMenuCurrentLevel();
    static void ShowForMainMenuLevel(int worldIndex, int levelIndex);
    static void ShowForTrialLevel(int trialLevelId);

    void Init() override;
    void PlayShowAnimation() override { popUp->Open(); }
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 310; }

private:
    struct Spoils {
        int star = 0, experience = 0;
        int parcelLevel = 1, itemLevelMin = 1, itemLevelMax = 1;
        std::vector<int> itemIds;
    };
    static void Show(const Spoils& spoils);
    void ApplyHeaderTexts(const Spoils& spoils);
    void PopulateWeaponGrid(const std::vector<int>& itemIds);
    void ShowRows(int cards);
    void OnCloseClicked();

    Ref<PopUpPanel> popUp;
    Ref<Button> closeButton, ground;
    Ref<RectTransform> paper;
    Ref<Label> titleText, starText, experienceText;
    Ref<SceneObject> weaponGrid;  // its first child is the card
    float heightOfOneRow = 0;
    BOOST_DESCRIBE_CLASS(UISpoilsOfWarPanel, (UIPage), (), (),
                         (popUp, closeButton, ground, paper, titleText, starText, experienceText, weaponGrid))
};

}
