#pragma once

namespace Tolvane {

// Weapons of the shop come upgraded, so that they are neither useless nor worth more than all that a player has done.
class WeaponOffer {
public:
    // As many upgrades as bring its power near a share, in hundredths, of what is usual at the player's level.
    static int UpgradesOf(int itemId, int powerShare, int playerLevel);
};

}
