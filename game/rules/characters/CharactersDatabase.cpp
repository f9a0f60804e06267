/*
 * Cleans and sorts the list once in Init, on which lookups and the default character then rely.
 */
#include "game/rules/characters/CharactersDatabase.h"

#include <algorithm>

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(CharactersDatabase)

void CharactersDatabase::Init() {
    // Empty references go first, since the sort and later lookups read through each one.
    std::erase_if(characters, [](const Ref<CharacterData>& character) { return !character; });
    std::ranges::stable_sort(characters, {},
                             [](const Ref<CharacterData>& character) { return character->RequiredLevel(); });
}

CharacterData* CharactersDatabase::GetCharacter(std::string_view id) const {
    for (const Ref<CharacterData>& character : characters)
        if (character->ID() == id) return character.Get();
    return nullptr;
}

// After Init this is the one with the lowest required level.
CharacterData* CharactersDatabase::GetDefaultCharacter() const {
    return characters.empty() ? nullptr : characters.front().Get();
}

}
