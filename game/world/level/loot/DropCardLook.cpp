#include "game/world/level/loot/DropCardLook.h"

#include "engine/scene/ComponentType.h"
#include "game/rules/tables/ItemTable.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(DropCardLook)

void DropCardLook::ShowItem(int itemId) {
    const ItemTableRow* row = ItemTable::Get(itemId);
    if (!row) return;
    for (int quality = 1; quality <= 5; ++quality)
        if (SceneObject* face = Object().FindDeep("Quality " + std::to_string(quality))) {
            face->SetActive(quality == row->Quality);
            face->SetLocalScale(1);
        }
    if (icon) icon->SetSprite(ChestLootVisualHelper::TryLoadItemTableIcon(itemId));
}

}
