/*
 * Picks the talents out of an item's bonuses and gives each one its own child entry, in their
 * original order.
 */
#include "game/pages/equipment/details/TalentTermListView.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RepeatedChild.h"
#include "game/pages/equipment/details/TalentTermSkillEntryView.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(TalentTermListView)

void TalentTermListView::Refresh(const std::vector<TermEntry>& terms) {
    // Works on a copy, because the caller's list must keep the bonuses that are dropped here.
    std::vector<TermEntry> talents = terms;
    std::erase_if(talents, [](TermEntry& term) {
        term.NormalizeLegacyIfNeeded();
        return term.Kind != TermEntryKind::Buff;
    });
    RepeatedChild::Show(Object(), static_cast<int>(talents.size()));
    for (std::size_t i = 0; i < talents.size(); ++i)
        Object().Child(static_cast<int>(i)).GetComponent<TalentTermSkillEntryView>()->Refresh(talents[i]);
}

}
