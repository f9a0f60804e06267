/*
 * Compares placed objects by value, field by field. Chests need more care than the rest: their
 * opening time is compared with a tolerance and their rewards by chosen fields only.
 */
#include "game/rules/campaign/PlacedObjects.h"

#include <algorithm>

namespace Tolvane {

namespace {

// Two chests are the same when their opening times are as good as equal.
bool IsNearly(float a, float b) {
    // The tolerance grows with the values: at 3 seconds it is about 0.000003, so 3 and 3.001
    // differ. The tiny lower bound lets two zeros pass, as the comparison is strict.
    return std::abs(a - b) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), 1e-37f);
}

// The items that a reward was rolled into don't count.
bool HaveSameRewards(const std::vector<DropData>& a, const std::vector<DropData>& b) {
    // Length and order count too: the same rewards in another order are not equal.
    return std::ranges::equal(a, b, [](const DropData& one, const DropData& other) {
        return one.DropType == other.DropType && one.CurrencyType == other.CurrencyType && one.Weapon == other.Weapon &&
               one.Amount == other.Amount && one.Character == other.Character && one.Level == other.Level &&
               one.DropRarity == other.DropRarity;
    });
}

}

bool ItemEntityData::operator==(const ItemEntityData& other) const {
    return Hash == other.Hash && Position == other.Position && Rotation == other.Rotation && Scale == other.Scale;
}

// IsInited is not compared, so two chests that differ only in it are equal.
bool ChestEntityData::operator==(const ChestEntityData& other) const {
    return ChestType == other.ChestType && IsNearly(OpenDuration, other.OpenDuration) && Position == other.Position &&
           Rotation == other.Rotation && Scale == other.Scale && HaveSameRewards(ChestDrops, other.ChestDrops);
}

bool CustomObjectData::operator==(const CustomObjectData& other) const {
    return TemplateName == other.TemplateName && Position == other.Position && Rotation == other.Rotation &&
           Scale == other.Scale;
}

bool EnemyEntityData::operator==(const EnemyEntityData& other) const {
    // DatabaseIndex is included because enemies of one type may use different roster entries.
    return EnemyType == other.EnemyType && Position == other.Position && Rotation == other.Rotation &&
           Scale == other.Scale && IsElite == other.IsElite && PathPoints == other.PathPoints &&
           DatabaseIndex == other.DatabaseIndex;
}

}
