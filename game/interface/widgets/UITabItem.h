#pragma once

#include "engine/ui/Button.h"

namespace Tolvane {

using namespace Engine;

class UITabGroup;

// One tab of a UITabGroup. Of its three looks only one is shown at a time; any of them may be missing.
class UITabItem : public Component {
public:
    bool IsLocked() const { return locked; }
    void SetLocked(bool isLocked);  // refuses presses
    bool IsSelected() const { return selected; }
    int IndexInGroup() const { return indexInGroup; }

    // For the group.
    void Initialize(UITabGroup& owner, int index);
    void SetSelected(bool isSelected);

    void OnDestroyed() override;

private:
    void OnClicked();
    void ApplyVisual();

    Ref<Button> button;  // the one on the same object when empty
    Ref<SceneObject> selectedRoot, normalRoot, lockedRoot;
    bool locked = false;
    Ref<UITabGroup> group;
    int indexInGroup = 0;
    bool selected = false;
    BOOST_DESCRIBE_CLASS(UITabItem, (Component), (), (), (button, selectedRoot, normalRoot, lockedRoot, locked))
};

}
