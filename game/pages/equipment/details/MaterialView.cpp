/*
 * Shows one material as a picture with a count, either looked up by item id or handed over
 * ready-made.
 */
#include "game/pages/equipment/details/MaterialView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(MaterialView)

void MaterialView::Show(int itemId, int owned, int needed) {
    static const Color enough = Color::Hex("#1F9A45"), missing = Color::Hex("#D9203A");
    const ItemTableRow* item = ItemTable::Get(itemId);
    ItemPicture::Show(*icon, item ? item->Icon : "");
    // An id without a row gives an empty picture path and no fragment mark, but the count is still
    // written.
    fragmentMark->SetActive(item && item->BigType == BigType::Fragment);
    countText->SetText(LocalizedNumberFormatter::Format(owned) + "/" + LocalizedNumberFormatter::Format(needed));
    countText->SetColor(owned >= needed ? enough : missing);
}

void MaterialView::Show(Sprite* picture, const std::string& count) {
    icon->SetSprite(picture);
    // Without a sprite the image is switched off, so no blank picture is drawn.
    icon->SetEnabled(picture);
    fragmentMark->SetActive(false);
    countText->SetText(count);
}

}
