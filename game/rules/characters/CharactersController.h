#pragma once

#include "engine/core/Event.h"
#include "engine/scene/Component.h"
#include "game/rules/characters/CharactersDatabase.h"

namespace Tolvane {

using namespace Engine;

// Who is played. Lives as long as the game scene's object that carries it.
class CharactersController : public Component {
public:
    static void Init(CharactersDatabase* newDatabase);
    static CharactersDatabase* GetDatabase() { return database.Get(); }

    static CharacterData* SelectedCharacter() { return selectedCharacter.Get(); }
    static void SelectCharacter(CharacterData* character);
    static inline Event<CharacterData*> OnCharacterSelectedEvent;

    static CharacterData* GetCharacter(std::string_view id);
    static int GetCharacterIndex(const CharacterData* character);  // -1 when it is not in the database
    static bool IsCharacterUnlocked(const CharacterData* character);
    static CharacterData* LastUnlockedCharacter();  // by level; empty when all are unlocked
    static CharacterData* NextCharacterToUnlock();

    static void OnCharacterUpgraded(CharacterData* character);
    static inline Event<CharacterData*> OnCharacterUpgradedEvent;

    // The power that a level may expect of the hero, by place on the scale of key upgrades.
    static int GetCeilingUpgradePower(int requiredKeyUpgrade);
    static int BasePower() { return basePower; }

    void OnDestroyed() override;

private:
    static void SyncCharacterSelectionModel();

    static inline Ref<CharactersDatabase> database;
    static inline Ref<CharacterData> selectedCharacter;
    static inline std::vector<CharacterStats> keyUpgrades;  // in order of their numbers
    static inline int basePower = 0;
    BOOST_DESCRIBE_CLASS(CharactersController, (Component), (), (), ())
};

}
