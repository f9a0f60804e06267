/*
 * Works out single hits with chosen random draws and compares the damage with exact numbers, first
 * for the hero's weapons and then for enemies. Draw lays down the random values beforehand, so
 * each test decides whether a shot hits, how hard, and whether it is critical. Wear puts a coat
 * with one attribute on the hero, and Puncher opens an enemy's damage and tier to the tests.
 * Shares in the tables are counted in ten-thousandths: 1000 is a tenth.
 */
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/tables/AttributeIndexId.h"
#include "game/rules/tables/AttributeTable.h"
#include "game/rules/tables/GlobeTable.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/CombatDamageFormula.h"
#include "tests/game/WeaponTest.h"

namespace Tolvane {

namespace {

// Deriving from the real behaviour gives access to its stats, attribute map and tier, so one enemy
// can play each case without a table row of its own.
class Puncher : public BaseEnemyBehavior {
public:
    Puncher() { enemyData.Stats()->eliteDamageMult = 1.5f; }
    void Become(int damage, EnemyTier newTier) {
        enemyAttributeTermMap[104] = damage;
        tier = newTier;
    }
    BOOST_DESCRIBE_CLASS(Puncher, (BaseEnemyBehavior), (), (), ())
};
ENGINE_COMPONENT(Puncher)

class DamageTest : public WeaponTest {
protected:
    void SetUp() override {
        // The three enemies all have a damage of 100, so what is left of it under protection reads
        // as a percentage. Their order in the database below is the order of the expected damages.
        WriteTable("EnemyConfig", "Id,SmallType,Hp,Damage\n0,1,1,100\n1,0,1,100\n2,6,1,100");
        WriteContent("settings/Grumbles.xml", R"(<EnemiesDatabase><enemies>
            <E enemyType="Pistol"/><E enemyType="BatMelee"/><E enemyType="Demo"/></enemies></EnemiesDatabase>)");
        WeaponTest::SetUp();
        Begin();
        // The hero is added last, after the base set-up and Begin.
        hero = &AddHero();
    }
    DamageSample Shoot(const char* weapon, std::vector<double> draws) {
        // The draws are laid down before the sample is taken, which uses them in order.
        Draw(std::move(draws));
        return CombatDamageFormula::SamplePlayerOutgoingDamage(hero, &Weapon(weapon),
                                                               Weapon(weapon).GetCurrentUpgrade());
    }
    void SpreadHitsByATenth() {
        // Row 7 sets how far a hit may stray. With 1000, a draw of 0 gives nine tenths of the
        // damage and a draw of 1 eleven tenths. Reload brings the row into play.
        WriteTable("GlobeTable", "ID,Value\n7,1000");
        GlobeTable::Reload();
    }
    // A coat with nothing but this.
    void Wear(int attribute, int value) {
        ItemData& coat = *InventoryFlowRuntime::Model().AddItem(7, 1, 1).front();
        // Setting the whole entry list, not adding to it, keeps out anything the new item came
        // with.
        coat.Attributes.Set(AttrKeys::Entry, std::vector{TermEntry{TermEntryKind::Attribute, attribute, value, 0}});
        EquipmentWearSlots::TryEquip(coat.InstanceId);
        hero->Reload(true);  // a run begins
    }
    CharacterBehaviour* hero = nullptr;
};

}

// The draws of a shot: does it hit (0.8), how hard, is it critical (0.5).
TEST_F(DamageTest, OfTheHero) {
    // Both limits are tried from each side: 0.8 still hits and 0.81 misses, 0.49 is critical and
    // 0.5 is not. A critical hit does double damage, 100 instead of 50.
    EXPECT_TRUE(Shoot("C", {0.81}).attackMissed);
    EXPECT_EQ(Shoot("C", {0.8, 0.3, 0.5}).damageRoundedWhole, 50) << "not his own: the table's";
    DamageSample critical = Shoot("C", {0, 0, 0.49});
    EXPECT_TRUE(critical.isCriticalHit);
    EXPECT_EQ(critical.damageRoundedWhole, 100);

    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 200) << "his own piece counts alone";
    // At level 1 these rows change nothing. They take effect with the level below, where each step
    // multiplies by 1.1: 200, 220, 242.
    WriteTable("GlobeTable", "ID,Value\n3,11000\n21,12000");
    GlobeTable::Reload();
    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 200);
    ItemData& piece = *InventoryFlowRuntime::Model().GetItemData(Weapon("B").InstanceId());
    piece.Level = 3;
    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 242) << "two upgrades of a tenth each";
    piece.Level = 1;
    // 200 * 0.0125 = 2.5 becomes 3, so a half goes up here, not to the even neighbour 2.
    hero->SetStats({.health = 100, .bulletDamageMultiplier = 0.0125f});
    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 3) << "2.5";
    EXPECT_EQ(CombatDamageFormula::SamplePlayerOutgoingDamage(hero, nullptr, nullptr).damageRoundedWhole, 10);

    SpreadHitsByATenth();
    hero->SetStats({.health = 100});
    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 180);
    EXPECT_EQ(Shoot("B", {0, 1, 1}).damageRoundedWhole, 220);
}

// As the game's own table groups them: a ratio that belongs to another attribute is folded into it and gone.
TEST_F(DamageTest, WornGearImprovesWhatItNames) {
    // The set-up has put a table there already, and copy_file would fail without
    // overwrite_existing. The source path is relative, so the test has to run from the folder that
    // holds content.
    std::filesystem::copy_file("content/tables/AttributeTable.csv", folder / "content/tables/AttributeTable.csv",
                               std::filesystem::copy_options::overwrite_existing);
    AttributeTable::Reload();
    using Id = AttributeIndexId;
    struct Case {
        int attribute, value;
        std::vector<double> draws;
        int damage;  // of a pistol that has 200
    };
    // A tenth more accuracy makes the limit 0.9, so 0.85 hits; a tenth more critical rate makes it
    // 0.6, so 0.55 is critical. The critical ratio multiplies: 2 * 1.5 = 3, hence 600. The pistol
    // attribute counts for this gun and the shotgun one doesn't.
    for (const auto& [attribute, value, draws, damage] : {Case{Id::Accuracy, 1000, {0.85, 0, 1}, 200},
                                                          {Id::CritRate, 1000, {0, 0, 0.55}, 400},
                                                          {Id::CritDamageMultiplier_Ratio, 5000, {0, 0, 0}, 600},
                                                          {Id::Damage_Ratio, 1000, {0, 0, 1}, 220},
                                                          {Id::Damagepistol, 1000, {0, 0, 1}, 220},
                                                          {Id::DamageShotGun, 1000, {0, 0, 1}, 200}}) {
        // Each coat takes the place of the one before; otherwise the shotgun case would still show
        // the pistol's 220.
        Wear(attribute, value);
        EXPECT_EQ(Shoot("B", draws).damageRoundedWhole, damage) << attribute;
    }
    const WeaponUpgrade* stage = Weapon("B").GetCurrentUpgrade();
    // The gun has to be in his hand before its fire rate is asked for through Held.
    hero->SetGun(&Weapon("B"), stage);
    Wear(Id::FireRate_Ratio, 1000);
    EXPECT_FLOAT_EQ(Held().GetEffectiveFireRate(stage), stage->FireRate() * 1.1f);
    // Health is a plain amount, not a share: 100 + 50.
    Wear(Id::hp, 50);
    EXPECT_EQ(hero->CurrentHealth(), 150);
    hero->Activate();
    Draw({0, 0});
    // Healing the full 40 back shows that the coat raised the upper limit too; with a limit of 100
    // he couldn't return to 150.
    hero->TakeDamage(40);
    hero->Heal(40);
    EXPECT_EQ(hero->CurrentHealth(), 150);
}

TEST_F(DamageTest, OfEnemies) {
    auto& enemy = SceneObject::Create("Enemy").AddComponent<Puncher>();
    struct Case {
        int damage;
        EnemyTier tier;
        int expected;
    };
    // Only the elite tier uses the factor of 1.5. From 3 it makes 4.5, which comes out as 4, and a
    // damage of 0 still does 1.
    for (auto [damage, tier, expected] : {Case{20, EnemyTier::Regular, 20},
                                          {20, EnemyTier::Elite, 30},
                                          {20, EnemyTier::Boss, 20},
                                          {3, EnemyTier::Elite, 4},
                                          {0, EnemyTier::Regular, 1}}) {
        enemy.Become(damage, tier);
        Draw({0.5});
        EXPECT_EQ(CombatDamageFormula::SampleEnemyOutgoingDamage(&enemy, hero), expected) << damage;
    }
    SpreadHitsByATenth();
    enemy.Become(100, EnemyTier::Regular);
    // One draw for each of the two samples below, the lowest and the highest.
    Draw({0, 1});
    EXPECT_EQ(CombatDamageFormula::SampleEnemyOutgoingDamage(&enemy, hero), 90);
    EXPECT_EQ(CombatDamageFormula::SampleEnemyOutgoingDamage(&enemy, hero), 110);
}

// Protection from everything is a positive number in the tables, protection from one kind of attack a negative one.
TEST_F(DamageTest, WornGearProtectsFromWhatItNames) {
    struct Case {
        int attribute, value;
        std::vector<int> damage;  // of a pistol, a bat and a bomb
    };
    // 2000 takes a fifth off the 100. The entry of 20000 would take off twice the whole damage,
    // yet 5 remains, so protection stops at 95 percent.
    for (const auto& [attribute, value, damage] : {Case{118, 2000, {80, 80, 80}},
                                                   {118901, -2000, {80, 100, 100}},
                                                   {118902, -2000, {100, 80, 100}},
                                                   {118903, -2000, {100, 100, 80}},
                                                   {118, 20000, {5, 5, 5}}}) {
        Wear(attribute, value);
        std::vector<int> taken;
        for (const EnemyData& kind : Resources::Load<EnemiesDatabase>("Grumbles")->Enemies()) {
            auto& enemy = SceneObject::Create("Enemy").AddComponent<Puncher>();
            // The data goes in before Init. Each kind gets a fresh enemy, so nothing carries over
            // from the one before.
            enemy.SetEnemyData(kind, false);
            enemy.Init();
            Draw({0.5});
            taken.push_back(enemy.GetCurrentDamage());
        }
        EXPECT_EQ(taken, damage) << attribute;
    }
}

}
