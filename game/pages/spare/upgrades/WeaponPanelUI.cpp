/*
 * Shows one weapon's state and sells its next upgrade. UpdateUI redraws the whole card from the
 * weapon data and ends with RedrawUpgradeButton, which can also run alone when the player's money
 * changes. A click on the buy button pays and then calls Upgrade on the data; the card isn't
 * redrawn there, as the page does that on WeaponUpgraded.
 */
#include "game/pages/spare/upgrades/WeaponPanelUI.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponPanelUI)

namespace {

CurrencyAmount PriceOf(const WeaponUpgrade& upgrade) { return {upgrade.CurrencyType(), upgrade.Price()}; }

}

void WeaponPanelUI::Init(WeaponData& weapon, int index) {
    data = &weapon;
    weaponIndex = index;
    mainButton->Clicked.Add(this, &WeaponPanelUI::Select);
    offer->BuyButton().Clicked.Add(this, &WeaponPanelUI::OnUpgradeButtonClicked);
    // Each card listens, so the one that loses the selection hides its selection image while the
    // new one shows it.
    WeaponsController::NewWeaponSelected.Add(this, &WeaponPanelUI::UpdateUI);
    UpdateUI();
}

void WeaponPanelUI::UpdateUI() {
    weaponName->SetText(LanguageTable::Get("weapon_" + data->ID(), data->WeaponName()));
    weaponImage->SetSprite(data->Icon());
    if (const RarityData* rarity = data->RarityData()) {
        // Text keys count from 1, so a rarity of value 0 reads ui_quality_1.
        rarityText->SetText(
            LanguageTable::Get("ui_quality_" + std::to_string(static_cast<int>(rarity->Rarity()) + 1), rarity->Name()));
        rarityText->SetColor(rarity->TextColor());
        weaponBackImage->SetColor(rarity->MainColor());
    }
    selectionImage->Object().SetActive(WeaponsController::GetCurrentGameplayWeaponIndex() == weaponIndex);

    bool isUnlocked = IsUnlocked();
    lockedStateObject->SetActive(!isUnlocked);
    offer->Object().SetActive(isUnlocked);
    powerObject->SetActive(isUnlocked);
    levelText->Object().SetActive(isUnlocked);
    levelText->SetText(LanguageTable::Format("ui-level-short", data->DisplayLevel()));
    const WeaponUpgrade *current = data->GetCurrentUpgrade(), *next = data->GetNextUpgrade();
    powerText->SetText(LocalizedNumberFormatter::Format(current ? current->Power() : 0));
    // The next upgrade's price serves as the number of cards needed. It is kept at 1 or more
    // because it divides below: 3 cards at a price of 12 fill 0.25 of the bar.
    int needed = next ? std::max(next->Price(), 1) : 1;
    cardsAmountText->SetText(LanguageTable::Format("ui-count-fraction", data->CardsAmount(), needed));
    cardsFillImage->SetFillAmount(static_cast<float>(data->CardsAmount()) / static_cast<float>(needed));
    RedrawUpgradeButton();
}

void WeaponPanelUI::RedrawUpgradeButton() {
    const WeaponUpgrade* next = data->GetNextUpgrade();
    // There is one mark fewer than there are entries in Upgrades: six entries at level 2 light two
    // marks of five.
    UpgradeOffer::State state{.taken = data->UpgradeLevel(),
                              .all = static_cast<int>(data->Upgrades().size()) - 1,
                              .isSelected = WeaponsController::GetCurrentGameplayWeaponIndex() == weaponIndex};
    if (next) state.next = PriceOf(*next);
    offer->Show(state);
}

// By its cards, or since there is one in the backpack.
bool WeaponPanelUI::IsUnlocked() const {
    return WeaponsController::IsWeaponUnlocked(data.Get()) || WeaponsController::HasUsableInventoryInstance(data.Get());
}

bool WeaponPanelUI::IsNextUpgradeCanBePurchased() const {
    const WeaponUpgrade* next = data->GetNextUpgrade();
    return IsUnlocked() && next && CurrencyController::HasAmount(PriceOf(*next));
}

void WeaponPanelUI::Select() { WeaponsController::SelectWeaponUsingHudPriority(data.Get()); }

void WeaponPanelUI::OnUpgradeButtonClicked() {
    const WeaponUpgrade* next = data->GetNextUpgrade();
    // TryPay comes last because it takes the price; the conditions before it must already hold.
    if (!IsUnlocked() || !next || !UpgradeOffer::TryPay(PriceOf(*next))) return;
    data->Upgrade();
}

}
