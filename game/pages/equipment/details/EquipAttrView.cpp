/*
 * Switches one place between two roots, so that after either call one is active and the other is
 * not: Refresh fills the side with the bonus, SetEmpty the side with the placeholder.
 */
#include "game/pages/equipment/details/EquipAttrView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/pages/equipment/details/TermText.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EquipAttrView)

void EquipAttrView::Refresh(const TermEntry& term) {
    TermText text = TermText::Of(term);
    attrRoot->SetActive(true);
    emptyRoot->SetActive(false);
    ItemPicture::Show(*iconImage, text.icon);
    // A description replaces the name and blanks the number, which could otherwise remain from the
    // bonus shown here before.
    bool isTalent = !text.description.empty();
    statisticsText->SetText(isTalent ? text.description : text.name);
    countText->SetText(isTalent ? "" : text.value);
}

void EquipAttrView::SetEmpty(const std::string& placeholderText) {
    attrRoot->SetActive(false);
    emptyRoot->SetActive(true);
    emptyPlaceholderText->SetText(placeholderText.empty() ? LanguageTable::Get("ui-equip-attr-empty", "无统计数据")
                                                          : placeholderText);
}

}
