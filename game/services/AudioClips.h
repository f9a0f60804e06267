/*
 * Holds the game's sound clips and their base volumes as one settings asset, described to the
 * engine through Boost.Describe. AudioController loads it and picks clips from it.
 */
#pragma once

#include <vector>

#include "engine/audio/AudioClip.h"

namespace Tolvane {

using namespace Engine;

// The sound set: which clip is heard when. Any of them may be missing.
class MD_AudioClips : public SettingsAsset {
public:
    using Clip = Ref<AudioClip>;

    // Factors on top of the player's own volume: a player volume of 0.5 with 0.5 here is heard at
    // 0.25.
    float musicVolume = 0.5f, soundVolume = 0.5f;

    // Interface
    Clip cardPickUp, defaultButtonSound, uiButtonSound, uiPanelOpen, cardDraw, cardArrangeAfterDraw;
    // Hero
    std::vector<Clip> playerFootsteps;
    Clip playerHit, playerRespawn, pistolShoot, pistolReload, otherGunReload, weaponSwitch;
    Clip shotTesla, shotShotgun, shotRifle, shotSniperRifle, shotMinigun, shotLavagun;
    // Enemies
    std::vector<Clip> enemyMeleeHit;
    Clip enemyShot, enemySniperShoot, shoot2, punch1, bossScream, jumpLanding, explode;
    // Rooms and loot
    Clip door, levelDoorOpen, chestOpen, openBox, groundItemPickUp, coinAppear, coinPickUp, uiChestDropAfterClear;
    // Moments
    Clip complete, upgradeClip, victory, defeat, uiRevive, uiRecycleDisassemble;

    // The first clip present of cardPickUp, defaultButtonSound and uiButtonSound; null when all
    // three are missing.
    AudioClip* ButtonSound() const;
    // Builds a new list of two entries at each call, and either may be an empty reference.
    std::vector<Clip> EnemyScreems() const { return {enemyShot, enemySniperShoot}; }

    // Reflection sees only the members named here, so a new field has to be added to this list as
    // well.
    BOOST_DESCRIBE_CLASS(MD_AudioClips, (SettingsAsset),
                         (musicVolume, soundVolume, cardPickUp, defaultButtonSound, uiButtonSound, uiPanelOpen,
                          cardDraw, cardArrangeAfterDraw, playerFootsteps, playerHit, playerRespawn, pistolShoot,
                          pistolReload, otherGunReload, weaponSwitch, shotTesla, shotShotgun, shotRifle,
                          shotSniperRifle, shotMinigun, shotLavagun, enemyMeleeHit, enemyShot, enemySniperShoot, shoot2,
                          punch1, bossScream, jumpLanding, explode, door, levelDoorOpen, chestOpen, openBox,
                          groundItemPickUp, coinAppear, coinPickUp, uiChestDropAfterClear, complete, upgradeClip,
                          victory, defeat, uiRevive, uiRecycleDisassemble),
                         (), ())
};

}
