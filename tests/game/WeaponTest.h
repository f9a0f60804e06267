/*
 * Provides the weapons, tables and helpers that weapon tests build on, with a gun whose own
 * actions are mostly empty. SetUp writes everything and logs a local player in, but starts no
 * controller. A test calls Begin first, then fills the bar with Carry or through Layout, and calls
 * AddHero before it asks for the gun in hand. Ids, item numbers, powers and steps follow from a
 * weapon's place in the roster, so the tests can work out their numbers.
 */
#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/weapons/BaseGunBehavior.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

// Shoots when a test says so.
class TestGun : public BaseGunBehavior {
public:
    void PlaceGun(BaseCharacterGraphics*) override {}
    void RecalculateDamage() override {}
    void Reload() override {}
    void OnGunUnloaded() override {}
    using BaseGunBehavior::ConsumeAmmo;
    using BaseGunBehavior::GetEffectiveFireRate;
    bool FiresInMotion() const override { return firesInMotion; }
    // Listed in the description below so that a template can set it, as the one for the rifle
    // does.
    bool firesInMotion = true;
    BOOST_DESCRIBE_CLASS(TestGun, (BaseGunBehavior), (firesInMotion), (), ())
};

// Six weapons "A" to "F" with items 1 to 6 and magazines of 10 that reload in a second, the grenades of the hotkey, and
// a coat as item 7. B is the player's first one, F is silent in motion.
class WeaponTest : public GameTest {
protected:
    void SetUp() override {
        std::string roster, items = "ItemId,TextId,Quality,BigType,SmallType,TabType,WeaponId\n";
        std::string stats =
            "WeaponId,Level,Damage,MaxAmmo,ReloadCooldown,Power,CritRate,CritDamageMultiplier,Accuracy\n";
        std::string base = "WeaponId,ShowAttribute\n";
        // For C, i is 3: item 3, step 3 % 3 = 0, and powers 30, 31 and 32 for its three stages.
        // The steps from A to F are 1 2 0 1 2 0.
        for (int i = 1; i <= 6; ++i) {
            std::string id(1, static_cast<char>('A' + i - 1));
            AddWeapon(id, i % 3);
            roster += "W/" + id + ";";
            items += fmt::format("{},{},1,2,1,1,{}\n", i, id, id);
            base += fmt::format("{},104+{}\n", id, i * 100);
            for (int stage = 0; stage < 3; ++stage)
                stats += fmt::format("{},{},50,10,1,{},0.5,2,8000\n", id, stage, i * 10 + stage);
        }
        // Last in the roster, so the indices 0 to 5 stay with A to F.
        AddWeapon("Weapon_Grenade_001", 0);
        WriteContent("settings/Weapon Database.xml",
                     "<WeaponDatabase weapons=\"" + roster + "W/Weapon_Grenade_001\"/>");
        WriteContent("settings/Game Settings.xml", R"(<GameSettings initialEquippedWeapon="W/B"/>)");
        WriteContent("templates/Gun.xml", R"(<Object name="Gun"><TestGun/></Object>)");
        WriteContent("templates/Rifle.xml", R"(<Object name="Rifle"><TestGun firesInMotion="false"/></Object>)");
        // The coat names no weapon, which makes it the one item here that isn't tied to the
        // roster.
        WriteTable("ItemTable", items + "7,coat,1,5,5001,3,\n");
        WriteTable("WeaponStatsTable", stats);
        WriteTable("WeaponBaseTable", base);
        // These tables exist but have no rows.
        for (const char* name : {"AttributeTable", "GlobeTable", "WeaponQualityOfStarTable", "WeaponRandomTermTable",
                                 "EquipRandomValueTermTable", "EquipRandomTalentTermTable"})
            WriteTable(name, "ID\n");
        GameTest::SetUp();
        PlayerProfileManager::EnsureLocalProfile();
    }
    void TearDown() override { GameTest::TearDown(); }

    // Just the first stage carries the step, the other two have -1. The table key joins id and
    // stage, "C_1" for example, matching the columns WeaponId and Level of the stats. F is the one
    // built from the rifle.
    void AddWeapon(const std::string& id, int keyNumber) {
        std::string stages;
        for (int stage = 0; stage < 3; ++stage)
            stages +=
                fmt::format(R"(<Stage weaponTemplate="template:{}" tableKey="{}_{}" price="5" keyUpgradeNumber="{}"/>)",
                            id == "F" ? "Rifle" : "Gun", id, stage, stage == 0 ? keyNumber : -1);
        WriteContent(
            "settings/W/" + id + ".xml",
            fmt::format(R"(<WeaponData id="{}" weaponName="{}"><upgrades>{}</upgrades></WeaponData>)", id, id, stages));
    }

    // May be called again in a test: another controller is set up over the same save, as at a
    // later start of the game.
    static void Begin() {
        SceneObject::Create("Controller")
            .AddComponent<WeaponsController>()
            .Init(Resources::Load<WeaponDatabase>("Weapon Database"));
    }
    // The save's own list, not a copy, so a test can also write the bar through it.
    static std::vector<int>& Layout() { return WeaponHudSlotsSave::Get().SlotWeaponIndices; }
    static WeaponData& Weapon(const char* id) { return *WeaponsController::GetWeapon(id); }
    // The player has it and carries it there.
    static void Carry(const char* id, int slot) {
        // The piece comes first, because a slot holds just the weapon's index and says nothing
        // about owning it. -1 is an empty slot.
        WeaponsController::EnsureWeaponHasInventoryInstance(&Weapon(id));
        WeaponsController::SetHudSlotWeaponIndex(slot, WeaponsController::GetWeaponIndex(&Weapon(id)));
    }
    CharacterBehaviour& AddHero() {
        auto& hero = SceneObject::Create("Hero").AddComponent<CharacterBehaviour>();
        // The stats are set before Init, so the hero starts with them.
        hero.SetStats({.health = 100});
        hero.Init();
        return hero;
    }
    // Needs a hero with a weapon in hand. The cast holds because both gun templates contain a
    // TestGun.
    static TestGun& Held() { return static_cast<TestGun&>(*CharacterBehaviour::GetBehaviour()->Weapon()); }

    LogCapture log;  // there is no page, no cameras and no sound set
};

}
