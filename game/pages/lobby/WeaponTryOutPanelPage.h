#pragma once

#include <functional>
#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIPage.h"
#include "game/interface/widgets/WeaponModelShowController.h"

namespace Tolvane {

using namespace Engine;

struct ItemTableRow;
class WeaponData;

// Offers a better weapon for the level that is about to start: once as a present, then for an advertisement. After a
// victory it asks whether the player wants to keep it.
class WeaponTryOutPanelPage : public UIPage {
public:
    struct Offer {
        int itemId = 0, count = 0, displayLevel = 0;
        std::string trialValue;  // cell of LevelStatsTable
    };
    // What the page shows next. The level starts with or without the weapon.
    void PresentForMainMenuFlow(Offer newOffer, std::function<void()> startGame);
    void PresentForVictoryFlow(Offer newOffer, std::function<void()> obtain);
    // Others wait with what they have to say.
    static bool IsVictoryPanelDisplayed();
    static inline Event<> TryOutAccepted;

    void Init() override;
    void PlayShowAnimation() override;
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 120; }

private:
    void ApplyPendingToUi();
    void ShowName(const ItemTableRow* item, const WeaponData* weapon);
    void ShowWeapon(const ItemTableRow* item, SceneObject* model);
    void ApplyTrialValueUi();
    void ApplyProgressFill(float share);
    void ApplyTryOutEntryUi();

    void OnTryOutClicked();
    void OnAdvertisementEnded(bool isWatched);
    void CommitTryOutWeaponPendingForNextLevel();
    void OnCloseClicked();
    void OnObtainClicked();
    void OnNoTextOrBlankClicked();
    void StartGameAfterHide();
    void LeaveVictory(const std::function<void()>& then = {});

    void PopIn();
    void PopOut();
    void ShowPopped(float maskAlpha, float scale);
    Routine ObtainPulseRoutine();
    Routine ArrowPulseRoutine();

    Offer offer;
    std::function<void()> onStartGame, onObtainClicked;
    bool isVictoryMode = false;

    Ref<Button> mask;
    Ref<SceneObject> panel;  // springs up over the mask
    Ref<Label> weaponNameText, levelText, propertyText, propertyCount;
    Ref<Slider> propertyBar;
    Ref<SceneObject> arrowIcon;
    Ref<WeaponModelShowController> weaponModel;
    Ref<Image> weaponPicture;  // of a gun without a model
    Ref<Button> closeButton, tryOutButton, obtainButton, noButton;
    Ref<Label> tryOutText;
    Ref<SceneObject> advertisementMark;
    RoutineHandle popping, obtainPulse, arrowPulse, noFade;
    BOOST_DESCRIBE_CLASS(WeaponTryOutPanelPage, (UIPage), (), (),
                         (mask, panel, weaponNameText, levelText, propertyText, propertyCount, propertyBar, arrowIcon,
                          weaponModel, weaponPicture, closeButton, tryOutButton, obtainButton, noButton, tryOutText,
                          advertisementMark))
};

}
