/*
 * Creates the one inventory at its first use and connects its events to saving and to taking off
 * lost gear. EnsureLoaded comes before the isFilled check because a load clears that flag through
 * ForgetPlayer, which makes the same call refill the model.
 */
#include "game/rules/inventory/InventoryFlowRuntime.h"

#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryItemsSave.h"
#include "game/services/SaveController.h"

namespace Tolvane {

namespace {

bool isFilled = false;

void SaveChanges() { InventoryItemsSave::Get().SaveFromModel(InventoryFlowRuntime::Model()); }

// Whoever logs in brings his own things.
void ForgetPlayer() { isFilled = false; }

InventoryFlowModel& CreateModel() {
    static InventoryFlowModel model;
    model.ItemsChanged.Add(&SaveChanges);
    model.InstanceRemoved.Add(&EquipmentWearSlots::TryUnequipByInstanceId);
    SaveController::OnSaveLoaded.Add(&ForgetPlayer);
    return model;
}

}

InventoryFlowModel& InventoryFlowRuntime::Model() {
    static InventoryFlowModel& model = CreateModel();
    SaveController::EnsureLoaded();
    if (!isFilled) {
        // Set before the fill, since a SaveChanges run during it would call Model() again and
        // start another.
        isFilled = true;
        InventoryItemsSave::Get().LoadIntoModel(model);
        EquipmentWearSlots::PruneSlotsNotInInventory();
    }
    return model;
}

}
