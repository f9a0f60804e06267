/*
 * Decides how far a weapon of the shop is upgraded. UsualPower reads from a table what is usual at
 * the player's level, and UpgradesOf climbs from one upgrade until the next would exceed the
 * wanted share of it.
 */
#include "game/rules/shop/WeaponOffer.h"

#include <algorithm>

#include "engine/core/Vector.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/rules/weapons/FightValueHelper.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Of the best weapon that somebody of this level has; between the levels of the table in proportion.
float UsualPower(int playerLevel) {
    struct Step {
        int level, power;
    };
    // The steps must be written in rising order of level, for upper_bound searches by halves.
    auto steps = ParsePairs<Step>(GlobeTable::GetRawValue(GlobeTable::UsualWeaponPower, ""));
    if (steps.empty()) return 0;
    auto above = std::ranges::upper_bound(steps, playerLevel, {}, &Step::level);
    // Outside the table the nearest end's power holds, and past this line there is a step on both
    // sides.
    if (above == steps.begin() || above == steps.end())
        return static_cast<float>((above == steps.end() ? steps.back() : steps.front()).power);
    // With steps "10+100;20+300", level 15 gives a part of 0.5 and a power of 200.
    Step below = *std::prev(above);
    float part = static_cast<float>(playerLevel - below.level) / static_cast<float>(above->level - below.level);
    return Lerp(static_cast<float>(below.power), static_cast<float>(above->power), part);
}

}

int WeaponOffer::UpgradesOf(int itemId, int powerShare, int playerLevel) {
    ItemData weapon(itemId);
    weapon.Attributes.Set(AttrKeys::InitLevel, playerLevel);
    float power = UsualPower(playerLevel) * static_cast<float>(powerShare) / 100;
    // The result is at least 1, even if that already exceeds the target. For a target of 160 and
    // powers of 120, 150 and 170 at 2, 3 and 4 upgrades, it is 3.
    int upgrades = 1, most = FightValueHelper::GetMaxLevel(weapon);
    while (upgrades < most && FightValueHelper::CalcEquipFightValue(weapon, upgrades + 1) <= power) ++upgrades;
    return upgrades;
}

}
