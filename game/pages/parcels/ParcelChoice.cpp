/*
 * Shows a parcel to choose, either a new one by its item id or the one in a slot. ShowSlot
 * remembers the slot, and from then on OnFrame keeps its remaining time up to date.
 */
#include "game/pages/parcels/ParcelChoice.h"

#include <fmt/format.h>

#include "engine/scene/ComponentType.h"
#include "game/pages/parcels/ChestTimeText.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ParcelChoice)

namespace {

std::string StateText(int slot) {
    if (ChestSlotController::IsReady(slot)) return LanguageTable::Get("label_parcel_ready");
    // Not begun: the empty text makes OnFrame hide the sign.
    if (!ChestSlotController::IsOpening(slot)) return "";
    return ChestTimeText::FormatTime(ChestSlotController::GetRemainingSeconds(slot));
}

}

void ParcelChoice::Show(int chestItemId) {
    // If no picture is found, the one shown before stays.
    if (Sprite* sprite = ChestLootVisualHelper::ResolveLootChestIcon(nullptr, chestItemId)) icon->SetSprite(sprite);
    tierText->SetText(
        LanguageTable::Get(fmt::format("ui-complete-loot-chest-grade-{}", ChestSlotController::TierOf(chestItemId))));
}

void ParcelChoice::ShowSlot(int index) {
    slot = index;
    Show(ChestSlotController::GetChestItemId(slot));
    // Fills in the time at once instead of leaving an old text until the next frame.
    OnFrame();
}

void ParcelChoice::OnFrame() {
    if (slot < 0) return;
    std::string state = StateText(slot);
    timeSign->SetActive(!state.empty());
    timeText->SetText(state);
}

void ParcelChoice::SetMakingRoom(bool isGoing) {
    constexpr float PaleAlpha = 0.5f;
    parcel->SetAlpha(isGoing ? PaleAlpha : 1);
    cross->SetActive(isGoing);
}

}
