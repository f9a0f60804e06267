#pragma once

#include "game/rules/characters/CharactersDatabase.h"

namespace Tolvane {

using namespace Engine;

// Gives cards, of which enough unlock a character before its level.
class CharacterCardController {
public:
    static void Init(CharactersDatabase* newDatabase) { database = newDatabase; }
    static void AddCards(CharacterData* character, int amount);
    static void AddCards(std::string_view characterID, int amount);
    static void AddCardsToRandom(int amount);
    static CharacterData* GetRandomCharacter();

private:
    static inline Ref<CharactersDatabase> database;
};

}
