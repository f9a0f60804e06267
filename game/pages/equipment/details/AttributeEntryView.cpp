/*
 * Fills one line with a bonus's icon, name and value, and uses the value's share of text.most for
 * both the bar and the ground; the overloads that take a table id build a TermEntry and end in the
 * same code.
 */
#include "game/pages/equipment/details/AttributeEntryView.h"

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/cards/ItemPicture.h"
#include "game/pages/equipment/details/TermText.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(AttributeEntryView)

void AttributeEntryView::Refresh(const TermEntry& term) {
    TermText text = TermText::Of(term);
    ItemPicture::Show(*iconImage, text.icon);
    skillText->SetText(text.name);
    valueText->SetText(text.value);
    // 30 out of 40 gives 0.75; a value above text.most still gives a full bar.
    float share = Clamp01(static_cast<float>(term.Value) / static_cast<float>(text.most));
    progressSlider->SetValueSilently(share);
    // The cast cuts the fraction off: with four grounds, a share of 0.6 gives 2.4 and so index 2.
    ground->SetIndex(static_cast<int>(share * static_cast<float>(ground->Count())));
}

void AttributeEntryView::Refresh(int weaponRandomTermTableId, int currentValue) {
    Refresh({TermEntryKind::Unknown, weaponRandomTermTableId, currentValue});
}

void AttributeEntryView::Refresh(int weaponRandomTermTableId, float currentValue) {
    Refresh(weaponRandomTermTableId, Numbers::ToInteger(currentValue));
}

void AttributeEntryView::Clear() {
    ItemPicture::Show(*iconImage, "");
    skillText->SetText("");
    valueText->SetText("");
    progressSlider->SetValueSilently(0);
}

}
