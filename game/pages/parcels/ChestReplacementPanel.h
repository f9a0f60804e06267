#pragma once

#include <vector>

#include "engine/core/Event.h"
#include "game/interface/framework/LocalizedRichText.h"
#include "game/pages/parcels/ParcelChoice.h"

namespace Tolvane {

using namespace Engine;

// Every place for a parcel is taken: the player picks the parcel that makes room for the new one, or goes without that.
// The one that he will miss least is chosen already. Closing it settles nothing: the page behind may have another way.
class ChestReplacementPanel : public Component {
public:
    void Init();
    void Open();

    Event<> Settled;  // the new parcel lies in its place, or is gone

private:
    void Select(int index);
    Routine BringNewParcelTo(float place);
    void OnConfirmClicked();
    void Replace();
    void OnGoWithoutClicked();
    void Settle();

    Ref<ParcelChoice> newParcel;
    Ref<LocalizedRichText> hint;
    std::vector<Ref<ParcelChoice>> slots;
    int selectedSlot = 0;
    RoutineHandle coming;
    BOOST_DESCRIBE_CLASS(ChestReplacementPanel, (Component), (), (), (newParcel, hint, slots))
};

}
