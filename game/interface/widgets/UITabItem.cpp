/*
 * Passes presses of a button on to the group under the index it was given, and switches between
 * three looks. The group decides about the selection and hands it back through SetSelected.
 */
#include "game/interface/widgets/UITabItem.h"

#include "engine/scene/ComponentType.h"
#include "game/interface/widgets/UITabGroup.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UITabItem)

void UITabItem::SetLocked(bool isLocked) {
    if (locked == isLocked) return;
    locked = isLocked;
    ApplyVisual();
}

void UITabItem::Initialize(UITabGroup& owner, int index) {
    group = &owner;
    indexInGroup = index;
    if (!button) button = GetComponent<Button>();
    if (!button) {
        Log::Warning("[UITabItem] '{}' needs a Button.", Object().Name());
        return;
    }
    button->Clicked.AddOnce(this, &UITabItem::OnClicked);
}

void UITabItem::SetSelected(bool isSelected) {
    selected = isSelected;
    ApplyVisual();
}

void UITabItem::OnDestroyed() {
    // The button may belong to another object and outlive this tab.
    if (button) button->Clicked.Remove(this, &UITabItem::OnClicked);
}

void UITabItem::OnClicked() {
    if (group) group->HandleTabClick(indexInGroup);
}

void UITabItem::ApplyVisual() {
    // Being locked outweighs being selected, but the selection is kept and shows again after
    // unlocking.
    if (selectedRoot) selectedRoot->SetActive(!locked && selected);
    if (normalRoot) normalRoot->SetActive(!locked && !selected);
    if (lockedRoot) lockedRoot->SetActive(locked);
}

}
