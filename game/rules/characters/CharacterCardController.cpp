/*
 * Finds a character by id, by chance or directly, and passes all three ways through one AddCards,
 * which drops a null character or an amount below 1 and otherwise asks for a save.
 */
#include "game/rules/characters/CharacterCardController.h"

#include "game/services/CoreExtensions.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

void CharacterCardController::AddCards(CharacterData* character, int amount) {
    if (!character || amount <= 0) return;
    character->AddCards(amount);
    SaveController::MarkAsSaveIsRequired();
}

// An unknown id gives null, which the other overload ignores.
void CharacterCardController::AddCards(std::string_view characterID, int amount) {
    if (database) AddCards(database->GetCharacter(characterID), amount);
}

void CharacterCardController::AddCardsToRandom(int amount) { AddCards(GetRandomCharacter(), amount); }

CharacterData* CharacterCardController::GetRandomCharacter() {
    return database ? CoreExtensions::GetRandomItem(database->Characters()).Get() : nullptr;
}

}
