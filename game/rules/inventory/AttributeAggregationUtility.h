#pragma once

namespace Tolvane {

// Which attributes count for a kind of weapon, the small type of its item. 0 stands for none.
class AttributeAggregationUtility {
public:
    static int GetWeaponAttackAttributeIndexId(int weaponSmallType);
    // Against an attacker with such a weapon; 0 is one who uses his hands.
    static int GetWeaponDefenseAttributeIndexId(int weaponSmallType);
};

}
