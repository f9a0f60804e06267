#pragma once

#include "game/rules/characters/CharacterData.h"

namespace Tolvane {

// Everybody who can be played, in the order of their levels.
class CharactersDatabase : public Engine::SettingsAsset {
public:
    void Init();
    const std::vector<Engine::Ref<CharacterData>>& Characters() const { return characters; }
    CharacterData* GetCharacter(std::string_view id) const;  // empty when there is none
    CharacterData* GetDefaultCharacter() const;

private:
    std::vector<Engine::Ref<CharacterData>> characters;
    BOOST_DESCRIBE_CLASS(CharactersDatabase, (Engine::SettingsAsset), (), (), (characters))
};

}
