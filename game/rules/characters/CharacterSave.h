#pragma once

#include "game/services/SaveRecords.h"

namespace Tolvane {

// Kept under "characters".
struct CharacterGlobalSave : ISaveObject {
    std::string SelectedCharacterID;
    BOOST_DESCRIBE_CLASS(CharacterGlobalSave, (), (SelectedCharacterID), (), ())
};

// Kept under "Character_" and the character's id.
struct CharacterSave : ISaveObject {
    int UpgradeLevel = 0;
    int CardsAmount = 0;
    bool UnlockedByCards = false;
    BOOST_DESCRIBE_CLASS(CharacterSave, (), (UpgradeLevel, CardsAmount, UnlockedByCards), (), ())
};

}
