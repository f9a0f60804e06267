#pragma once

#include "game/rules/characters/CharacterData.h"

namespace Tolvane {

using namespace Engine;

// Everybody who can be played, in the order of their levels.
class CharactersDatabase : public SettingsAsset {
public:
    void Init();
    const std::vector<Ref<CharacterData>>& Characters() const { return characters; }
    CharacterData* GetCharacter(std::string_view id) const;  // empty when there is none
    CharacterData* GetDefaultCharacter() const;

private:
    std::vector<Ref<CharacterData>> characters;
    BOOST_DESCRIBE_CLASS(CharactersDatabase, (SettingsAsset), (), (), (characters))
};

}
