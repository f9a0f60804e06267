#pragma once

#include <string_view>

#include "engine/ui/Sprite.h"

namespace Tolvane {

using namespace Engine;

struct ChestInfoTableRow;
struct ChestSlotData;

// The pictures of a parcel, for one in a slot or for an item id. The slot may be empty.
class ChestLootVisualHelper {
public:
    static int ResolveSourceItemId(const ChestSlotData* slot, int fallbackChestItemId);
    static const ChestInfoTableRow* ResolveChestInfoRow(const ChestSlotData* slot, int fallbackChestItemId);
    static Sprite* ResolveLootChestIcon(const ChestSlotData* slot, int fallbackChestItemId);
    static Sprite* ResolveLootChestOpenIcon(const ChestSlotData* slot, int fallbackChestItemId);
    static Sprite* LoadSprite(std::string_view path);
    static Sprite* TryLoadItemTableIcon(int itemId);
};

}
