#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/pages/results/ParcelChoice.h"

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
    void Select(int index);
    void OnConfirmClicked();

    Ref<ParcelChoice> newParcel;
    std::vector<Ref<ParcelChoice>> slots;
    int selectedSlot = -1;
    BOOST_DESCRIBE_CLASS(ChestReplacementPanel, (Component), (), (), (newParcel, slots))
};

}
