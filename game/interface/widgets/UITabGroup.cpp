/*
 * Keeps the selection of a row of tabs and reports its changes. The tabs are gathered on creation
 * and get their indices on the first frame, when the initial selection is made. Presses come back
 * through HandleTabClick, which asks for locks and CanSelectTab; SelectTab, called from code,
 * skips these checks. The tabs are updated before listeners hear of a change.
 */
#include "game/interface/widgets/UITabGroup.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UITabGroup)

void UITabGroup::OnCreated() {
    if (!collectDirectChildren && !tabs.empty()) return;
    tabs.clear();
    for (SceneObject* child : Object().Children())
        if (auto* tab = child->GetComponent<UITabItem>()) tabs.emplace_back(tab);
}

void UITabGroup::OnFirstFrame() {
    if (tabs.empty()) {
        Log::Warning("[UITabGroup] '{}' has no tabs.", Object().Name());
        return;
    }
    // Empty entries are skipped but keep their place, so an index means the same position in the
    // list.
    for (int i = 0; i <= LastIndex(); ++i)
        if (UITabItem* tab = tabs[static_cast<std::size_t>(i)].Get()) tab->Initialize(*this, i);

    if (allowDeselect) {
        ShowSelected(-1);
        initialized = true;
        if (!suppressInitialCallback) OnSelectionChanged.Raise(-1);
        return;
    }
    initialSelectedIndex = std::clamp(initialSelectedIndex, 0, LastIndex());
    // Whoever opened the page may have chosen one.
    if (currentIndex < 0) SelectTab(initialSelectedIndex);
    initialized = true;
}

void UITabGroup::SelectTab(int index) {
    if (tabs.empty()) return;
    index = std::clamp(index, -1, LastIndex());
    if (initialized && index == currentIndex) return;
    ShowSelected(index);
    // Before the first frame is done, choosing tab 2 is told unless suppressed, while a clearing
    // with -1 stays silent.
    bool isTold = initialized || (index >= 0 && !suppressInitialCallback);
    if (isTold) OnSelectionChanged.Raise(index);
}

void UITabGroup::SelectTabIfChanged(int index) {
    if (std::clamp(index, -1, LastIndex()) != currentIndex) SelectTab(index);
}

void UITabGroup::ClearSelection() {
    if (allowDeselect) SelectTab(-1);
}

void UITabGroup::HandleTabClick(int index) {
    if (tabs.empty()) return;
    index = std::clamp(index, 0, LastIndex());
    // Must precede the check for blocking, which uses the entry without testing it.
    if (!tabs[static_cast<std::size_t>(index)]) return;
    if (IsTabSelectBlocked(index)) OnSelectBlocked.Raise(index);
    else if (allowDeselect && initialized && index == currentIndex) ClearSelection();
    else SelectTab(index);
}

bool UITabGroup::IsTabSelectBlocked(int index) const {
    // A locked tab is refused without asking CanSelectTab.
    return tabs[static_cast<std::size_t>(index)]->IsLocked() || (CanSelectTab && !CanSelectTab(index));
}

void UITabGroup::ShowSelected(int index) {
    currentIndex = index;
    for (int i = 0; i <= LastIndex(); ++i)
        if (UITabItem* tab = tabs[static_cast<std::size_t>(i)].Get()) tab->SetSelected(i == index);
}

}
