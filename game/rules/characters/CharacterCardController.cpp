#include "game/rules/characters/CharacterCardController.h"

#include "engine/core/Random.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

void CharacterCardController::AddCards(CharacterData* character, int amount) {
    if (!character || amount <= 0) return;
    character->AddCards(amount);
    SaveController::MarkAsSaveIsRequired();
}

void CharacterCardController::AddCards(std::string_view characterID, int amount) {
    if (database) AddCards(database->GetCharacter(characterID), amount);
}

void CharacterCardController::AddCardsToRandom(int amount) { AddCards(GetRandomCharacter(), amount); }

CharacterData* CharacterCardController::GetRandomCharacter() {
    if (!database || database->Characters().empty()) return nullptr;
    int index = Random::Range(0, static_cast<int>(database->Characters().size()));
    return database->Characters()[static_cast<std::size_t>(index)].Get();
}

}
