/*
 * Lets the player give up a parcel in one of the slots for the one just dropped. Open fills the
 * view of the new parcel and the slots, clears the choice and opens the pop-up. A tap on a slot
 * goes through Select, which keeps the index in selectedSlot for OnConfirmClicked to hand to
 * ChestSlotController.
 */
#include "game/pages/results/ChestReplacementPanel.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/PageParts.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/pages/parcels/ChestTimeText.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/ChestLootVisualHelper.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(ChestReplacementPanel)

namespace {

constexpr float SelectedScale = 1.1f, UnselectedAlpha = 0.4f;

// Ready is asked before opening; a slot that is neither gives an empty text, on which ShowSlot
// hides the field.
std::string StateText(int slot) {
    if (ChestSlotController::IsReady(slot)) return LanguageTable::Get("ui-open-ready");
    if (!ChestSlotController::IsOpening(slot)) return "";
    return ChestTimeText::FormatTime(ChestSlotController::GetRemainingSeconds(slot));
}

}

void ChestReplacementPanel::Init() {
    PageParts parts(*this);
    parts.OnClick("Change", this, &ChestReplacementPanel::OnConfirmClicked);
    parts.OnClick("Close", GetComponent<PopUpPanel>(), &PopUpPanel::Close);
    // i is captured by value, as the loop is over when a click comes. The list needs at least
    // MAX_SLOTS entries.
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i)
        slots[static_cast<std::size_t>(i)]->GetComponent<Button>()->Clicked.Add(this, [this, i] { Select(i); });
}

void ChestReplacementPanel::Open() {
    ShowParcel(*Object().FindDeep("NewrTreasurechest"), LevelController::LastLootChest().itemId);
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ShowSlot(i);
    Select(-1);
    GetComponent<PopUpPanel>()->Open();
}

void ChestReplacementPanel::ShowSlot(int index) {
    const SceneObject& slot = slots[static_cast<std::size_t>(index)]->Object();
    ShowParcel(slot, ChestSlotController::GetChestItemId(index));
    std::string state = StateText(index);
    SceneObject& stateField = *slot.FindChild("TreasureCount");
    stateField.SetActive(!state.empty());
    // An empty state has just switched the field off, so the search must include inactive objects.
    stateField.GetComponentInChildren<Label>(Include::Inactive)->SetText(state);
}

void ChestReplacementPanel::ShowParcel(const SceneObject& where, int chestItemId) const {
    if (Sprite* sprite = ChestLootVisualHelper::ResolveLootChestIcon(nullptr, chestItemId))
        where.FindChild("treasurechesticon")->GetComponent<Image>()->SetSprite(sprite);
    int tier = ChestSlotController::NormalizeItemQualityToChestTier(ChestSlotController::GetItemQuality(chestItemId));
    where.FindChild("LewvelTex")->GetComponent<Label>()->SetText(LanguageTable::Format("ui-level-short-dot", tier));
}

void ChestReplacementPanel::Select(int index) {
    selectedSlot = index;
    for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) {
        CanvasGroup& slot = *slots[static_cast<std::size_t>(i)];
        float scale = i == index ? SelectedScale : 1;
        slot.Object().SetLocalScale({scale, scale, 1});
        // With index -1 no slot is enlarged or dimmed; with index 1, slot 1 stands at 1.1 and
        // opaque, the others at 1 and 0.4.
        slot.SetAlpha(i == index || index < 0 ? 1 : UnselectedAlpha);
    }
}

void ChestReplacementPanel::OnConfirmClicked() {
    const DroppedLootChest& chest = LevelController::LastLootChest();
    // Without a choice the replacement is skipped and Settled still goes out. A refused
    // replacement returns early, so listeners hear nothing and the choice stays.
    if (selectedSlot >= 0 &&
        !ChestSlotController::ReplaceChest(selectedSlot, chest.itemId, chest.passStringParams, chest.round))
        return;
    Settled.Raise();
}

}
