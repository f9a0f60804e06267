/*
 * Takes a chest from waiting to opened. Init fills it, and ChestApproached and ChestLeft follow
 * the hero and start or stop the opening, which a derived class carries out and ends with Open.
 * After a short delay that leads to DropResources. RefreshPickupEffectVisibility has to be called
 * when the state of the fight changes.
 */
#include "game/world/level/loot/AbstractChestBehavior.h"

#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/services/AudioController.h"
#include "game/services/platform/HalvaneAds.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/RolePuzzleTrackRuntime.h"
#include "game/world/level/loot/Drop.h"

namespace Tolvane {

using namespace Engine;

void AbstractChestBehavior::Init(const std::vector<DropData>& drop) {
    opened = false;
    isFull = true;
    dropData = LevelDropPoolStringParser::ExpandDropAndPassEntries(drop);
    if (particle) particle->SetActive(true);
    if (effect) effect->SetActive(false);
    animatorRef->SetTrigger("Idle");
}

bool AbstractChestBehavior::CanOpenChest() { return ActiveRoom::AreAllEnemiesDeadForChestPickup(); }

void AbstractChestBehavior::ChestApproached() {
    isHeroBeside = true;
    if (opened) return;
    if (CanOpenChest()) BeginOpening();
    else if (hint) hint->Show();
}

void AbstractChestBehavior::ChestLeft() {
    isHeroBeside = false;
    if (opened) return;
    if (hint) hint->Hide();
    animatorRef->SetTrigger("Idle");
    StopOpening();
}

bool AbstractChestBehavior::IsOpening() const {
    bool hasAskedForAd = HalvaneAds::IsLoading() || HalvaneAds::IsShowing();
    // A rewarded chest counts as opening only while an ad loads or shows, a plain one as soon as
    // the hero is beside it.
    return isHeroBeside && !opened && (!isRewarded || hasAskedForAd);
}

void AbstractChestBehavior::RefreshPickupEffectVisibility() {
    bool canBeOpened = !opened && CanOpenChest();
    // An effect still switched off means the chest could not be opened until now, so the approach
    // is repeated once and not at every refresh.
    bool wasWaiting = effect && !effect->IsActiveSelf();
    if (effect) effect->SetActive(canBeOpened);
    // He may have fought the last enemy from right beside it.
    if (canBeOpened && wasWaiting && isHeroBeside) ChestApproached();
}

void AbstractChestBehavior::Open(std::vector<EventAction> newActions) {
    constexpr float lidSeconds = 0.3f;
    // Set before the delay, so the hero's coming or going no longer starts or stops anything.
    opened = true;
    actions = std::move(newActions);
    animatorRef->SetTrigger("Open");
    CallLater("Drop", lidSeconds, [this] { DropResources(); });
}

void AbstractChestBehavior::DropResources() {
    // The order matters: outside active play isFull is left true, so a later call can still drop
    // the rewards.
    if (!LevelController::IsGameplayActive() || !std::exchange(isFull, false)) return;
    for (EventAction action : actions) RolePuzzleTrackRuntime::AddAction(action);
    if (particle) particle->SetActive(false);
    if (effect) effect->SetActive(false);
    Vector3 before = Object().Position() + Vector3::Back;
    for (const DropData& drop : dropData) Drop::SpawnDropItem(drop, before, isRewarded, &Drop::ThrowItem);
    if (!dropData.empty()) AudioController::PlaySound(AudioController::AudioClips().chestOpen);
    OnChestOpenedEvent.Raise(this);
}

}
