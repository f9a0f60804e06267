/*
 * Sets up the weapon roster and deals with the cards and stages of its weapons. Init takes a
 * database, puts ammo, selection and HUD slots in order and publishes the selection model;
 * EnsureWeaponsInitialized does the same through a controller of its own when no scene has done so
 * yet. Cards are only counted when added, and CheckWeaponUpdateState turns enough of them into an
 * unlock. An upgrade comes back through OnWeaponUpgraded, which refreshes the gun in hand and
 * reports progress. The key stages of all weapons together form the scale of power that levels are
 * measured by.
 */
#include "game/world/weapons/WeaponsController.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/services/AudioController.h"
#include "game/services/GameMVCContext.h"
#include "game/services/Lasting.h"
#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(WeaponsController)

void WeaponsController::Init(WeaponDatabase* newDatabase) {
    bool hasWeapons = UseDatabase(newDatabase);
    if (!database)
        return Log::Warning(
            "[WeaponsController] GameSettings 未设置武器数据库，Resources 中也没有 \"Weapon Database\"。");
    if (!hasWeapons) return Log::Warning("[WeaponsController] WeaponDatabase 的 Weapons 为空，角色将无可用武器。");

    // Both handlers are in place before CheckWeaponUpdateState below, which may already upgrade
    // weapons.
    InventoryFlowRuntime::Model().InstanceRemoved.AddOnce(&ForgetInventoryInstance);
    WeaponData::Upgraded.AddOnce(&OnWeaponUpgraded);
    ResetAllWeaponAmmo();
    // A saved index can be too large for this roster. The upper bound is size - 1, so the clamp
    // needs the check for an empty roster above.
    SetSelectedWeaponIndex(std::clamp(SelectedWeaponIndex(), 0, static_cast<int>(Weapons().size()) - 1));
    CheckWeaponUpdateState();
    EnsureHudSlotsReadyForGameplay();
    GameMVCContext::WeaponSelection =
        std::make_shared<WeaponSelectionModel>(WeaponSelectionModel{.SelectedWeaponIndex = SelectedWeaponIndex()});
    Log::Info("[WeaponsController] Init 完成，武器数: {}，当前选中索引: {}", Weapons().size(), SelectedWeaponIndex());
}

void WeaponsController::EnsureWeaponsInitialized(WeaponDatabase* fallbackDatabase) {
    // A filled store means that the weapons have been set up already; a second Init would reset
    // the magazines.
    if (!store.empty()) return;
    WeaponDatabase* found = fallbackDatabase ? fallbackDatabase : Resources::Load<WeaponDatabase>("Weapon Database");
    if (!found || found->Weapons().empty())
        return Log::Warning(
            "[WeaponsController] EnsureWeaponsInitialized: 未找到 Weapon Database 或 Weapons 为空，角色将无武器。");
    // Static, so the controller is made on the first call that gets this far and outlives the
    // scene that asked for it.
    static Lasting<WeaponsController> controller("[WeaponsController-Runtime]");
    controller.Get().Init(found);
    Log::Info("[WeaponsController] 已通过 EnsureWeaponsInitialized 从 Resources 初始化，武器数: {}", Weapons().size());
}

// ---- cards and stages ----

bool WeaponsController::IsWeaponUnlocked(const WeaponData* weapon) { return weapon && weapon->UpgradeLevel() > 0; }

int WeaponsController::GetHighestUnlockedWeaponLevel() {
    int highest = 0;
    for (const Ref<WeaponData>& weapon : Weapons())
        if (weapon) highest = std::max(highest, weapon->UpgradeLevel());
    return highest;
}

// Levels 3, 0 and 2 give 5 here, and 3 as the highest level; the locked weapon adds nothing to
// either.
int WeaponsController::GetUnlockedWeaponTotalLevel() {
    int total = 0;
    for (const Ref<WeaponData>& weapon : Weapons())
        if (IsWeaponUnlocked(weapon.Get())) total += weapon->UpgradeLevel();
    return total;
}

// Counts cards without unlocking anything: that waits for CheckWeaponUpdateState.
void WeaponsController::AddCard(WeaponData* weapon, int amount) {
    if (!weapon) return;
    weapon->Save().CardsAmount += amount;
    WeaponCardsAmountChanged.Raise();
}

void WeaponsController::AddCards(const std::vector<WeaponData*>& cards) {
    if (cards.empty()) return;
    for (WeaponData* weapon : cards)
        if (weapon) ++weapon->Save().CardsAmount;
    // Raised once for the whole batch, after the last card, so listeners see the final counts.
    WeaponCardsAmountChanged.Raise();
}

void WeaponsController::CheckWeaponUpdateState() {
    for (const Ref<WeaponData>& weapon : Weapons()) {
        // Only weapons still at level 0 go on, so cards unlock a weapon here but never raise one
        // that is already owned.
        if (!weapon || IsSpecialHotkeyWeapon(weapon.Get()) || weapon->UpgradeLevel() != 0) continue;
        const WeaponUpgrade* next = weapon->GetNextUpgrade();
        if (!next || weapon->CardsAmount() < next->Price()) continue;
        weapon->Upgrade();
        WeaponUnlocked.Raise(weapon.Get());
    }
}

void WeaponsController::OnWeaponUpgraded(WeaponData*) {
    AudioController::PlaySound(AudioController::AudioClips().upgradeClip);
    // Whichever weapon was upgraded, the hero gets the held one again, with its present stage.
    if (CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour())
        if (WeaponData* held = GetCurrentWeapon()) hero->SetGun(held, held->GetCurrentUpgrade(), true, true, true);
    MainTaskService::Report(MainTaskEventType::WeaponLevelChanged, GetHighestUnlockedWeaponLevel(),
                            GetUnlockedWeaponTotalLevel());
    WeaponUpgraded.Raise();
}

void WeaponsController::UnlockAllWeaponsDev() {
    for (const Ref<WeaponData>& weapon : Weapons())
        if (weapon) weapon->Upgrade();
}

std::vector<const WeaponUpgrade*> WeaponsController::KeyUpgradeStages() {
    std::vector<const WeaponUpgrade*> stages;
    for (const Ref<WeaponData>& weapon : Weapons()) {
        if (!weapon || IsSpecialHotkeyWeapon(weapon.Get())) continue;
        // The number -1 marks a stage that is no key stage. Special hotkey weapons are left out
        // altogether.
        for (const WeaponUpgrade& stage : weapon->Upgrades())
            if (stage.KeyUpgradeNumber() != -1) stages.push_back(&stage);
    }
    std::ranges::stable_sort(stages, {}, &WeaponUpgrade::KeyUpgradeNumber);
    return stages;
}

int WeaponsController::GetCeilingKeyPower(int currentKeyUpgrade) {
    std::vector<const WeaponUpgrade*> stages = KeyUpgradeStages();
    if (stages.empty()) return 1;
    // Finds the first stage above the number and steps back by one. With key stages 0, 2 and 5, a
    // current number of 3 finds 5 and returns the power of 2. Below the first stage there is
    // nothing to step back to, so the first one counts.
    auto above = std::ranges::upper_bound(stages, currentKeyUpgrade, {}, &WeaponUpgrade::KeyUpgradeNumber);
    return (above == stages.begin() ? stages.front() : *(above - 1))->Power();
}

// Should several weapons have a stage 0, the last in roster order counts; without one the result
// is 0.
int WeaponsController::BasePower() {
    int power = 0;
    for (const WeaponUpgrade* stage : KeyUpgradeStages())
        if (stage->KeyUpgradeNumber() == 0) power = stage->Power();
    return power;
}

}
