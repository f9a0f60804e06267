/*
 * Keeps the current enemy roster and fits it to the hero in two steps. Setting a roster relates
 * its authored numbers to the default character's first upgrade; the start of a level then scales
 * them to the selected hero and his gun. The second step builds on the first.
 */
#include "game/world/enemies/EnemyController.h"

#include "engine/core/Log.h"
#include "game/rules/characters/CharactersController.h"
#include "game/services/GameMVCContext.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"

namespace Tolvane {

using namespace Engine;

namespace {

int DefaultCharacterHealth() {
    constexpr int Otherwise = 100;
    const CharactersDatabase* characters = CharactersController::GetDatabase();
    const CharacterData* character = characters ? characters->GetDefaultCharacter() : nullptr;
    return character && !character->Upgrades().empty() ? character->Upgrades().front().stats.health : Otherwise;
}

}

void EnemyController::Init(EnemiesDatabase* newDatabase) {
    SetRuntimeDatabase(newDatabase);
    GameMVCContext::EnemySession = std::make_shared<EnemySessionModel>();
}

void EnemyController::SetRuntimeDatabase(EnemiesDatabase* newDatabase) {
    // The roster set before stays in use.
    if (!newDatabase) return Log::Warning("[EnemyController] SetRuntimeDatabase: db is null.");
    database = newDatabase;
    database->InitStatsRelation(DefaultCharacterHealth());
}

void EnemyController::OnLevelWillBeStarted() {
    if (!database) return;
    // These stand when no character is selected. With a character but no gun, only the health is
    // replaced and the damage stays 10.
    int health = 100, weaponDamage = 10;
    std::string weaponId;
    if (const CharacterData* character = CharactersController::SelectedCharacter()) {
        health = character->GetCurrentUpgrade().stats.health;
        const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
        if (const BaseGunBehavior* gun = hero ? hero->Weapon() : nullptr) {
            if (const WeaponData* weapon = gun->WeaponDataRef()) weaponId = weapon->ID();
            // The middle of the gun's damage range stands for all its shots.
            weaponDamage = gun->Damage().Lerp(0.5f);
        }
    }
    database->SetCurrentCharacterStats(health, weaponDamage, weaponId);
    // Overwrites the model in place, so whoever shares the pointer sees the new numbers.
    if (GameMVCContext::EnemySession)
        *GameMVCContext::EnemySession = {static_cast<float>(health), static_cast<float>(weaponDamage), weaponId};
}

}
