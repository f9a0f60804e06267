/*
 * Finds the attribute behind a bonus and brings old entries into the present form.
 */
#include "game/rules/inventory/TermEntry.h"

#include "game/rules/tables/SkillBuffTable.h"
#include "game/rules/tables/WeaponRandomTermTable.h"

namespace Tolvane {

int TermEntry::AttributeIndexId() const {
    if (Kind == TermEntryKind::Attribute) return TermId;
    if (Kind != TermEntryKind::Buff) return 0;
    return SkillBuffTable::TryGetAttributeIndexFromBuffTypeSpec(SkillBuffTable::Get(TermId)).value_or(0);
}

void TermEntry::NormalizeLegacyIfNeeded() {
    // Makes a second call harmless: once Kind is set, TermId is no longer a row id and must not be
    // looked up again.
    if (Kind != TermEntryKind::Unknown) return;
    const WeaponRandomTermTableRow* row = WeaponRandomTermTable::Get(TermId);
    if (!row) return;
    Kind = row->IsBuff() ? TermEntryKind::Buff : TermEntryKind::Attribute;
    TermId = row->Value;
}

}
