#include "game/pages/equipment/details/TalentTermSkillEntryView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/pages/equipment/details/TermText.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/SkillBuffTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TalentTermSkillEntryView)

namespace {

// Buffs that raise an attribute say how much was rolled, others name a number of their own: "2+15".
std::string DescribedValue(const SkillBuffTableRow& buff, const TermText& text) {
    constexpr int OwnNumber = 2;
    if (SkillBuffTable::TryGetAttributeIndexFromBuffTypeSpec(&buff)) return text.value;
    std::vector<std::string_view> parts = Split(buff.TypeSpec, '+');
    if (parts.size() < 2 || ParseInt(parts[0]) != OwnNumber) return "";
    std::optional<int> number = ParseInt(parts[1]);
    return number ? std::to_string(*number) : "";
}

}

void TalentTermSkillEntryView::Refresh(TermEntry term) {
    term.NormalizeLegacyIfNeeded();
    if (term.Kind != TermEntryKind::Buff) return Clear();
    TermText text = TermText::Of(term);
    const SkillBuffTableRow* buff = SkillBuffTable::Get(term.TermId);
    ItemPicture::Show(*iconImage, text.icon);
    nameText->SetText(text.name);
    describeText->SetText(buff ? LanguageTable::Format(buff->DescriptionId, DescribedValue(*buff, text)) : "");
    if (term.TalentQuality > 0) qualityBackgroundSwitcher->SetIndex(term.TalentQuality - 1);
}

void TalentTermSkillEntryView::Clear() {
    ItemPicture::Show(*iconImage, "");
    nameText->SetText("");
    describeText->SetText("");
}

}
