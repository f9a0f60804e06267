/*
 * Turns the gap between the power a level asks for and the power the player has into a difficulty
 * preset. Upgrades and selections of characters and weapons arrive as events, and all end in
 * UpdateDifficulty, which reads the current level, recomputes the static numbers, copies them to
 * the model in GameMVCContext and then raises BalanceUpdated. The numbers are static, so they can
 * be read without a controller at hand, and OnDestroyed has to reset them. Init must have set the
 * database before an update can choose a preset.
 */
#include "game/world/level/BalanceController.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentType.h"
#include "game/rules/characters/CharactersController.h"
#include "game/services/GameMVCContext.h"
#include "game/world/level/BalanceDebugText.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(BalanceDatabase)
ENGINE_COMPONENT(BalanceController)

const DifficultySettings& BalanceDatabase::PresetFor(int missingUpgrades) const {
    // Static, because a reference to it is returned.
    static const DifficultySettings usual;
    // Pointers are sorted, not presets: the asset keeps its order, and the returned reference
    // points into difficultyPresets, not into this local list.
    std::vector<const DifficultySettings*> ordered;
    for (const DifficultySettings& preset : difficultyPresets) ordered.push_back(&preset);
    if (ignoreDifficulty || ordered.empty()) return usual;
    std::ranges::stable_sort(ordered, {}, &DifficultySettings::upgradeDifference);
    // The lowest limit above the gap wins. With limits 1, 3 and 5, a gap of 2 takes the preset of
    // 3, a gap of 3 that of 5, and a gap of 9 falls through to the last one, 5.
    for (const DifficultySettings* preset : ordered)
        if (preset->upgradeDifference > missingUpgrades) return *preset;
    return *ordered.back();
}

void BalanceController::Init(BalanceDatabase* balanceDatabase) {
    database = balanceDatabase;
    CharactersController::OnCharacterUpgradedEvent.Add(this, &BalanceController::OnCharacterUpgraded);
    CharactersController::OnCharacterSelectedEvent.Add(this, &BalanceController::OnCharacterSelected);
    WeaponsController::WeaponUpgraded.Add(this, &BalanceController::OnUpgraded);
    WeaponsController::NewWeaponSelected.Add(this, &BalanceController::OnSelected);
    // Must exist before the first update, since SyncBalanceModel does nothing without it.
    GameMVCContext::Balance = std::make_shared<BalanceModel>();
    UpdateDifficulty(false);
    if (database && database->showDebugText) debugText = BalanceDebugText::Create();
}

void BalanceController::OnDestroyed() {
    currentDifficulty = {};
    powerRequirement = 1;
    upgradesDifference = 0;
    GameMVCContext::Balance = nullptr;
    Destroy(debugText.Get());
}

int BalanceController::CurrentGeneralPower() {
    const CharacterData* character = CharactersController::SelectedCharacter();
    const WeaponData* weapon = WeaponsController::GetCurrentWeapon();
    const WeaponUpgrade* weaponUpgrade = weapon ? weapon->GetCurrentUpgrade() : nullptr;
    // Without a character or a weapon upgrade the power is 1, the same as the default requirement.
    if (!character || !weaponUpgrade) return 1;
    return character->GetCurrentUpgrade().stats.power + weaponUpgrade->Power();
}

void BalanceController::UpdateDifficulty(bool highlight) {
    const LevelData* level = LevelController::CurrentLevelData();
    if (!level || !database || database->ignoreDifficulty || database->difficultyPresets.empty()) {
        currentDifficulty = {};
        powerRequirement = 1;
    } else {
        constexpr float powerOfOneUpgrade = 6;
        // Both parts are looked up with the same required upgrade of the level, to match
        // CurrentGeneralPower, which also adds character and weapon.
        powerRequirement = WeaponsController::GetCeilingKeyPower(level->RequiredUpg()) +
                           CharactersController::GetCeilingUpgradePower(level->RequiredUpg());
        // Halves go to the even number.
        upgradesDifference = static_cast<int>(
            std::nearbyint(static_cast<float>(powerRequirement - CurrentGeneralPower()) / powerOfOneUpgrade));
        // The gap is negative for a player stronger than required. A requirement of 45 against a
        // power of 30 gives 15 / 6 = 2.5, so 2; 51 against 30 gives 3.5, so 4.
        currentDifficulty = database->PresetFor(upgradesDifference);
    }
    // Before the event, so that listeners who read the model find the new numbers.
    SyncBalanceModel();
    BalanceUpdated.Raise(highlight);
}

void BalanceController::SyncBalanceModel() {
    if (!GameMVCContext::Balance) return;
    *GameMVCContext::Balance = {powerRequirement, upgradesDifference, currentDifficulty.note};
}

}
