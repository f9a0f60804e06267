/*
 * Spawns pickups, throws them to places the hero can reach, and settles what is left when a room
 * ends. SpawnDropItem splits a reward by type, Spawn makes each copy and enters it in
 * activeObjects, and the callback gets it with a falling style. ThrowItem then works out a landing
 * point and hands the flight to the pickup. At the end of a room the touched pickups are paid, the
 * rest can be counted by AddWhatLiesHere, and ClearAway unloads them. Init has to come first,
 * since without settings there is no template to spawn from.
 */
#include "game/world/level/loot/Drop.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/navigation/Navigation.h"
#include "engine/physics/Physics.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/characters/CharacterData.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/WeaponFragmentTypeTable.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/services/Pool.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/level/loot/DropableItemSettings.h"
#include "game/world/level/loot/ItemTableSceneDropBehavior.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(DropableItemSettings)

namespace {

constexpr float QuickPickDelay = 0.3f, UsualPickDelay = 1;

void WarnOnce(bool& wasLogged, std::string_view text) {
    if (!wasLogged) Log::Warning("{}", text);
    wasLogged = true;
}

DropData WithAmount(DropData drop, int amount) {
    drop.Amount = amount;
    return drop;
}

}

void Drop::Init(DropableItemSettings* dropSettings) {
    if (!dropSettings) return Log::Error("DropableItemSettings cannot be null");
    settings = dropSettings;
    // The list is just emptied here; pickups still in it are not unloaded, which is the work of
    // ClearAway.
    activeObjects.clear();
    // Gives the session service a way to ask what is lying in the room.
    LevelRewardSessionService::AddWhatLiesInTheRoom = &Drop::AddWhatLiesHere;
    // The first kills of a level must not have to wait for copies.
    constexpr int coins = 24, diamonds = 8;
    if (settings->defaultCurrencyDropTemplate)
        PoolManager::PoolOf(*settings->defaultCurrencyDropTemplate).Prewarm(coins);
    if (settings->defaultDiamondDropTemplate)
        PoolManager::PoolOf(*settings->defaultDiamondDropTemplate).Prewarm(diamonds);
}

void Drop::Unload() {
    settings = nullptr;
    // The list is emptied before the kinds are unloaded, so none of them can be found from here
    // on.
    for (const auto& kind : std::exchange(furtherKinds, {})) kind->Unload();
}

void Drop::RegisterDropItem(std::unique_ptr<IDropItem> kind) {
    if (!kind) return Log::Error("Drop item cannot be null.");
    // Drop owns the kind from now on. If two are registered for the same type, TemplateFor finds
    // the earlier one.
    furtherKinds.push_back(std::move(kind));
    furtherKinds.back()->Init();
}

// ---- spawning ----

void Drop::SpawnDropItem(const DropData& drop, Vector3 position, bool isRewarded, const SpawnCallback& spawnCallback) {
    static bool wasCardLogged = false;
    // Cards, weapons and the types without a case of their own go through here and are spawned
    // with the rewarded mark off; currency and table items pass isRewarded on.
    auto spawnOne = [&](const DropData& one, float pickDelay) {
        BaseDropBehavior* pickup = Spawn(one, position, pickDelay, false);
        if (pickup && spawnCallback) spawnCallback(*pickup, DropFallingStyle::Default);
    };
    switch (drop.DropType) {
        case DropableItemType::Currency: return SpawnCurrency(drop, position, isRewarded, spawnCallback);
        case DropableItemType::Drop:
        case DropableItemType::Pass: return SpawnTableItem(drop, position, isRewarded, spawnCallback);
        case DropableItemType::WeaponCard:
            if (!drop.Weapon)
                return WarnOnce(wasCardLogged,
                                "[Drop] WeaponCard 掉落被跳过：DropData.Weapon 为空，请检查关卡 DropData 或 Levels "
                                "Database 中该关卡奖励是否已指定 Weapon。");
            // An amount of 3 gives three pickups worth one card each; 0 gives none.
            for (int i = 0; i < drop.Amount; ++i) spawnOne(WithAmount(drop, 1), QuickPickDelay);
            return;
        case DropableItemType::Weapon:
            if (!drop.Weapon)
                return Log::Warning("[Drop] Weapon 掉落被跳过：DropData.Weapon 为空，请检查敌人或关卡的掉落配置。");
            return spawnOne(drop, UsualPickDelay);
        default: spawnOne(drop, UsualPickDelay);
    }
}

// A handful, whatever the amount.
void Drop::SpawnCurrency(const DropData& drop, Vector3 position, bool isRewarded, const SpawnCallback& spawnCallback) {
    int pieces = drop.CurrencyType == CurrencyType::Diamonds ? Random::Range(1, 3) : Random::Range(4, 7);
    // There are never more parts than units: an amount of 2 with 5 pieces drawn is split into 2.
    for (int amount : LevelController::SplitIntEqually(drop.Amount, std::min(pieces, drop.Amount)))
        if (BaseDropBehavior* pickup = Spawn(WithAmount(drop, amount), position, QuickPickDelay, isRewarded))
            if (spawnCallback) spawnCallback(*pickup, DropFallingStyle::Coin);
}

void Drop::SpawnTableItem(const DropData& drop, Vector3 position, bool isRewarded, const SpawnCallback& spawnCallback) {
    static bool wasLogged = false;
    if (drop.ItemTableItemId <= 0)
        return WarnOnce(wasLogged,
                        "[Drop] Drop/Pass 应在分配前经 LevelDropPoolStringParser 展开（StringParam 为池 Id "
                        "列表）；本处收到未展开条目，已跳过生成。");
    // A table item with no amount still counts as one.
    int count = std::max(drop.Amount, 1);
    // Some table ids stand for coins or diamonds. They become a currency drop, so that they split,
    // fall and pay like any other.
    if (auto currency = ItemTableGameCurrencyItemIds::TryGetCurrencyType(drop.ItemTableItemId))
        return SpawnCurrency(DropData::OfCurrency(*currency, count), position, isRewarded, spawnCallback);
    // Five of a stackable item make one pickup with an amount of 5; five of another make five
    // pickups with 1 each.
    bool isPile = LevelDropPoolStringParser::IsStackableItemTableResourcePickup(drop.ItemTableItemId);
    for (int i = 0; i < (isPile ? 1 : count); ++i)
        if (BaseDropBehavior* pickup =
                Spawn(WithAmount(drop, isPile ? count : 1), position, QuickPickDelay, isRewarded))
            if (spawnCallback) spawnCallback(*pickup, DropFallingStyle::Default);
}

BaseDropBehavior* Drop::Spawn(const DropData& drop, Vector3 position, float pickDelay, bool isRewarded) {
    SceneObject* original = TemplateFor(drop);
    if (!original) {
        Log::Warning("[Drop] there is no pickup for a reward of type {}", static_cast<int>(drop.DropType));
        return nullptr;
    }
    SceneObject* copy = nullptr;
    BaseDropBehavior* pickup = nullptr;
    // An original that is already a pickup has its copies taken from the pool.
    if (original->GetComponent<BaseDropBehavior>()) {
        copy = PoolManager::PoolOf(*original).GetPooledObject();
        pickup = copy->GetComponent<BaseDropBehavior>();
    } else {
        // A bare model: what makes it a pickup is added, and the copy is used once.
        copy = &Clone(*original, &PoolManager::GetContainer());
        auto& item = copy->AddComponent<ItemTableSceneDropBehavior>();
        // The clone belongs to no pool, so it is destroyed on unload instead of being kept for
        // another use.
        item.SetDestroyObjectOnUnload(true);
        // The model's own collider is kept, even one on an inactive child. Without any, a trigger
        // sphere is added so that the hero can touch it.
        if (!copy->GetComponentInChildren<Collider>(Include::Inactive)) {
            constexpr float reach = 0.55f;
            auto& collider = copy->AddComponent<SphereCollider>();
            collider.SetRadius(reach);
            collider.SetTrigger(true);
        }
        pickup = &item;
    }
    // Init clears the rewarded mark, so SetRewarded has to come after it.
    pickup->Init(drop, pickDelay);
    pickup->SetRewarded(isRewarded);
    constexpr float spread = 0.2f;
    static const Quaternion facingPlayer = Quaternion::Euler({0, 180, 0});  // pickups lean back to be seen from above
    // The small random shift keeps pieces spawned at one point from lying inside each other.
    copy->SetPositionAndRotation(position + Random::InsideUnitSphere() * spread, facingPlayer);
    activeObjects.push_back(pickup);
    return pickup;
}

SceneObject* Drop::TemplateFor(const DropData& drop) {
    if (!settings) return nullptr;
    // A custom entry for the type goes before everything below, and the first match decides. Null
    // from here makes Spawn log a warning and give up.
    for (const CustomDropItemData& custom : settings->customDropItems)
        if (custom.dropableItemType == drop.DropType) return custom.dropTemplate.Get();
    switch (drop.DropType) {
        case DropableItemType::Currency:
            return (drop.CurrencyType == CurrencyType::Diamonds ? settings->defaultDiamondDropTemplate
                                                                : settings->defaultCurrencyDropTemplate)
                .Get();
        case DropableItemType::Weapon: return drop.Weapon ? drop.Weapon->DropTemplate() : nullptr;
        case DropableItemType::Character: return drop.Character ? drop.Character->DropTemplate() : nullptr;
        case DropableItemType::Drop:
        case DropableItemType::Pass: return TemplateForItem(drop.ItemTableItemId);
        default: break;
    }
    // Types without a case above are left to the kinds added with RegisterDropItem.
    auto further = std::ranges::find(furtherKinds, drop.DropType, &IDropItem::DropItemType);
    return further == furtherKinds.end() ? nullptr : (*further)->GetDropObject(drop);
}

// The item's own model; else one that at least says what kind of thing it is.
SceneObject* Drop::TemplateForItem(int itemId) {
    const ItemTableRow* row = ItemTable::Get(itemId);
    if (!row) {
        Log::Warning("[Drop] Drop/Pass 表道具：ItemTable 无 ItemId={}", itemId);
        return nullptr;
    }
    if (SceneObject* own = Resources::LoadTemplate(row->Drop3Dmodel)) return own;
    // A card shows the picture of any item.
    std::string fallback = row->BigType == BigType::ChestBox ? "DropModels/Item Table Chest" : "DropModels/Item Gear";
    Log::Warning("[Drop] item {} has no model \"{}\", \"{}\" stands in for it", itemId, row->Drop3Dmodel, fallback);
    return Resources::LoadTemplate(fallback);
}

// ---- throwing ----

void Drop::ThrowItem(BaseDropBehavior& pickup, DropFallingStyle fallingStyle) {
    // Taken before the pickup is raised by offsetY, so the landing point is worked out from where
    // it was spawned. The call needs the settings given to Init.
    Vector3 start = pickup.Object().Position();
    for (const DropAnimation& animation : settings->dropAnimations)
        if (animation.fallStyle == fallingStyle) {
            constexpr float wider = 1.7f;
            float radius = animation.radius * wider;
            Vector3 way = Random::InsideUnitSphere();
            // The random vector is itself up to 1 long, so with a radius of 1 the throw goes at
            // most 1.2 * 1.7 = 2.04 away. Its height doesn't matter, as FindLanding replaces it.
            Vector3 target = start + way * Random::Range(0.9f * radius, 1.2f * radius);
            // Has to come before Throw, since the flight starts from the position the pickup has
            // then.
            pickup.Object().SetPosition(start + Vector3::Up * animation.offsetY);
            return pickup.Throw(FindLanding(start, target), animation);
        }
    // No animation is set up for this style, so it flies in a plain arc in any direction. FlyArc
    // multiplies the peak by 1.4, so it rises 2.1 to 3.5 above the start.
    float angle = Random::Range(0.0f, 2 * Pi), distance = Random::Range(1.5f, 3.0f);
    Vector3 target = start + Vector3{std::cos(angle), 0, std::sin(angle)} * distance;
    float duration = Random::Range(0.4f, 0.6f), peakHeight = Random::Range(1.5f, 2.5f);
    pickup.ThrowArc(FindLanding(start, target), peakHeight, duration);
}

// Where the hero can walk, and not where whoever picks it up would leave the room by it.
Vector3 Drop::FindLanding(Vector3 start, Vector3 target) {
    constexpr float distanceFromGate = 1;
    // Gates come first because they can move the target, and the wall test must follow the final
    // way. For a gate from x -1 to 1 that begins at z 20, a target at x 1.5, z 20 is pulled back
    // to z 19; one at z 15 stays.
    for (const Ref<ExitPointBehaviour>& exit : ActiveRoom::ExitPoints()) {
        const Collider* zone = exit ? exit->GetComponent<Collider>() : nullptr;
        if (!zone) continue;
        Vector3 low = zone->WorldBounds().Low(), high = zone->WorldBounds().High();
        bool isBeside = target.x > low.x - distanceFromGate && target.x < high.x + distanceFromGate;
        if (isBeside) target.z = std::min(target.z, low.z - distanceFromGate);  // gates lie at the far end
    }
    constexpr float widestWater = 5;
    Vector3 landing = StopAtWalls(start, target).WithY(GetPlayerGroundY());
    // Moves the point to the nearest walkable one within 5; if there is none, it stays where it
    // is.
    return Navigation::NearestPoint(landing, widestWater).value_or(landing);
}

Vector3 Drop::StopAtWalls(Vector3 start, Vector3 target) {
    constexpr float kneeHeight = 0.5f, distanceFromWall = 0.5f;
    Vector3 way = (target - start).WithY(0);
    // The ray runs half a unit past the target, so a wall just behind it counts too. On a way of
    // 3, a hit at 3.2 stops the pickup at 2.7; a hit at 0.3 leaves it at the start, never behind
    // it.
    std::optional<RayHit> wall =
        Physics::Raycast(start.WithY(GetPlayerGroundY() + kneeHeight), way.Normalized(),
                         way.Length() + distanceFromWall, Layers::Mask({"Obstacle"}), Triggers::Ignore);
    return wall ? start + way.Normalized() * std::max(wall->distance - distanceFromWall, 0.0f) : target;
}

Vector3 Drop::SnapToGround(Vector3 point) {
    constexpr float above = 3, below = 10, lying = 0.1f;
    float playerHeight = GetPlayerGroundY();
    // Starts 3 above the point or the hero's ground, whichever is higher, and reaches 10 below
    // that ground. With both at 0 the ray goes from 3 down to -10. If it hits nothing, the hero's
    // height is used.
    Vector3 start = point.WithY(std::max(point.y, playerHeight) + above);
    std::optional<RayHit> ground = Physics::Raycast(start, Vector3::Down, start.y - playerHeight + below,
                                                    Layers::Mask({"Ground", "Default"}), Triggers::Ignore);
    return point.WithY((ground ? ground->point.y : playerHeight) + lying);
}

float Drop::GetPlayerGroundY() {
    SceneObject* hero = CharacterBehaviour::Transform();
    // Without a hero, height 0 stands for the ground.
    return hero ? hero->Position().y : 0;
}

// ---- what nobody takes ----

void Drop::RemoveObject(BaseDropBehavior* pickup) { std::erase(activeObjects, Ref<BaseDropBehavior>(pickup)); }

void Drop::AutoCollect() {
    // Touched pickups are paid whether or not they are auto-pickable. The loop after this meets
    // them again, but GiveReward pays just once.
    CollectTouched();
    // Goes through a copy of the list, so a reward may add or remove pickups meanwhile. Paid ones
    // stay in the room until they finish or are cleared away.
    for (const Ref<BaseDropBehavior>& pickup : std::vector(activeObjects))
        if (pickup && pickup->IsAutoPickable()) pickup->GiveReward(true);
}

// The room ends before it arrives.
void Drop::CollectTouched() {
    // This covers pickups flying to the hero as well as coins still waiting for their turn.
    for (const Ref<BaseDropBehavior>& pickup : std::vector(activeObjects))
        if (pickup && pickup->IsPicked()) pickup->GiveReward(true);
}

void Drop::AccumulateAndDestroyActiveDrops() {
    // The order matters: touched pickups are paid first, and the list has to be full while the
    // session service may ask for what lies here, so clearing comes last.
    CollectTouched();
    LevelRewardSessionService::PutDownAsLeftBehind();
    ClearAway();
}

void Drop::ClearAway() {
    // Emptied before the loop, so nothing that Unload does to the list can disturb it. Unloading
    // pays nothing; what hasn't been paid by now is gone.
    for (const Ref<BaseDropBehavior>& pickup : std::exchange(activeObjects, {}))
        if (pickup) pickup->Unload();
}

void Drop::AddWhatLiesHere(UnpickedSummary& summary) {
    auto addItem = [&](int itemId, const DropData& drop) {
        // Equal items of equal level add up, and a level below 1 counts as 1. Two single cards of
        // one weapon, at levels 0 and 1, become one entry of 2.
        if (itemId > 0) summary.items[{itemId, std::max(drop.Level, 1)}] += std::max(drop.Amount, 1);
    };
    for (const Ref<BaseDropBehavior>& pickup : activeObjects) {
        // What is picked or paid goes to the hero and must not be counted a second time as left
        // behind.
        if (!pickup || pickup->IsPicked() || pickup->IsPaid()) continue;
        const DropData& drop = pickup->DropData();
        if (drop.DropType == DropableItemType::Currency)
            (drop.CurrencyType == CurrencyType::Diamonds ? summary.diamonds : summary.coins) +=
                std::max(drop.Amount, 0);
        else if (drop.DropType == DropableItemType::Drop) addItem(drop.ItemTableItemId, drop);
        else if (drop.DropType == DropableItemType::WeaponCard && drop.Weapon) {
            // A card is counted as the weapon's fragment item if the table names one, otherwise
            // under the weapon's own item id. Types not tested here, such as whole weapons and
            // characters, are left out of the summary.
            const WeaponFragmentTypeRow* row = WeaponFragmentTypeTable::Get(drop.Weapon->ID());
            bool hasFragment = row && row->FragmentItemID > 0;
            addItem(hasFragment ? row->FragmentItemID : ItemTable::GetWeaponId(drop.Weapon->ID()), drop);
        }
    }
}

}
