/*
 * Keeps which weapon of the roster is in which quick slot, and which inventory piece stands behind
 * it. The saved layout holds roster positions, with -1 for an empty slot, while each weapon's own
 * record names its piece; Carry writes both. Reads of a slot go through GetWeaponIndexForHudSlot,
 * which repairs the layout first. For play, HasUsableInventoryInstance is content with a piece
 * that exists; the equipment page uses TryResolveInventoryItemForWeaponBarDisplay, which also
 * wants it to match the weapon. Special hotkey weapons need no piece for play.
 */
#include "game/rules/weapons/WeaponQuickSlots.h"

#include <algorithm>
#include <functional>

#include "engine/core/IgnoreCase.h"
#include "engine/core/Log.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/services/GameMVCContext.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int SlotCount = WeaponHudSlotsSave::DefaultHudSlotCount;

GlobalWeaponsSave& Selection() { return SaveController::GetSaveObject<GlobalWeaponsSave>("weapon_save"); }

// The item that is this weapon; -1 for none.
int ItemIdOf(const WeaponData& weapon) {
    // The search through all rows, which ignores case, runs only if the table has no direct
    // answer.
    if (int itemId = ItemTable::GetWeaponId(weapon.ID()); itemId > 0) return itemId;
    for (const ItemTableRow* row : ItemTable::EnumerateRows())
        if (ItemTable::IsWeaponBigType(row) && EqualsIgnoringCase(row->WeaponId, weapon.ID())) return row->ItemId;
    return -1;
}

// A save may name pieces that its inventory lacks. Their numbers will be given to others.
void ForgetMissingInstances() {
    // The stricter check is used, so an id that now leads to another weapon's piece is dropped
    // too. Special hotkey weapons are passed over, as they work without a piece.
    for (const Ref<WeaponData>& weapon : WeaponQuickSlots::Weapons())
        if (weapon && !WeaponQuickSlots::IsSpecialHotkeyWeapon(weapon.Get()) && weapon->InstanceId() != 0 &&
            !WeaponQuickSlots::TryResolveInventoryItemForWeaponBarDisplay(weapon.Get()))
            weapon->SetSaveInstanceId(0);
}

// For who has weapons, but none on the bar.
bool CarryStrongestFromBackpack() {
    WeaponData* strongest = nullptr;
    const ItemData* itsPiece = nullptr;
    // Starting at -1 lets a piece worth 0 win, but not one that the item table doesn't know, which
    // is worth -1.
    float power = -1;
    for (const auto& [key, item] : InventoryFlowRuntime::Model().ItemMap()) {
        const ItemTableRow* row = ItemTable::Get(item->ItemId);
        WeaponData* weapon = ItemTable::IsWeaponBigType(row) ? WeaponQuickSlots::GetWeapon(row->WeaponId) : nullptr;
        if (!weapon || WeaponQuickSlots::IsSpecialHotkeyWeapon(weapon)) continue;
        float itsPower = FightValueHelper::CalcEquipFightValue(*item);
        if (itsPower <= power) continue;
        strongest = weapon;
        itsPiece = &*item;
        power = itsPower;
    }
    if (!strongest) return false;
    int slot = WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(WeaponQuickSlots::GetWeaponIndex(strongest));
    WeaponQuickSlots::Carry(*strongest, *itsPiece, slot);
    return true;
}

}

WeaponHudSlotsSave& WeaponHudSlotsSave::Get() { return SaveController::GetSaveObject<WeaponHudSlotsSave>(SaveKey); }

// ---- the weapon in hand ----

int WeaponQuickSlots::SelectedWeaponIndex() { return Selection().selectedWeaponIndex; }

void WeaponQuickSlots::SetSelectedWeaponIndex(int weaponIndex) {
    Selection().selectedWeaponIndex = weaponIndex;
    // The context may be absent; if it is there, its copy must follow the saved selection.
    if (GameMVCContext::WeaponSelection) GameMVCContext::WeaponSelection->SelectedWeaponIndex = weaponIndex;
}

// ---- the layout ----

void WeaponQuickSlots::EnsureHudSlotLayoutInitialized() {
    // With an empty roster each position from 0 up would look unknown, and the repair would wipe
    // the saved layout.
    if (Weapons().empty()) return;
    std::vector<int>& layout = WeaponHudSlotsSave::Get().SlotWeaponIndices;
    // -1 passes as known, so empty slots don't cause a repair.
    auto isKnown = [](int weaponIndex) { return weaponIndex < static_cast<int>(Weapons().size()); };
    if (layout.size() == SlotCount && std::ranges::all_of(layout, isKnown)) return;
    // A layout of the wrong size starts anew with the initial weapon in its first slot. One of the
    // right size only loses positions beyond the roster: with ten weapons, 12 becomes -1 and 2
    // stays.
    if (layout.size() != SlotCount) {
        layout.assign(SlotCount, -1);
        int first = ResolveConfiguredInitialWeaponIndex();
        if (!IsSpecialHotkeyWeapon(WeaponAt(first))) layout[0] = first;
    }
    std::ranges::replace_if(layout, std::not_fn(isKnown), -1);
    SaveController::MarkAsSaveIsRequired();
}

int WeaponQuickSlots::ResolveConfiguredInitialWeaponIndex() {
    if (const WeaponData* first = InitialWeapon()) {
        if (int index = GetWeaponIndex(first); index >= 0) return index;
        Log::Warning(
            "[WeaponsController] GameSettings.InitialEquippedWeapon '{}' 不在当前 WeaponDatabase 中，改用默认顺序。",
            first->Name());
    }
    // The second weapon is the default; a roster of one gives 0, an empty one -1.
    return std::min(static_cast<int>(Weapons().size()) - 1, 1);
}

int WeaponQuickSlots::GetWeaponIndexForHudSlot(int slot) {
    EnsureHudSlotLayoutInitialized();
    const std::vector<int>& layout = WeaponHudSlotsSave::Get().SlotWeaponIndices;
    return slot >= 0 && slot < static_cast<int>(layout.size()) ? layout[static_cast<std::size_t>(slot)] : -1;
}

void WeaponQuickSlots::SetHudSlotWeaponIndex(int slot, int weaponIndex) {
    EnsureHudSlotLayoutInitialized();
    std::vector<int>& layout = WeaponHudSlotsSave::Get().SlotWeaponIndices;
    // A slot out of range, such as the -1 of a failed search, changes nothing.
    if (slot < 0 || slot >= static_cast<int>(layout.size())) return;
    layout[static_cast<std::size_t>(slot)] = weaponIndex;
    SaveController::MarkAsSaveIsRequired();
}

void WeaponQuickSlots::ClearWeaponArrayIndexFromAllHudSlots(int weaponIndex) {
    for (int slot = 0; slot < SlotCount; ++slot)
        if (GetWeaponIndexForHudSlot(slot) == weaponIndex) SetHudSlotWeaponIndex(slot, -1);
}

int WeaponQuickSlots::FindHudSlotContainingWeaponIndex(int weaponIndex) {
    // The position is checked as well, since a search for -1 would otherwise find an empty slot.
    for (int slot = 0; slot < SlotCount; ++slot)
        if (weaponIndex >= 0 && GetWeaponIndexForHudSlot(slot) == weaponIndex) return slot;
    return -1;
}

WeaponData* WeaponQuickSlots::GetWeaponDataAtHudSlot(int slot) { return WeaponAt(GetWeaponIndexForHudSlot(slot)); }

// A slot is also free when its weapon is still in the layout but has lost its piece, so a new
// weapon may take its place.
bool WeaponQuickSlots::IsHudSlotFree(int slot) { return !HasUsableInventoryInstance(GetWeaponDataAtHudSlot(slot)); }

int WeaponQuickSlots::FindFirstEmptyHudSlotIndex() {
    if (Weapons().empty()) return -1;
    for (int slot = 0; slot < SlotCount; ++slot)
        if (IsHudSlotFree(slot)) return slot;
    return -1;
}

int WeaponQuickSlots::ResolvePreferredHudSlotIndexForWeapon(int weaponIndex) {
    if (weaponIndex < 0) return -1;
    // The weapon's present slot comes before a free one, so a weapon on the bar is replaced where
    // it is.
    int present = FindHudSlotContainingWeaponIndex(weaponIndex);
    return present >= 0 ? present : FindFirstEmptyHudSlotIndex();
}

void WeaponQuickSlots::Carry(WeaponData& weapon, const ItemData& piece, int slot) {
    int weaponIndex = GetWeaponIndex(&weapon);
    weapon.SetSaveInstanceId(piece.InstanceId);
    // Clearing must come before setting, or it would empty the new slot too. It keeps a weapon
    // from standing in two slots.
    ClearWeaponArrayIndexFromAllHudSlots(weaponIndex);
    SetHudSlotWeaponIndex(slot, weaponIndex);
}

int WeaponQuickSlots::CarryNew(WeaponData& weapon, const ItemData& piece) {
    const ItemData* own = TryResolveInventoryItemForWeaponBarDisplay(&weapon);
    // A piece of equal power doesn't replace the present one. -1 tells the caller that nothing was
    // changed, here or for want of a slot.
    if (own && FightValueHelper::CalcEquipFightValue(*own) >= FightValueHelper::CalcEquipFightValue(piece)) return -1;
    int slot = ResolvePreferredHudSlotIndexForWeapon(GetWeaponIndex(&weapon));
    if (slot >= 0) Carry(weapon, piece, slot);
    return slot;
}

// ---- pieces in the backpack ----

bool WeaponQuickSlots::HasUsableInventoryInstance(const WeaponData* weapon) {
    // Null gives false, and a special hotkey weapon gives true without a look at the inventory.
    if (!weapon || IsSpecialHotkeyWeapon(weapon)) return weapon != nullptr;
    std::int64_t instanceId = weapon->InstanceId();
    const ItemData* piece = instanceId != 0 ? InventoryFlowRuntime::Model().GetItemData(instanceId) : nullptr;
    return piece && piece->ItemId != 0;
}

void WeaponQuickSlots::EnsureWeaponHasInventoryInstance(WeaponData* weapon) {
    if (!weapon || HasUsableInventoryInstance(weapon)) return;
    // The new piece takes the weapon's rarity and its DisplayLevel, which is at least 1 even if
    // the saved level is 0.
    ItemData* piece =
        InventoryFlowRuntime::Model().AddEquipmentItem(weapon->ID(), weapon->DisplayLevel(), weapon->Rarity(), false);
    if (piece) weapon->SetSaveInstanceId(piece->InstanceId);
    else Log::Warning("[WeaponsController] 武器背包已满，无法为 {} 创建背包实例。", weapon->ID());
}

void WeaponQuickSlots::ForgetInventoryInstance(std::int64_t instanceId) {
    // The whole roster is searched, because a weapon keeps its instance id after it has left the
    // bar.
    for (const Ref<WeaponData>& weapon : Weapons())
        if (weapon && weapon->InstanceId() == instanceId) weapon->SetSaveInstanceId(0);
}

void WeaponQuickSlots::EnsureHudSlotsReadyForGameplay() {
    // Behind the login page there is nobody yet whom a first weapon could belong to.
    if (!PlayerProfileManager::HasCurrent()) return;
    // Stale ids must go first: the loop below only asks whether a piece exists, and would accept
    // one that belongs to another weapon.
    ForgetMissingInstances();
    for (int slot = 0; slot < SlotCount; ++slot)
        if (const WeaponData* weapon = GetWeaponDataAtHudSlot(slot);
            !IsSpecialHotkeyWeapon(weapon) && HasUsableInventoryInstance(weapon))
            return;
    // A weapon that the player already has goes before a newly made piece.
    if (CarryStrongestFromBackpack()) return;
    // Only the first ordinary weapon in the layout gets a new piece, which is enough to start
    // with.
    for (int slot = 0; slot < SlotCount; ++slot)
        if (WeaponData* weapon = GetWeaponDataAtHudSlot(slot); weapon && !IsSpecialHotkeyWeapon(weapon))
            return EnsureWeaponHasInventoryInstance(weapon);
}

// ---- slots that can be played ----

int WeaponQuickSlots::GetSelectableWeaponIndexForHudSlot(int slot) {
    return HasUsableInventoryInstance(GetWeaponDataAtHudSlot(slot)) ? GetWeaponIndexForHudSlot(slot) : -1;
}

int WeaponQuickSlots::GetSelectedOrSmallestSelectableHudSlotIndex() {
    // The weapon in hand keeps its slot while that can be played; otherwise the first playable
    // slot is taken.
    int selected = FindHudSlotContainingWeaponIndex(SelectedWeaponIndex());
    if (IsSelectableGameplayHudSlot(selected)) return selected;
    for (int slot = 0; slot < SlotCount; ++slot)
        if (IsSelectableGameplayHudSlot(slot)) return slot;
    return -1;
}

// Gives a position in the roster, not a slot number.
int WeaponQuickSlots::GetWeaponArrayIndexFromSmallestSelectableHudSlot() {
    for (int slot = 0; slot < SlotCount; ++slot)
        if (int weaponIndex = GetSelectableWeaponIndexForHudSlot(slot); weaponIndex >= 0) return weaponIndex;
    return -1;
}

// ---- slots that the equipment page shows ----

ItemData* WeaponQuickSlots::TryResolveInventoryItemForWeaponBarDisplay(const WeaponData* weapon) {
    std::int64_t instanceId = weapon ? weapon->InstanceId() : 0;
    ItemData* piece = instanceId != 0 ? InventoryFlowRuntime::Model().GetItemData(instanceId) : nullptr;
    if (!piece || !ItemTable::IsWeaponBigType(ItemTable::Get(piece->ItemId))) return nullptr;
    int itemId = ItemIdOf(*weapon);
    // Only a known item id that differs refuses the piece; when none is found, being a weapon is
    // enough.
    return itemId < 1 || itemId == piece->ItemId ? piece : nullptr;
}

bool WeaponQuickSlots::IsHudSlotWeaponVisibleInInventoryWeaponBar(int slot) {
    const WeaponData* weapon = GetWeaponDataAtHudSlot(slot);
    // An ordinary weapon's piece must also match its item here, so a slot may be playable and
    // still not be shown.
    return HasUsableInventoryInstance(weapon) &&
           (IsSpecialHotkeyWeapon(weapon) || TryResolveInventoryItemForWeaponBarDisplay(weapon));
}

bool WeaponQuickSlots::IsCarried(const ItemData& weapon) {
    // Addresses are compared, so the argument must be the inventory's own object; a copy is never
    // found.
    for (int slot = 0; slot < SlotCount; ++slot)
        if (TryResolveInventoryItemForWeaponBarDisplay(GetWeaponDataAtHudSlot(slot)) == &weapon) return true;
    return false;
}

int WeaponQuickSlots::GetWeaponArrayIndexFromSmallestVisibleHudSlot() {
    for (int slot = 0; slot < SlotCount; ++slot)
        if (IsHudSlotWeaponVisibleInInventoryWeaponBar(slot)) return GetWeaponIndexForHudSlot(slot);
    return -1;
}

int WeaponQuickSlots::CountHudSlotsVisibleInInventoryWeaponBar() {
    int count = 0;
    for (int slot = 0; slot < SlotCount; ++slot) count += IsHudSlotWeaponVisibleInInventoryWeaponBar(slot);
    return count;
}

int WeaponQuickSlots::CountHudSlotsWithBoundWeapon() {
    int count = 0;
    // Counts a weapon even when its piece is missing, unlike the count above.
    for (int slot = 0; slot < SlotCount; ++slot) count += GetWeaponDataAtHudSlot(slot) != nullptr;
    return count;
}

bool WeaponQuickSlots::CanRemoveWeaponFromHudSlot(int slot) {
    // The last visible weapon can't be taken off: with two shown either may go, with one neither.
    return IsHudSlotWeaponVisibleInInventoryWeaponBar(slot) && CountHudSlotsVisibleInInventoryWeaponBar() > 1;
}

}
