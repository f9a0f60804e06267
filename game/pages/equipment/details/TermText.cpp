/*
 * Turns a rolled bonus into icon, name, value, description and best possible roll, ready for
 * display. Of normalizes its own copy of the term, then takes one of two paths: buffs are looked
 * up among the skill buffs, other terms among the attributes. The weapon and equipment roll tables
 * supply the upper limit and, for attributes, a spare icon. Rows that are not found lead to empty
 * texts or a fallback number.
 */
#include "game/pages/equipment/details/TermText.h"

#include <algorithm>
#include <cstdlib>

#include "engine/core/Utf8.h"
#include "game/rules/inventory/EquipmentTermRoller.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/CellLists.h"
#include "game/rules/tables/EquipRandomTermTables.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/rules/tables/SkillBuffTable.h"
#include "game/rules/tables/WeaponRandomTermTable.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The kind is compared along with the value, so a buff is not matched with an attribute row of the
// same number. Values of 0 or less find nothing, whatever the table holds.
const WeaponRandomTermTableRow* FindWeaponRowByValueAndType(int value, bool isBuff) {
    const auto& rows = WeaponRandomTermTable::GetAllRows();
    auto found = std::ranges::find_if(
        rows, [=](const WeaponRandomTermTableRow* row) { return row->Value == value && row->IsBuff() == isBuff; });
    return value > 0 && found != rows.end() ? *found : nullptr;
}

const EquipRandomTalentTermTableRow* FindEquipTalentRowByValue(int value) {
    const auto& rows = EquipRandomTalentTermTable::GetAllRows();
    auto found = std::ranges::find(rows, value, [](const auto* row) { return row->Value; });
    return value > 0 && found != rows.end() ? *found : nullptr;
}

// Without a text id the attribute's own id serves as its name.
std::string ResolveAttributeDisplayName(const AttributeTableRow* row) {
    if (!row) return "";
    return std::string(Utf8::Trim(row->TextId.empty() ? row->AttributeId : LanguageTable::Get(row->TextId)));
}

std::string TalentName(const TermEntry& term, const SkillBuffTableRow* buff) {
    std::string grade;
    if (term.TalentQuality > 0)
        grade = LanguageTable::ApplyFormat(LanguageTable::Get("ui-term-talent-quality-fmt", "[{0}起]"),
                                           {LanguageTable::Get(fmt::format("ui_quality_{}", term.TalentQuality))});
    return grade + (buff && !buff->TextId.empty() ? LanguageTable::Get(buff->TextId) : "");
}

// Buffs that raise an attribute say how much was rolled, others name a number of their own: "2+15".
std::string TalentDescription(const SkillBuffTableRow& buff, const std::string& rolled) {
    constexpr int OwnNumber = 2;
    std::vector<std::string_view> parts = Split(buff.TypeSpec, '+');
    // "2+15" gives 15. A different first number, or no second part, gives none.
    std::optional<int> number =
        parts.size() >= 2 && ParseInt(parts[0]) == OwnNumber ? ParseInt(parts[1]) : std::nullopt;
    // An attribute index takes precedence: the rolled amount is then shown even if the type also
    // has a number of its own. With neither, the placeholder is filled with nothing.
    bool isRolled = SkillBuffTable::TryGetAttributeIndexFromBuffTypeSpec(&buff).has_value();
    return LanguageTable::Format(buff.DescriptionId, isRolled ? rolled : number ? std::to_string(*number) : "");
}

// Tries the weapon row's maximum, then the top of the range for the talent's grade, and last the
// rolled amount itself. That last step drops the sign and is at least 1, so -7 gives 7 and 0 gives
// 1; the result is positive on every path.
int MostOf(const TermEntry& term, const WeaponRandomTermTableRow* weaponRow) {
    if (weaponRow && weaponRow->Max > 0) return weaponRow->Max;
    if (term.Kind == TermEntryKind::Buff && term.TalentQuality > 0)
        if (const auto* row = FindEquipTalentRowByValue(term.TermId))
            if (auto zone =
                    EquipmentTermRoller::TryParseRandomValueZoneSegment(row->RandomValueZone, term.TalentQuality);
                zone && zone->most > 0)
                return zone->most;
    return std::max(std::abs(term.Value), 1);
}

}

TermText TermText::Of(TermEntry term) {
    term.NormalizeLegacyIfNeeded();
    bool isBuff = term.Kind == TermEntryKind::Buff;
    const WeaponRandomTermTableRow* weaponRow = FindWeaponRowByValueAndType(term.TermId, isBuff);

    const SkillBuffTableRow* buff = isBuff ? SkillBuffTable::Get(term.TermId) : nullptr;
    TermText text;
    if (isBuff) {
        text.icon = buff ? buff->Icon : "";
        text.name = TalentName(term, buff);
    } else {
        const AttributeTableRow* attribute = AttributeTable::GetByIndexId(term.TermId);
        text.icon = attribute ? attribute->Icon : "";
        // The weapon row's icon steps in only when the attribute has none.
        if (text.icon.empty() && weaponRow) text.icon = weaponRow->Icon;
        text.name = ResolveAttributeDisplayName(attribute);
    }
    // Talents are told in the unit of what they raise.
    std::string rolled = AttributeTable::FormatValueByIndexId(term.AttributeIndexId(), static_cast<float>(term.Value));
    // "Accuracy 1.4%" would be a gun that hardly ever hits.
    text.value = (term.Value > 0 ? "+" : "") + rolled;
    if (buff) text.description = TalentDescription(*buff, rolled);
    text.most = MostOf(term, weaponRow);
    return text;
}

}
