#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class CharacterData;

// What a gap between the player's power and the level's does to enemies and heals.
struct DifficultySettings {
    std::string note = "Default";
    float healthMult = 1;
    float damageMult = 1;
    float restoredHpMult = 1;
    int upgradeDifference = 1;  // for players who lack fewer upgrades than this
    BOOST_DESCRIBE_CLASS(DifficultySettings, (), (note, healthMult, damageMult, restoredHpMult, upgradeDifference), (),
                         ())
};

class BalanceDatabase : public SettingsAsset {
public:
    // The one for a player who lacks so many upgrades; the default when there are none.
    const DifficultySettings& PresetFor(int upgradesDifference) const;

    bool ignoreDifficulty = false;
    bool showDebugText = false;
    std::vector<DifficultySettings> difficultyPresets;
    BOOST_DESCRIBE_CLASS(BalanceDatabase, (SettingsAsset), (ignoreDifficulty, showDebugText, difficultyPresets), (), ())
};

// Chooses the difficulty from the player's power, whenever that or the level changes.
class BalanceController : public Component {
public:
    void Init(BalanceDatabase* balanceDatabase);
    void OnDestroyed() override;

    static const DifficultySettings& CurrentDifficulty() { return currentDifficulty; }
    static int PowerRequirement() { return powerRequirement; }
    static int UpgradesDifference() { return upgradesDifference; }
    static int CurrentGeneralPower();  // of the selected character with the selected weapon

    // With highlight the listeners are asked to point the change out.
    static void UpdateDifficulty(bool highlight);
    static inline Event<bool> BalanceUpdated;

private:
    static void SyncBalanceModel();
    void OnUpgraded() { UpdateDifficulty(true); }
    void OnSelected() { UpdateDifficulty(false); }
    void OnCharacterUpgraded(CharacterData*) { UpdateDifficulty(true); }
    void OnCharacterSelected(CharacterData*) { UpdateDifficulty(false); }

    static inline Ref<BalanceDatabase> database;
    static inline DifficultySettings currentDifficulty;
    static inline int powerRequirement = 1;
    static inline int upgradesDifference = 0;
    Ref<SceneObject> debugText;
    BOOST_DESCRIBE_CLASS(BalanceController, (Component), (), (), ())
};

}
