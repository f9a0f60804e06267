/*
 * Looks at the item details page every two seconds until a stored flag says that the hint was
 * given. If the open page had an upgrade button at an earlier look and has none now, the close
 * button gets the tip component and the flag is written at once.
 */
#include "game/guides/EquipmentUpgradeCloseGuideBridge.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/device/StoredSettings.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(EquipmentUpgradeCloseGuideBridge)
ENGINE_COMPONENT(EquipmentUpgradeCloseGuideTip)

namespace {

constexpr float ScanInterval = 2;
constexpr const char* SeenKey = "Guide_EquipmentUpgradeClose_Seen";

}

Routine EquipmentUpgradeCloseGuideBridge::Watch() {
    // The flag is read anew each round, so the routine ends by itself after the hint, or
    // immediately if it was given before.
    while (StoredSettings::Integer(SeenKey) != 1) {
        TryTriggerCloseGuide();
        co_await Seconds(ScanInterval);
    }
}

void EquipmentUpgradeCloseGuideBridge::TryTriggerCloseGuide() {
    const auto* page = UIController::GetPage<ItemDetailsInfoWindow>();
    bool isOpen = page && page->IsPageDisplayed();
    if (!isOpen || page->GetActiveLevelUpOrBreakThroughButton()) {
        // A closed page forgets the button, so an item opened without one doesn't set off the
        // hint.
        sawUpgradeButton = isOpen;
        return;
    }
    if (!sawUpgradeButton) return;
    page->GetCloseButton()->Object().GetOrAddComponent<EquipmentUpgradeCloseGuideTip>();
    StoredSettings::Set(SeenKey, 1);
    StoredSettings::WriteNow();
}

void EquipmentUpgradeCloseGuideTip::OnEnabled() { originalScale = Object().LocalScale(); }

void EquipmentUpgradeCloseGuideTip::OnFrame() {
    constexpr float PulseSpeed = 5, PulseAmount = 0.08f;
    // Worked out from the original scale each time, so errors don't add up. The factor swings
    // between 0.92 and 1.08, about once in 1.26 seconds.
    Object().SetLocalScale(originalScale * (1 + PulseAmount * std::sin(PulseSpeed * Time::UnscaledNow())));
}

// Otherwise the next OnEnabled would take a half-pulsed size for the original.
void EquipmentUpgradeCloseGuideTip::OnDisabled() { Object().SetLocalScale(originalScale); }

}
