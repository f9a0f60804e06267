#pragma once

#include <vector>

#include "game/pages/lobby/MainMenuArea.h"
#include "game/pages/parcels/ChestReplacementPanel.h"

namespace Tolvane {

using namespace Engine;

class ChestSlotView;

// The three parcels of the lobby. A tap opens a ready one and shows for every other one what it may hold and how it can
// be opened sooner. A parcel that was just won flies in from the map. One that has no place yet, since the game was
// closed before the player had decided, asks for it here.
class UIChestSlotPanel : public MainMenuArea {
public:
    void Init(UIMainMenu& page) override;
    void OnMenuShown() override { OnMainTabOpened(); }
    void OnMainTabOpened() override;
    bool CoversMenu() const override { return changePanel->Object().IsActive(); }
    void RefreshAllSlots();
    bool IsParcelComing() const { return flyingParcel.Get(); }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnSlotClicked(int slotIndex);
    // What the preview offers.
    void TimeOpen(int slotIndex);
    void AdOpen(int slotIndex);
    void DiamondOpen(int slotIndex);
    void ExecuteSlotClick(int slotIndex);

    void ShowNewParcel();
    Routine FindPlaceForParcel();
    Routine Tick();
    Routine FlyChestFromMapToSlot(int slotIndex);
    Vector2 FlightStart() const;  // on the page
    void EndFlight();

    std::vector<Ref<ChestSlotView>> slots;  // from left to right
    Ref<ChestReplacementPanel> changePanel;
    Ref<SceneObject> flyingParcel;
    RoutineHandle findingPlace;
    BOOST_DESCRIBE_CLASS(UIChestSlotPanel, (MainMenuArea), (), (), (slots, changePanel))
};

}
