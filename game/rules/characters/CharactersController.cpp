/*
 * Holds the selected character in static state and mirrors it in a selection model for others to
 * read. Init must come first: it has the database sorted, gathers the key upgrades, restores the
 * saved choice and creates the model. Later selections update the save and the model before the
 * event is raised. OnDestroyed clears all of this, as static members would otherwise outlive the
 * scene.
 */
#include "game/rules/characters/CharactersController.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/services/AudioController.h"
#include "game/services/GameMVCContext.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CharactersController)

namespace {

CharacterGlobalSave& Save() { return SaveController::GetSaveObject<CharacterGlobalSave>("characters"); }

}

void CharactersController::Init(CharactersDatabase* newDatabase) {
    database = newDatabase;
    if (!database) return Log::Error("[CharactersController] the game has no characters");
    database->Init();

    // The list is static, so a second Init would otherwise add every entry twice.
    keyUpgrades.clear();
    for (const Ref<CharacterData>& character : database->Characters())
        for (const CharacterUpgrade& upgrade : character->Upgrades()) {
            if (upgrade.stats.keyUpgradeNumber == -1) continue;
            keyUpgrades.push_back(upgrade.stats);
            if (upgrade.stats.keyUpgradeNumber == 0) basePower = upgrade.stats.power;
        }
    // The search in GetCeilingUpgradePower needs this order; equal numbers stay in the order of
    // the database.
    std::ranges::stable_sort(keyUpgrades, {}, &CharacterStats::keyUpgradeNumber);

    // A character that is missing or locked is replaced for now and stays in the save.
    CharacterData* saved = database->GetCharacter(Save().SelectedCharacterID);
    // Written to the field directly, so neither the save changes nor the event is raised.
    selectedCharacter = IsCharacterUnlocked(saved) ? saved : database->GetDefaultCharacter();
    GameMVCContext::CharacterSelection = std::make_shared<CharacterSelectionModel>();
    SyncCharacterSelectionModel();
}

// Doesn't ask whether the character is unlocked; that is left to the caller.
void CharactersController::SelectCharacter(CharacterData* character) {
    if (!character || character == selectedCharacter.Get()) return;
    selectedCharacter = character;
    Save().SelectedCharacterID = character->ID();
    SyncCharacterSelectionModel();
    OnCharacterSelectedEvent.Raise(character);
}

CharacterData* CharactersController::GetCharacter(std::string_view id) {
    return database ? database->GetCharacter(id) : nullptr;
}

// Compares pointers, not ids.
int CharactersController::GetCharacterIndex(const CharacterData* character) {
    if (!database) return -1;
    const auto& all = database->Characters();
    auto found = std::ranges::find(all, character, &Ref<CharacterData>::Get);
    return found == all.end() ? -1 : static_cast<int>(found - all.begin());
}

bool CharactersController::IsCharacterUnlocked(const CharacterData* character) {
    return character && character->IsUnlocked();
}

// Relies on the database being sorted by required level, so the first one above the player's level
// is the nearest. Unlocking by cards isn't considered.
CharacterData* CharactersController::NextCharacterToUnlock() {
    if (!database) return nullptr;
    int playerLevel = ExperienceController::CurrentLevel();
    for (const Ref<CharacterData>& character : database->Characters())
        if (character->RequiredLevel() > playerLevel) return character.Get();
    return nullptr;
}

CharacterData* CharactersController::LastUnlockedCharacter() {
    CharacterData* next = NextCharacterToUnlock();
    if (!next) return nullptr;
    // With required levels 1, 5 and 10 and a player at level 6, the next is at index 2 and this
    // gives index 1. If even the first is still locked, it is returned itself.
    int index = std::max(GetCharacterIndex(next) - 1, 0);
    return database->Characters()[static_cast<std::size_t>(index)].Get();
}

void CharactersController::OnCharacterUpgraded(CharacterData* character) {
    AudioController::PlaySound(AudioController::AudioClips().upgradeClip);
    OnCharacterUpgradedEvent.Raise(character);
}

int CharactersController::GetCeilingUpgradePower(int requiredKeyUpgrade) {
    if (keyUpgrades.empty()) return 0;
    // Takes the last key upgrade whose number isn't above the one asked for. With numbers 0, 2 and
    // 5, asking for 3 gives the power of 2, asking for 9 that of 5, and anything below 0 that of
    // the first.
    auto above = std::ranges::upper_bound(keyUpgrades, requiredKeyUpgrade, {}, &CharacterStats::keyUpgradeNumber);
    return above == keyUpgrades.begin() ? above->power : std::prev(above)->power;
}

void CharactersController::SyncCharacterSelectionModel() {
    auto& model = GameMVCContext::CharacterSelection;
    if (!model) return;
    model->SelectedCharacterID = selectedCharacter ? selectedCharacter->ID() : "";
    model->BasePower = basePower;
}

void CharactersController::OnDestroyed() {
    database = nullptr;
    selectedCharacter = nullptr;
    keyUpgrades.clear();
    basePower = 0;
    OnCharacterSelectedEvent.Clear();
    OnCharacterUpgradedEvent.Clear();
    GameMVCContext::CharacterSelection = nullptr;
}

}
