#pragma once

#include <functional>
#include <vector>

#include "game/interface/widgets/UITabItem.h"

namespace Tolvane {

using namespace Engine;

// A bar of tabs of which one is selected, or none. The first selection is made before the first frame.
//
//     tabs->OnSelectionChanged.Add(this, &Page::ShowTab);
//     tabs->SelectTabIfChanged(2);
class UITabGroup : public Component {
public:
    // Indices beyond the last tab mean the last; negative ones clear the selection.
    void SelectTab(int index);
    void SelectTabIfChanged(int index);
    void ClearSelection();                              // only where the player may do so too
    int SelectedIndex() const { return currentIndex; }  // -1: none
    bool AllowDeselect() const { return allowDeselect; }

    WidgetEvent<int> OnSelectionChanged;          // -1: cleared
    WidgetEvent<int> OnSelectBlocked;             // a press was refused
    std::function<bool(int index)> CanSelectTab;  // asked at presses only

    // For the tabs.
    void HandleTabClick(int index);

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    int LastIndex() const { return static_cast<int>(tabs.size()) - 1; }
    bool IsTabSelectBlocked(int index) const;
    void ShowSelected(int index);

    std::vector<Ref<UITabItem>> tabs;  // those on the direct children when empty
    bool collectDirectChildren = false;
    int initialSelectedIndex = 0;
    bool suppressInitialCallback = false;
    bool allowDeselect = false;  // a press on the selected tab clears the selection, and none is selected at first
    int currentIndex = -1;
    bool initialized = false;
    BOOST_DESCRIBE_CLASS(UITabGroup, (Component), (OnSelectionChanged, OnSelectBlocked), (),
                         (tabs, collectDirectChildren, initialSelectedIndex, suppressInitialCallback, allowDeselect))
};

}
