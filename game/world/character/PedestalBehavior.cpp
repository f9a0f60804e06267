/*
 * Dresses a CharacterBehaviour with the stats, body and gun of the current selection, and leaves
 * it untouched when the character or its data is missing.
 */
#include "game/world/character/PedestalBehavior.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/characters/CharactersController.h"
#include "game/world/weapons/WeaponsController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PedestalBehavior)

void PedestalBehavior::Init() {
    if (!characterBehaviour) return Log::Warning("[PedestalBehavior] characterBehaviour 未赋值，跳过 Init。");
    CharacterData* character = CharactersController::SelectedCharacter();
    if (!character)
        return Log::Warning("[PedestalBehavior] CharactersController.SelectedCharacter 为 null，跳过 Init。");
    // The current stage and upgrade are read below, so each list needs an entry.
    if (character->Stages().empty() || character->Upgrades().empty())
        return Log::Warning("[PedestalBehavior] Character 阶段或升级数据为 null，跳过 Init。");

    characterBehaviour->SetStats(character->GetCurrentUpgrade().stats);
    characterBehaviour->Init();
    characterBehaviour->DisableAgent();
    characterBehaviour->SetGraphics(character->GetCurrentStage().modelTemplate.Get());
    // The body is there by now, so the gun can go straight into its hand.
    if (WeaponData* weapon = WeaponsController::GetCurrentWeapon())
        characterBehaviour->SetGun(weapon, weapon->GetCurrentUpgrade());
}

}
