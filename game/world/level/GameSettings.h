/*
 * Declares one asset that holds references to the game's databases next to single values such as
 * the revive price. Its fields are private and filled through their description at the end of the
 * class; other code reads them through getters. A static reference keeps the asset that Init
 * registered last, which is the one GetSettings returns.
 */
#pragma once

#include <vector>

#include "engine/audio/AudioClip.h"
#include "engine/ui/Sprite.h"
#include "game/rules/campaign/ChestData.h"
#include "game/rules/campaign/LevelTypeSettings.h"
#include "game/rules/inventory/CurrencyAmount.h"

namespace Tolvane {

using namespace Engine;

// Declared only, as the class holds these through Ref. The types it holds by value, such as
// ChestData and CurrencyAmount, need their headers.
class BalanceDatabase;
class CharactersDatabase;
class DropableItemSettings;
class EnemiesDatabase;
class ExperienceDatabase;
class LevelsDatabase;
class WeaponData;
class WeaponDatabase;

// The settings that tie the game together: content/settings/Game Settings.xml.
class GameSettings : public SettingsAsset {
public:
    // Loaded on first use. Empty only when the file is missing.
    static GameSettings* GetSettings();
    // Does nothing once settings are registered; otherwise it loads the asset and runs Init on it.
    static void TryLoadFromResources();

    // Makes this the asset that GetSettings returns, replacing one registered before.
    void Init();
    void Unload();

    // Null for a type that has no entry, so callers must check; the same goes for GetChestData.
    const LevelTypeSettings* GetLevelSettings(LevelType levelType) const;
    const Tolvane::ChestData* GetChestData(LevelChestType chestType) const;

    // The getters bear the names of their types, so inside the class the plain name means the
    // method, and the type needs its namespace in front. This and the other getters of references
    // return null when the asset leaves the field empty.
    Tolvane::LevelsDatabase* LevelsDatabase() const { return levelsDatabase.Get(); }
    Tolvane::CharactersDatabase* CharactersDatabase() const { return charactersDatabase.Get(); }
    Tolvane::WeaponDatabase* WeaponDatabase() const { return weaponDatabase.Get(); }
    Tolvane::ExperienceDatabase* ExperienceDatabase() const { return experienceDatabase.Get(); }
    Tolvane::BalanceDatabase* BalanceDatabase() const { return balanceDatabase.Get(); }
    Tolvane::EnemiesDatabase* EnemiesDatabase() const { return enemiesDatabase.Get(); }
    SceneObject* PlayerTemplate() const { return playerTemplate.Get(); }
    WeaponData* InitialEquippedWeapon() const { return initialEquippedWeapon.Get(); }
    float InvulnerabilityAfrerReviveDuration() const { return invulnerabilityAfrerReviveDuration; }
    bool FireOnlyWhenJoystickReleased() const { return fireOnlyWhenJoystickReleased; }
    SceneObject* BackWallCollider() const { return backWallCollider.Get(); }
    // The list itself, not a copy; to find one chest by its type, use GetChestData.
    const std::vector<Tolvane::ChestData>& ChestData() const { return chestData; }
    Sprite* DefaultWorldSprite() const { return defaultWorldSprite.Get(); }
    AudioClip* DefaultBGM() const { return defaultBGM.Get(); }
    const CurrencyAmount& RevivePrice() const { return revivePrice; }

private:
    // Shared by the whole program and not part of the asset, so it is missing from the description
    // below.
    static inline Ref<GameSettings> settings;

    Ref<Tolvane::LevelsDatabase> levelsDatabase;
    Ref<Tolvane::CharactersDatabase> charactersDatabase;
    Ref<Tolvane::WeaponDatabase> weaponDatabase;
    Ref<Tolvane::ExperienceDatabase> experienceDatabase;
    Ref<Tolvane::BalanceDatabase> balanceDatabase;
    Ref<Tolvane::EnemiesDatabase> enemiesDatabase;
    Ref<SceneObject> playerTemplate;
    Ref<WeaponData> initialEquippedWeapon;
    float invulnerabilityAfrerReviveDuration = 0;
    bool fireOnlyWhenJoystickReleased = false;
    Ref<SceneObject> backWallCollider;
    std::vector<Tolvane::ChestData> chestData;
    // Has no getter: Init passes it to Drop, and skips that when it is empty.
    Ref<DropableItemSettings> dropSettings;
    // Reached through GetLevelSettings; each type should appear once, which Init checks.
    std::vector<LevelTypeSettings> levelTypes;
    Ref<Sprite> defaultWorldSprite;
    Ref<AudioClip> defaultBGM;
    CurrencyAmount revivePrice;
    // Boost.Describe knows only the members named here. A new field that is to come from the asset
    // must be added to this list as well, or it keeps its default.
    BOOST_DESCRIBE_CLASS(GameSettings, (SettingsAsset), (), (),
                         (levelsDatabase, charactersDatabase, weaponDatabase, experienceDatabase, balanceDatabase,
                          enemiesDatabase, playerTemplate, initialEquippedWeapon, invulnerabilityAfrerReviveDuration,
                          fireOnlyWhenJoystickReleased, backWallCollider, chestData, dropSettings, levelTypes,
                          defaultWorldSprite, defaultBGM, revivePrice))
};

}
