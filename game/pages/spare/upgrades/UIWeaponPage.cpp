/*
 * Builds a card for each weapon of the roster that isn't a special hotkey one and redraws the
 * cards when a weapon is unlocked or upgraded. Cards and weapons are matched by the address of
 * their data, since skipped roster entries make card positions differ from roster indices.
 */
#include "game/pages/spare/upgrades/UIWeaponPage.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIWeaponPage)

void UIWeaponPage::Init() {
    UIWeaponPageBase::Init();
    const auto& weapons = WeaponsController::Weapons();
    // The card gets the roster index, not its place in the row: with an empty slot 1, the weapon
    // of slot 2 becomes the second card but keeps index 2.
    for (int i = 0; i < static_cast<int>(weapons.size()); ++i)
        if (weapons[i] && !WeaponsController::IsSpecialHotkeyWeapon(weapons[i].Get()))
            if (WeaponPanelUI* card = AddNewPanel()) card->Init(*weapons[i], i);
    WeaponsController::WeaponUnlocked.Add(this, [this](WeaponData*) { UpdateUI(); });
    WeaponsController::WeaponUpgraded.Add(this, &UIWeaponPage::UpdateUI);
}

void UIWeaponPage::UpdateUI() {
    for (const auto& card : itemPanels) static_cast<WeaponPanelUI&>(*card).UpdateUI();
}

void UIWeaponPage::EnableGamepadButtonTag() { UIGamepadButton::EnableTag(UIGamepadButtonTag::Weapons); }

void UIWeaponPage::HidePage(const std::function<void()>& onFinish) { UIController::HidePage<UIWeaponPage>(onFinish); }

int UIWeaponPage::SelectedIndex() const {
    const WeaponData* held = WeaponsController::GetCurrentWeapon();
    auto shows = [held](const auto& card) { return &static_cast<WeaponPanelUI&>(*card).Data() == held; };
    auto found = std::ranges::find_if(itemPanels, shows);
    // With no card for the held weapon, the first position is returned.
    return found == itemPanels.end() ? 0 : static_cast<int>(found - itemPanels.begin());
}

WeaponPanelUI* UIWeaponPage::GetPanel(const WeaponData& weapon) const {
    for (const auto& card : itemPanels)
        if (auto* panel = static_cast<WeaponPanelUI*>(card.Get()); &panel->Data() == &weapon) return panel;
    return nullptr;
}

bool UIWeaponPage::IsAnyActionAvailable() const {
    return std::ranges::any_of(
        itemPanels, [](const auto& card) { return static_cast<WeaponPanelUI&>(*card).IsNextUpgradeCanBePurchased(); });
}

}
