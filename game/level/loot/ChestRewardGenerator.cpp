/*
 * Answers what a parcel holds and which picture stands for it. The short Generate forwards to the
 * full one with no pass strings and a snapshot whose isKnown is false, and the list that comes
 * back is empty. Lookups of table rows and sprites give null, so callers need a picture of their
 * own.
 */
#include "game/level/loot/ChestRewardGenerator.h"

#include "game/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

std::vector<ChestRewardResult> ChestRewardGenerator::Generate(int chestItemId) { return Generate(chestItemId, {}, {}); }
std::vector<ChestRewardResult> ChestRewardGenerator::Generate(int, const std::vector<std::string>&, PassChallengeSnapshot) {
    return {};
}
int ChestRewardGenerator::RollLootChestFunctionSourceItemIdFromPassSnapshot(const std::vector<std::string>&,
                                                                            PassChallengeSnapshot) {
    return 0;
}

// The slot has no say: an id of 7 passed in comes back as 7.
int ChestLootVisualHelper::ResolveSourceItemId(const ChestSlotData*, int fallbackChestItemId) { return fallbackChestItemId; }
const ChestInfoTableRow* ChestLootVisualHelper::ResolveChestInfoRow(const ChestSlotData*, int) { return nullptr; }
Engine::Sprite* ChestLootVisualHelper::ResolveLootChestIcon(const ChestSlotData*, int) { return nullptr; }
Engine::Sprite* ChestLootVisualHelper::ResolveLootChestOpenIcon(const ChestSlotData*, int) { return nullptr; }
Engine::Sprite* ChestLootVisualHelper::LoadSprite(std::string_view) { return nullptr; }
Engine::Sprite* ChestLootVisualHelper::TryLoadItemTableIcon(int) { return nullptr; }

}
