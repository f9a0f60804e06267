#pragma once

#include "game/rules/inventory/InventoryFlowModel.h"
#include "game/services/IView.h"

namespace Tolvane {

using namespace Engine;

// Between the backpack's page and the inventory: shows a tab, keeps the page up to date while it is open, sells room.
class InventoryFlowController : public Referable {
public:
    explicit InventoryFlowController(IView<InventoryFlowModel>& view);

    void Open(InventoryTab initialTab);
    void SelectTab(InventoryTab tab);
    void RefreshDisplay();  // nothing while the page is closed
    void Dismiss();

    int GetRemainingExpandableSlotCount(InventoryTab tab) const;
    // Buys as many as there still are. False when the diamonds don't cover them.
    bool TryExpandCapacity(InventoryTab tab, int purchaseCount);

    InventoryFlowModel& Model() const { return model; }

private:
    InventoryFlowModel& model;
    IView<InventoryFlowModel>& view;
};

}
