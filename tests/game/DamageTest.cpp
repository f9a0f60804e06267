#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/weapons/CombatDamageFormula.h"
#include "tests/game/WeaponTest.h"

namespace Tolvane {

namespace {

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
        WriteTable("EnemyConfig", "Id,SmallType,Hp,Damage\n0,1,1,100\n1,0,1,100\n2,6,1,100");
        WriteContent("settings/Grumbles.xml", R"(<EnemiesDatabase><enemies>
            <E enemyType="Pistol"/><E enemyType="BatMelee"/><E enemyType="Demo"/></enemies></EnemiesDatabase>)");
        WeaponTest::SetUp();
        Begin();
        hero = &AddHero();
    }
    DamageSample Shoot(const char* weapon, std::vector<double> draws) {
        Draw(std::move(draws));
        return CombatDamageFormula::SamplePlayerOutgoingDamage(hero, &Weapon(weapon),
                                                               Weapon(weapon).GetCurrentUpgrade());
    }
    CharacterBehaviour* hero = nullptr;
};

}

// The draws of a shot: does it hit (0.8), how hard, is it critical (0.5).
TEST_F(DamageTest, OfTheHero) {
    EXPECT_TRUE(Shoot("C", {0.81}).attackMissed);
    EXPECT_EQ(Shoot("C", {0.8, 0.3, 0.5}).damageRoundedWhole, 50) << "not his own: the table's";
    DamageSample critical = Shoot("C", {0, 0, 0.49});
    EXPECT_TRUE(critical.isCriticalHit);
    EXPECT_EQ(critical.damageRoundedWhole, 100);

    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 200) << "his own piece counts alone";
    hero->SetStats({.health = 100, .bulletDamageMultiplier = 0.0125f});
    EXPECT_EQ(Shoot("B", {0, 0, 1}).damageRoundedWhole, 3) << "2.5";
    EXPECT_EQ(CombatDamageFormula::SamplePlayerOutgoingDamage(hero, nullptr, nullptr).damageRoundedWhole, 10);
}

TEST_F(DamageTest, OfEnemies) {
    auto& enemy = SceneObject::Create("Enemy").AddComponent<Puncher>();
    struct Case {
        int damage;
        EnemyTier tier;
        int expected;
    };
    for (auto [damage, tier, expected] : {Case{20, EnemyTier::Regular, 20},
                                          {20, EnemyTier::Elite, 30},
                                          {20, EnemyTier::Boss, 20},
                                          {3, EnemyTier::Elite, 4},
                                          {0, EnemyTier::Regular, 1}}) {
        enemy.Become(damage, tier);
        Draw({0.5});
        EXPECT_EQ(CombatDamageFormula::SampleEnemyOutgoingDamage(&enemy, hero), expected) << damage;
    }
}

// Protection from everything is a positive number in the tables, protection from one kind of attack a negative one.
TEST_F(DamageTest, WornGearProtectsFromWhatItNames) {
    ItemData& coat = *InventoryFlowRuntime::Model().AddItem(7, 1, 1).front();
    EquipmentWearSlots::TryEquip(coat.InstanceId);
    struct Case {
        int attribute, value;
        std::vector<int> damage;  // of a pistol, a bat and a bomb
    };
    for (const auto& [attribute, value, damage] : {Case{118, 2000, {80, 80, 80}},
                                                   {118901, -2000, {80, 100, 100}},
                                                   {118902, -2000, {100, 80, 100}},
                                                   {118903, -2000, {100, 100, 80}},
                                                   {118, 20000, {5, 5, 5}}}) {
        coat.Attributes.Set(AttrKeys::Entry, std::vector{TermEntry{TermEntryKind::Attribute, attribute, value, 0}});
        hero->RefreshEquippedWearMergedAttributes();
        std::vector<int> taken;
        for (const EnemyData& kind : Resources::Load<EnemiesDatabase>("Grumbles")->Enemies()) {
            auto& enemy = SceneObject::Create("Enemy").AddComponent<Puncher>();
            enemy.SetEnemyData(kind, false);
            enemy.Init();
            Draw({0.5});
            taken.push_back(enemy.GetCurrentDamage());
        }
        EXPECT_EQ(taken, damage) << attribute;
    }
}

}
