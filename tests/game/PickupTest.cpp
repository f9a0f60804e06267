/*
 * Spawns rewards from the game's own content and looks at the pickups that come of them. The
 * fixture starts the content engine and hands Drop its settings, then clears the pickups and stops
 * the engine. Two tests pass SpawnDropItem a callback that inspects the pickup instead of throwing
 * it; the last one really throws a heart and lets time pass around the heroine.
 */
#include <gtest/gtest.h>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Image.h"
#include "game/rules/characters/CharacterData.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/weapons/WeaponData.h"
#include "game/world/level/loot/BaseDropBehavior.h"
#include "game/world/level/loot/Drop.h"
#include "game/world/level/loot/DropableItemSettings.h"
#include "tests/game/ContentEngine.h"
#include "tests/game/Maple.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Rewards of the game's own content where they lie.
class PickupTest : public testing::Test {
protected:
    PickupTest() {
        StartContentEngine();
        Drop::Init(Resources::Load<DropableItemSettings>("Drop Settings"));
    }
    ~PickupTest() override {
        // The pickups are cleared while the engine still runs.
        Drop::ClearAway();
        Application::Stop();
    }

    // Gives the name of the sprite and then the number of each quality face that is switched on,
    // as in "20010101 4". The callback has to run inside SpawnDropItem; if the drop yields no
    // pickup it isn't called, and "nothing" stays.
    static std::string LookOf(const DropData& drop) {
        std::string look = "nothing";
        Drop::SpawnDropItem(drop, {}, false, [&](BaseDropBehavior& pickup, DropFallingStyle) {
            const auto* image = pickup.GetComponentInChildren<Image>();
            look = image && image->CurrentSprite() ? image->CurrentSprite()->Name() : "no picture";
            // Asks for the face's own switch, whatever the state of its parents.
            for (int quality = 1; quality <= 5; ++quality)
                if (const SceneObject* face = pickup.Object().FindDeep("Quality " + std::to_string(quality)))
                    if (face->IsActiveSelf()) look += " " + std::to_string(quality);
        });
        return look;
    }

    // As a member it is made before the constructor's body and destroyed after the destructor's,
    // so it covers the start and stop of the engine.
    LogCapture log;  // there is no scene
};

}

TEST_F(PickupTest, CardsShowWhatTheyGive) {
    DropData gun;
    gun.DropType = DropableItemType::Weapon;
    gun.DropRarity = Rarity::Purple;
    gun.Weapon = Resources::Load<WeaponData>("WeaponData/Weapon_Pistol_001");
    EXPECT_EQ(LookOf(gun), "20010101 4");

    DropData maple;
    maple.DropType = DropableItemType::Character;
    maple.Character = Resources::Load<CharacterData>("Characters/Hero_Maple");
    EXPECT_EQ(LookOf(maple), "maple 5");

    constexpr int spring = 40000101;
    DropData item;
    item.DropType = DropableItemType::Drop;
    item.ItemTableItemId = spring;
    // Changes the shared row in place. With no model named, the item is shown by its picture,
    // whose name is the item's id.
    const_cast<ItemTableRow*>(ItemTable::Get(spring))->Drop3Dmodel = "";
    EXPECT_EQ(LookOf(item), "40000101 1");

    DropData unknown;
    // No kind is registered under this number, so the callback isn't reached.
    unknown.DropType = static_cast<DropableItemType>(77);
    EXPECT_EQ(LookOf(unknown), "nothing");
}

TEST_F(PickupTest, AFurtherKindChoosesItsPickupByTheReward) {
    constexpr auto stamps = static_cast<DropableItemType>(77);
    struct Stamps : IDropItem {
        DropableItemType DropItemType() const override { return stamps; }
        SceneObject* GetDropObject(const DropData& drop) const override {
            // 0 gives no pickup at all, 1 to 9 a coin, 10 and more a diamond.
            return drop.Amount > 0
                       ? Resources::LoadTemplate(drop.Amount > 9 ? "DropModels/Item Diamond" : "DropModels/Item Coin")
                       : nullptr;
        }
    };
    Drop::RegisterDropItem(std::make_unique<Stamps>());
    // For amount 0 the name stays empty because nothing is spawned. The first pair is spelled out
    // since the type of the list is deduced from it.
    for (auto [amount, pickup] : {std::pair(0, ""), {1, "Item Coin"}, {10, "Item Diamond"}}) {
        std::string name;
        Drop::SpawnDropItem({.DropType = stamps, .Amount = amount}, {}, false,
                            [&](BaseDropBehavior& spawned, DropFallingStyle) { name = spawned.Object().Name(); });
        EXPECT_EQ(name, pickup) << amount;
    }
}

TEST_F(PickupTest, AHeartWaitsUntilItIsNeeded) {
    CharacterBehaviour& hero = AddMaple();
    hero.Activate();
    Drop::SpawnDropItem({.DropType = DropableItemType::Heal, .Amount = 10}, {}, false, &Drop::ThrowItem);
    const Ref<BaseDropBehavior> heart = Drop::ActiveObjects().front();
    PassTimeUntil([&] { return !heart->IsFlying(); }, 5);
    // Puts her on the ground right below the heart once it has landed.
    hero.SetPosition(heart->Object().Position().WithY(0));
    PassTime(1);
    EXPECT_FALSE(heart->IsPicked()) << "she stands on it, but nothing ails her";
    // She doesn't move after the blow: the heart under her has to notice by itself that it is
    // needed, and heals her within the second.
    EXPECT_TRUE(hero.TakeDamage(10));
    PassTime(1);
    EXPECT_TRUE(hero.FullHealth());
}

}
