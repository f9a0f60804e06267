/*
 * Fills one entry from the text that TermText makes of a talent, and blanks it for other kinds of
 * term.
 */
#include "game/pages/equipment/details/TalentTermSkillEntryView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/pages/equipment/details/TermText.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TalentTermSkillEntryView)

void TalentTermSkillEntryView::Refresh(TermEntry term) {
    // Has to come before Kind is read, since the check below relies on the normalized term.
    term.NormalizeLegacyIfNeeded();
    if (term.Kind != TermEntryKind::Buff) return Clear();
    TermText text = TermText::Of(term);
    ItemPicture::Show(*iconImage, text.icon);
    nameText->SetText(text.name);
    describeText->SetText(text.description);
    // Grades count from 1, pictures from 0: grade 4 takes index 3.
    if (term.TalentQuality > 0) qualityBackgroundSwitcher->SetIndex(term.TalentQuality - 1);
}

void TalentTermSkillEntryView::Clear() {
    ItemPicture::Show(*iconImage, "");
    nameText->SetText("");
    describeText->SetText("");
}

}
