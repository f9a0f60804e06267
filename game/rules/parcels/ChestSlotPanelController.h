#pragma once

#include "game/rules/parcels/ChestSlotController.h"

namespace Tolvane {

enum class ChestSlotActionType { None = 0, StartOpening = 1, OpenReadyChest = 2 };

struct ChestSlotInteractionResult {
    ChestSlotActionType ActionType = ChestSlotActionType::None;
    int SlotIndex = 0;
    int ChestItemId = 0;                     // of an opened parcel
    std::vector<ChestRewardResult> Rewards;  // and what is in it
    bool ShowVipChestTimeDiscountTip = false;
    bool ShowVipChestDiamondDiscountTip = false;
};

// What a tap on a parcel does: it sets its lock running, pays for it while another one runs, or opens it.
class ChestSlotPanelController {
public:
    static ChestSlotInteractionResult HandleSlotClick(int slotIndex);
};

}
