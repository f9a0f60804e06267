#include "game/rules/inventory/AttributeAggregationUtility.h"

namespace Tolvane {

int AttributeAggregationUtility::GetWeaponAttackAttributeIndexId(int weaponSmallType) {
    switch (weaponSmallType) {
        case 1: return 104006;  // pistols
        case 2: return 104003;  // shotguns
        case 3: return 104002;  // miniguns
        case 4: return 104004;  // sniper rifles
        case 5: return 104001;  // submachine guns
        case 6: return 104005;  // grenades
        default: return 0;
    }
}

int AttributeAggregationUtility::GetWeaponDefenseAttributeIndexId(int weaponSmallType) {
    constexpr int Remote = 118901, Melee = 118902, Explosion = 118903;
    if (weaponSmallType == 0) return Melee;
    if (weaponSmallType == 6) return Explosion;
    return weaponSmallType >= 1 && weaponSmallType <= 5 ? Remote : 0;
}

}
