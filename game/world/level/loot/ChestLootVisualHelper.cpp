/*
 * Finds a chest's picture through a chain of fallbacks. The item id is settled first, from the
 * slot or the caller, and leads to a row of the chest table. If that row or its sprite is missing,
 * the item table's icon is used, and an open picture falls back to the closed one. The result can
 * still be null.
 */
#include "game/world/level/loot/ChestLootVisualHelper.h"

#include <algorithm>

#include "engine/core/Utf8.h"
#include "engine/scene/Resources.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/ChestInfoTable.h"
#include "game/rules/tables/ItemTable.h"

namespace Tolvane {

using namespace Engine;

// Ids of 0 or less count as unset. A slot with ChestItemId 0 and LootChestFunctionSourceItemId 12
// gives 12; no slot and a fallback of -1 give 0.
int ChestLootVisualHelper::ResolveSourceItemId(const ChestSlotData* slot, int fallbackChestItemId) {
    if (slot && slot->ChestItemId > 0) return slot->ChestItemId;
    if (slot && slot->LootChestFunctionSourceItemId > 0) return slot->LootChestFunctionSourceItemId;
    return std::max(fallbackChestItemId, 0);
}

const ChestInfoTableRow* ChestLootVisualHelper::ResolveChestInfoRow(const ChestSlotData* slot,
                                                                    int fallbackChestItemId) {
    return ChestInfoTable::GetByChestItemId(ResolveSourceItemId(slot, fallbackChestItemId));
}

Sprite* ChestLootVisualHelper::ResolveLootChestIcon(const ChestSlotData* slot, int fallbackChestItemId) {
    const ChestInfoTableRow* row = ResolveChestInfoRow(slot, fallbackChestItemId);
    if (Sprite* icon = row ? LoadSprite(row->ChestIcon) : nullptr) return icon;
    return TryLoadItemTableIcon(ResolveSourceItemId(slot, fallbackChestItemId));
}

Sprite* ChestLootVisualHelper::ResolveLootChestOpenIcon(const ChestSlotData* slot, int fallbackChestItemId) {
    const ChestInfoTableRow* row = ResolveChestInfoRow(slot, fallbackChestItemId);
    Sprite* icon = row ? LoadSprite(row->ChestOpenIcon) : nullptr;
    return icon ? icon : ResolveLootChestIcon(slot, fallbackChestItemId);
}

Sprite* ChestLootVisualHelper::LoadSprite(std::string_view path) { return Resources::Load<Sprite>(Utf8::Trim(path)); }

Sprite* ChestLootVisualHelper::TryLoadItemTableIcon(int itemId) {
    const ItemTableRow* row = ItemTable::Get(itemId);
    return row ? LoadSprite(row->Icon) : nullptr;
}

}
