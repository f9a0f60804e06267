#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

// Every place for a parcel is taken: the player picks the parcel that makes room for the new one.
class ChestReplacementPanel : public Component {
public:
    void Init();
    void Open();

    // The choice has been made, and the new parcel lies in its place. Who chose none goes without it.
    Event<> Settled;

private:
    void ShowSlot(int index);
    void ShowParcel(const SceneObject& where, int chestItemId) const;
    void Select(int index);
    void OnConfirmClicked();

    std::vector<Ref<CanvasGroup>> slots;
    int selectedSlot = -1;
    BOOST_DESCRIBE_CLASS(ChestReplacementPanel, (Component), (), (), (slots))
};

}
