/*
 * Shows one weapon's name, icon and level, and passes that same weapon to WeaponsController when
 * the button is clicked. Init has to come before the click, as it sets the weapon.
 */
#include "game/pages/results/DroppedCardPanel.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DroppedCardPanel)

void DroppedCardPanel::OnCreated() { equipButton->Clicked.Add(this, &DroppedCardPanel::OnEquipButtonClicked); }

void DroppedCardPanel::Init(WeaponData& newWeapon) {
    weapon = &newWeapon;
    weaponNameText->SetText(LanguageTable::Get("weapon_" + weapon->ID(), weapon->WeaponName()));
    weaponIconImage->SetSprite(weapon->Icon());
    levelCountText->SetText(LanguageTable::Format("ui-level-short-dot", weapon->DisplayLevel()));
    // A weapon without rarity data leaves the background in the colour it had.
    if (const RarityData* rarity = weapon->RarityData()) weaponBackgroundImage->SetColor(rarity->MainColor());
}

void DroppedCardPanel::OnEquipButtonClicked() { WeaponsController::SelectWeaponUsingHudPriority(weapon.Get()); }

}
