#pragma once

#include <optional>

#include "game/services/platform/EventAction.h"

namespace Tolvane {

// Tells the statistics why items come and go. Whoever grants or spends says the reason for as long as it takes:
//
//     auto reason = RoleItemTrackRuntime::UseAction(EventAction::ShopBuy);
//     InventoryFlowRuntime::Model().AddItem(itemId, 1, 1);
class RoleItemTrackRuntime {
public:
    class Scope {
    public:
        explicit Scope(EventAction action);
        ~Scope();
        Scope(const Scope&) = delete;

    private:
        std::optional<EventAction> previous;
    };
    [[nodiscard]] static Scope UseAction(EventAction action) { return Scope(action); }

    // Called by the inventory: what was added or taken, and what there is now.
    static void ReportItemChange(int itemId, int change, int balance);
};

}
