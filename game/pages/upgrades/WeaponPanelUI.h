/*
 * Declares the panel for a single weapon in the upgrades. Init hands it the weapon and its index,
 * and opening the panel redraws it through UpdateUI.
 */
#pragma once

#include "game/pages/upgrades/UIUpgradeAbstractPanel.h"
#include "game/pages/upgrades/UpgradeOffer.h"
#include "game/rules/weapons/WeaponData.h"

namespace Tolvane {

// A weapon of the roster with its stages. One that is still locked shows how many of its cards the player has.
class WeaponPanelUI : public UIUpgradeAbstractPanel {
public:
    void Init(WeaponData& weapon, int index);
    void UpdateUI();

    bool IsUnlocked() const override;
    void RedrawUpgradeButton() override;
    void OnPanelOpened() override { UpdateUI(); }
    void Select() override;

    // There is no check for an unset weapon, so one has to be assigned before this is called.
    const WeaponData& Data() const { return *data; }
    bool IsNextUpgradeCanBePurchased() const;

private:
    void OnSelectButtonClicked();
    void OnUpgradeButtonClicked();

    Engine::Ref<Engine::Label> weaponName, rarityText, levelText, cardsAmountText;
    Engine::Ref<Engine::Image> weaponImage, weaponBackImage, cardsFillImage;
    Engine::Ref<Engine::Button> mainButton;
    Engine::Ref<UpgradeOffer> offer;
    Engine::Ref<Engine::SceneObject> lockedStateObject;

    // Weapon and index are not among the described members below, unlike the references to the
    // parts on screen.
    Engine::Ref<WeaponData> data;
    // Starts at -1, which cannot be mistaken for the first place in a list.
    int weaponIndex = -1;
    BOOST_DESCRIBE_CLASS(WeaponPanelUI, (UIUpgradeAbstractPanel), (), (),
                         (weaponName, rarityText, levelText, cardsAmountText, weaponImage, weaponBackImage,
                          cardsFillImage, mainButton, offer, lockedStateObject))
};

}
