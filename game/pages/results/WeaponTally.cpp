/*
 * Sorts the collected weapons into whole ones and fragments and counts equal items in piles;
 * weapons A, B, A become (A, 2), (B, 1).
 */
#include "game/pages/results/WeaponTally.h"

#include <algorithm>

#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

// A weapon without a fragment item of its own is counted under its weapon item.
int FragmentItemOf(const std::string& weaponId) {
    const WeaponFragmentTypeRow* row = WeaponFragmentTypeTable::Get(weaponId);
    return row && row->FragmentItemID > 0 ? row->FragmentItemID : ItemTable::GetWeaponId(weaponId);
}

void AddOne(std::vector<WeaponTally::Pile>& piles, int itemId) {
    // Ids that are not positive stand for no item and are left out.
    if (itemId <= 0) return;
    auto pile = std::ranges::find(piles, itemId, &WeaponTally::Pile::first);
    if (pile == piles.end()) piles.emplace_back(itemId, 1);
    else ++pile->second;
}

}

WeaponTally WeaponTally::Count(const std::vector<Ref<WeaponData>>& collected, const std::vector<bool>& isFragment) {
    WeaponTally tally;
    for (std::size_t i = 0; i < collected.size(); ++i) {
        // Empty entries are skipped, but the index still advances, so the flags stay aligned.
        if (!collected[i]) continue;
        const std::string& weaponId = collected[i]->ID();
        if (i < isFragment.size() && isFragment[i]) AddOne(tally.fragments, FragmentItemOf(weaponId));
        else AddOne(tally.weapons, ItemTable::GetWeaponId(weaponId));
    }
    return tally;
}

}
