/*
 * Declares the weapon card, which ties one WeaponData and its roster index to the widgets that
 * show them; Init must come before the other calls, since they use the data without a null check.
 */
#pragma once

#include "game/pages/spare/upgrades/UIUpgradeAbstractPanel.h"
#include "game/pages/spare/upgrades/UpgradeOffer.h"
#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

using namespace Engine;

// A weapon of the roster with its stages. One that is still locked shows how many of its cards the player has.
class WeaponPanelUI : public UIUpgradeAbstractPanel {
public:
    void Init(WeaponData& weapon, int index);
    void UpdateUI();

    bool IsUnlocked() const override;
    void RedrawUpgradeButton() override;
    // The card itself subscribes just to a new selection, so opening the page brings the rest,
    // such as the card count, up to date.
    void OnPanelOpened() override { UpdateUI(); }
    void Select() override;

    const WeaponData& Data() const { return *data; }
    bool IsNextUpgradeCanBePurchased() const;

private:
    void OnUpgradeButtonClicked();

    Ref<Label> weaponName, rarityText, levelText, cardsAmountText;
    Ref<Image> weaponImage, weaponBackImage, cardsFillImage;
    Ref<Button> mainButton;
    Ref<UpgradeOffer> offer;
    Ref<SceneObject> lockedStateObject;

    Ref<WeaponData> data;
    // Stays -1 until Init; compared with the current gameplay weapon's index to tell whether this
    // card is selected.
    int weaponIndex = -1;
    BOOST_DESCRIBE_CLASS(WeaponPanelUI, (UIUpgradeAbstractPanel), (), (),
                         (weaponName, rarityText, levelText, cardsAmountText, weaponImage, weaponBackImage,
                          cardsFillImage, mainButton, offer, lockedStateObject))
};

}
