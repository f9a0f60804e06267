/*
 * Joins a weapon's fixed data with the player's progress in its save record. The record is no part
 * of the asset, so Save() can hand it out for writing from a const weapon.
 */
#include "game/rules/weapons/WeaponData.h"

#include <algorithm>

#include "game/rules/weapons/WeaponRoster.h"
#include "game/services/SaveController.h"

namespace Tolvane {

ENGINE_SETTINGS(WeaponData)

const RarityData* WeaponData::RarityData() const { return WeaponRoster::GetRarityData(rarity); }

WeaponSave& WeaponData::Save() const { return SaveController::GetSaveObject<WeaponSave>("Weapon_" + id); }

int WeaponData::DisplayLevel() const { return std::max(UpgradeLevel(), 1); }

void WeaponData::SetSaveInstanceId(std::int64_t instanceId) {
    Save().InstanceId = instanceId;
    SaveController::MarkAsSaveIsRequired();
}

const WeaponUpgrade* WeaponData::GetUpgrade(int index) const {
    if (upgrades.empty()) return nullptr;
    // The index is clamped, so a saved level beyond the last stage still gives the last one.
    return &upgrades[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(upgrades.size()) - 1))];
}

const WeaponUpgrade* WeaponData::GetCurrentUpgrade() const { return GetUpgrade(UpgradeLevel()); }

const WeaponUpgrade* WeaponData::GetNextUpgrade() const {
    int next = UpgradeLevel() + 1;
    // The range is checked here because GetUpgrade would clamp to the last stage, and IsMaxUpgrade
    // needs null there.
    return next >= 0 && next < static_cast<int>(upgrades.size()) ? GetUpgrade(next) : nullptr;
}

void WeaponData::Upgrade() {
    if (IsMaxUpgrade()) return;
    ++Save().UpgradeLevel;
    Upgraded.Raise(this);
}

}
