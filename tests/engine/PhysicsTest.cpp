#include "engine/core/Time.h"
#include "engine/physics/MeshCollider.h"
#include "engine/physics/Physics.h"
#include "engine/physics/RigidBody.h"
#include "engine/scene/ComponentType.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

namespace {

class Feeler : public Component {
public:
    static inline std::vector<std::string> felt;
    static inline std::function<void(Feeler&, Collider&)> react;

    void OnTriggerEntered(Collider& other) override {
        felt.push_back(Object().Name() + " entered by " + other.Object().Name());
        if (react) react(*this, other);
    }
    void OnTriggerStayed(Collider&) override { ++stays; }
    void OnTriggerLeft(Collider& other) override {
        felt.push_back(Object().Name() + " left by " + other.Object().Name());
    }

    int stays = 0;
    BOOST_DESCRIBE_CLASS(Feeler, (Component), (), (), ())
};
ENGINE_COMPONENT(Feeler)

using Felt = std::vector<std::string>;

class PhysicsTest : public EngineTest {
protected:
    PhysicsTest() {
        Feeler::felt.clear();
        Feeler::react = nullptr;
    }
    // With a step in each.
    static void RunFrames(int count, double seconds = Time::Step) { EngineTest::RunFrames(count, seconds); }
    static SceneObject& Box(const char* name, const char* layer, Vector3 position, Vector3 size,
                            bool isTrigger = false) {
        SceneObject& object = SceneObject::Create(name);
        object.SetLayer(Layers::Number(layer));
        object.SetPosition(position);
        BoxCollider& collider = object.AddComponent<BoxCollider>();
        collider.SetBox({}, size);
        collider.SetTrigger(isTrigger);
        return object;
    }
    static SceneObject& Ball(const char* name, const char* layer, Vector3 position, float radius) {
        SceneObject& object = SceneObject::Create(name);
        object.SetLayer(Layers::Number(layer));
        object.SetPosition(position);
        SphereCollider& collider = object.AddComponent<SphereCollider>();
        collider.SetRadius(radius);
        collider.SetTrigger(true);
        object.AddComponent<Feeler>();
        return object;
    }
    static Felt Taken() { return std::exchange(Feeler::felt, {}); }
};

}

TEST_F(PhysicsTest, RaysHitWhatTheyShould) {
    Box("wall", "Obstacle", {0, 0, 5}, {4, 2, 1});
    Box("turned", "Obstacle", {10, 0, 5}, {2, 2, 2}).SetEulerAngles({0, 45, 0});
    Ball("enemy", "Enemy", {0, 0, 3}, 0.5f);
    SceneObject& capsule = SceneObject::Create("capsule");
    capsule.SetPosition({20, 0, 5});
    capsule.SetLocalScale(2);
    capsule.AddComponent<CapsuleCollider>().SetCapsule({0, 0.5f, 0}, 0.25f, 1);
    Ball("shrunk", "Enemy", {30, 0, 5}, 0);
    std::uint32_t obstacles = Layers::Mask({"Obstacle"});
    struct {
        const char* what;
        Vector3 from, way;
        std::uint32_t layers;
        Triggers triggers;
        float distance;  // 0: nothing
        Vector3 normal;
    } cases[] = {
        {"trigger", {0, 0, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 2.5f, Vector3::Back},
        {"only solid ones", {0, 0, 0}, {0, 0, 9}, Layers::All, Triggers::Ignore, 4.5f, Vector3::Back},
        {"by layer", {0, 0, 0}, {0, 0, 1}, obstacles, Triggers::Hit, 4.5f, Vector3::Back},
        {"from inside a ball", {0, 0, 3}, {0, 0, 1}, Layers::All, Triggers::Hit, 1.5f, Vector3::Back},
        {"from inside a box", {0, 0, 5}, {0, 0, -1}, Layers::All, Triggers::Hit, 1.5f, Vector3::Forward},
        {"away", {0, 0, 0}, {0, 0, -1}, Layers::All, Triggers::Hit, 0, {}},
        {"above", {0, 3, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 0, {}},
        {"without a way", {0, 0, 0}, {0, 0, 0}, Layers::All, Triggers::Hit, 0, {}},
        {"edge of a turned box",
         {10, 0, 0},
         {0, 0, 1},
         Layers::All,
         Triggers::Hit,
         5 - std::sqrt(2.0f),
         {-0.7071f, 0, -0.7071f}},
        {"side of a capsule", {20, 1, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 4.5f, Vector3::Back},
        {"round end of a capsule", {20, 1.9f, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 4.7f, {0, 0.8f, -0.6f}},
        {"capsule from above", {20, 5, 5}, {0, -1, 0}, Layers::All, Triggers::Hit, 3, Vector3::Up},
        {"capsule from its own middle", {20, 1, 5}, {0, 0, 1}, Layers::All, Triggers::Hit, 0, {}},
        {"nothing left of it", {30, 0, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 0, {}},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        auto hit = Physics::Raycast(each.from, each.way, 20, each.layers, each.triggers);
        EXPECT_EQ(bool(hit), each.distance > 0);
        if (!hit) continue;
        EXPECT_NEAR(hit->distance, each.distance, 0.001f);
        EXPECT_LT(Distance(hit->point, each.from + each.way.Normalized() * each.distance), 0.001f);
        if (each.normal.x == 0) {
            EXPECT_LT(Distance(hit->normal, each.normal), 0.001f);
        }
    }
    auto all = Physics::RaycastAll({0, 0, 0}, {0, 0, 1}, 20);
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[1].Object().Name(), "wall");
    EXPECT_FALSE(Physics::Raycast({0, 0, 0}, {0, 0, 1}, 2));
    Collider* wall = all[1].collider;
    EXPECT_TRUE(wall->Raycast({}, Vector3::Forward, 20));
    wall->SetEnabled(false);
    EXPECT_FALSE(wall->Raycast({}, Vector3::Forward, 20));
}

TEST_F(PhysicsTest, AMeshIsSolidFromOutside) {
    Mesh tent;  // open below, its ridge along z
    tent.SetVertices({{-1, 0, 0}, {0, 1, 0}, {1, 0, 0}, {-1, 0, 4}, {0, 1, 4}, {1, 0, 4}});
    tent.SetTriangles({0, 3, 4, 0, 4, 1, 1, 4, 5, 1, 5, 2, 0, 1, 2, 5, 4, 3});
    SceneObject& object = SceneObject::Create("tent");
    object.SetLayer(Layers::Number("Obstacle"));
    object.SetPosition({10, 0, 0});
    object.AddComponent<MeshCollider>().SetSurface(&tent);
    auto height = [](float x) {
        auto hit = Physics::Raycast({x, 5, 2}, Vector3::Down, 10);
        return hit ? hit->point.y : -1;
    };
    EXPECT_NEAR(height(10.25f), 0.75f, 0.001f);
    EXPECT_EQ(height(12), -1);
    EXPECT_FALSE(Physics::Raycast({10, 0.2f, 2}, Vector3::Up, 10)) << "from inside";
    Collider* found[2];
    EXPECT_EQ(Physics::OverlapSphere({9, 1, 2}, 0.75f, found), 1);
    EXPECT_EQ(Physics::OverlapSphere({9, 1, 2}, 0.65f, found), 0);
    object.SetPosition({12, 0, 0});
    EXPECT_EQ(height(10.25f), -1);
    EXPECT_NEAR(height(12.25f), 0.75f, 0.001f);

    Ball("bullet", "PlayerBullet", {11, 1, 2}, 0.75f);
    Ball("dud", "PlayerBullet", {11, 1, 2}, 0.65f);
    RunFrames(1);
    EXPECT_EQ(Taken(), Felt{"bullet entered by tent"});
}

TEST_F(PhysicsTest, ShapesTouchWhereTheyReallyAre) {
    struct {
        float turn, gap;  // between the sides, or between a corner and a side
    } cases[] = {{0, 0.01f}, {0, -0.01f}, {45, 0.01f}, {45, -0.01f}};
    for (const auto& [turn, gap] : cases) {
        SceneObject& zone = Box("zone", "Interactable", {}, {2, 2, 2}, true);
        float reach = 1 + (turn == 0 ? 1 : std::sqrt(2.0f));
        SceneObject& box = Box("box", "Player", {reach + gap, 0.3f, 0}, {2, 2, 2}, true);
        box.SetEulerAngles({0, turn, 0});
        box.AddComponent<Feeler>();
        SceneObject& capsule = SceneObject::Create("capsule");
        capsule.SetLayer(Layers::Number("Player"));
        capsule.SetPosition({0, 0, -1.5f - gap});
        capsule.AddComponent<CapsuleCollider>().SetCapsule({}, 0.5f, 2);
        capsule.AddComponent<Feeler>();
        RunFrames(1);
        EXPECT_EQ(Taken().size(), gap < 0 ? 2u : 0u) << turn << " " << gap;
        for (SceneObject* object : {&zone, &box, &capsule}) Destroy(object);
    }
}

TEST_F(PhysicsTest, QueriesSeeEveryChangeOfTheSameFrame) {
    SceneObject& wall = Box("wall", "Obstacle", {0, 0, 5}, {1, 1, 1});
    auto sees = [] { return bool(Physics::Raycast({}, Vector3::Forward, 20)); };
    EXPECT_TRUE(sees());
    wall.SetPosition({3, 0, 5});
    EXPECT_FALSE(sees());
    SceneObject& parent = SceneObject::Create("parent");
    wall.SetParent(&parent);
    parent.SetPosition({-3, 0, 0});
    EXPECT_TRUE(sees());
    wall.SetLayer(Layers::Number("Ground"));
    EXPECT_FALSE(Physics::Raycast({}, Vector3::Forward, 20, Layers::Mask({"Obstacle"})));
    wall.SetActive(false);
    EXPECT_FALSE(sees());
    wall.SetActive(true);
    EXPECT_TRUE(sees());
    Collider* found[4];
    EXPECT_EQ(Physics::OverlapSphere({0, 0, 4}, 0.6f, found), 1);
    EXPECT_EQ(Physics::OverlapSphere({0, 0, 4}, 0.4f, found), 0);
    Destroy(&wall);
    EXPECT_FALSE(sees());
}

TEST_F(PhysicsTest, TriggersFeelEachOther) {
    SceneObject& hero = Ball("hero", "Player", {0, 0, 0}, 0.5f);
    SceneObject& coin = Ball("coin", "SpawnObject", {3, 0, 0}, 0.3f);
    Ball("bullet", "PlayerBullet", {0, 0, 0}, 0.3f);  // doesn't meet him
    SceneObject& holder = SceneObject::Create("holder");
    holder.AddComponent<Feeler>();  // a parent is not told
    coin.SetParent(&holder);
    hero.GetComponent<Feeler>()->SetEnabled(false);  // contacts go on
    const Felt met{"hero entered by coin", "coin entered by hero"}, parted{"hero left by coin", "coin left by hero"};
    auto both = [&](Felt first) {
        first.insert(first.end(), met.begin(), met.end());
        return first;
    };
    SphereCollider& ball = *coin.GetComponent<SphereCollider>();
    struct {
        const char* what;
        std::function<void()> change;
        Felt felt;
    } steps[] = {
        {"apart", [] {}, {}},
        {"moved there by its parent",
         [&] {
             holder.SetPosition({-2.3f, 0, 0});
         },
         met},
        {"stays", [] {}, {}},
        {"switched off", [&] { ball.SetEnabled(false); }, {}},
        {"switched on while it touches", [&] { ball.SetEnabled(true); }, met},
        {"off and on in one frame", [&] { coin.SetActive(false), coin.SetActive(true); }, met},
        {"another size and back", [&] { ball.SetRadius(0), ball.SetRadius(0.3f); }, both(parted)},
        {"smaller, but it still touches", [&] { ball.SetRadius(0.25f); }, both(parted)},
        {"too small", [&] { ball.SetRadius(0.1f); }, parted},
        {"large again", [&] { ball.SetRadius(0.3f); }, met},
        {"on a layer that he doesn't meet", [&] { coin.SetLayer(Layers::Number("Ground")); }, parted},
        {"back on its layer", [&] { coin.SetLayer(Layers::Number("SpawnObject")); }, met},
        {"destroyed", [&] { Destroy(&coin); }, {}},
    };
    for (const auto& step : steps) {
        step.change();
        RunFrames(1);
        EXPECT_EQ(Taken(), step.felt) << step.what;
    }
    int stays = hero.GetComponent<Feeler>()->stays;
    Ball("heal", "SpawnObject", {0, 0, 0}, 0.3f);
    RunFrames(1, 0.06);  // three steps
    EXPECT_EQ(hero.GetComponent<Feeler>()->stays, stays + 2);
}

// What a reaction does to the others of the same step.
TEST_F(PhysicsTest, ReactionsMayDestroyAndSwitchAnything) {
    SceneObject& hero = Ball("hero", "Player", {0, 0, 0}, 0.5f);
    std::vector<Ref<SceneObject>> coins;
    for (int i = 0; i < 4; ++i) coins.push_back(&Ball("coin", "SpawnObject", {0, 0, 0}, 0.3f));
    auto all = [&coins](auto act) {
        return [&coins, act](Feeler&, Collider&) {
            for (auto& coin : coins)
                if (coin) act(*coin);
        };
    };
    // A pool hands the same coins out again, far away.
    Feeler::react = all([](SceneObject& coin) {
        coin.SetActive(false);
        coin.SetPosition({9, 0, 0});
        coin.SetActive(true);
    });
    RunFrames(2);
    EXPECT_EQ(Taken(), Felt{"hero entered by coin"});
    all([](SceneObject& coin) { coin.SetPosition({}); })(*hero.GetComponent<Feeler>(), *hero.GetComponent<Collider>());
    Feeler::react = all([](SceneObject& coin) { Destroy(&coin); });
    RunFrames(2);
    EXPECT_EQ(Taken(), Felt{"hero entered by coin"});

    Ball("coin", "SpawnObject", {0, 0, 0}, 0.3f);
    Feeler::react = [](Feeler& feeler, Collider&) { Destroy(&feeler.Object()); };
    RunFrames(2);
    EXPECT_EQ(Taken(), Felt{"hero entered by coin"});
}

TEST_F(PhysicsTest, KinematicBodiesMoveWithTheStep) {
    SceneObject& bullet = Ball("bullet", "PlayerBullet", {0, 1, 0}, 0.1f);
    RigidBody& body = bullet.AddComponent<RigidBody>();
    body.MoveTo({0, 1, 2});
    EXPECT_EQ(bullet.Position().z, 0);
    RunFrames(1);
    EXPECT_EQ(bullet.Position().z, 2);
    // Back in its pool before the step, and shot anew.
    body.MoveTo({0, 1, 4});
    bullet.SetActive(false);
    bullet.SetActive(true);
    bullet.SetPosition({7, 1, 0});
    body.SetVelocity({5, 0, 0});  // kinematic ones have none
    RunFrames(2);
    EXPECT_EQ(bullet.Position(), (Vector3{7, 1, 0}));
}

// Three bones that hang on each other, thrown by a blast, as a killed enemy is.
TEST_F(PhysicsTest, RagdollsFallAndStayTogether) {
    Box("floor", "Ground", {0, -0.25f, 0}, {40, 0.5f, 40});
    Box("wall", "Obstacle", {6, 1, 0}, {1, 2, 40});
    SceneObject& enemy = SceneObject::Create("enemy");
    std::vector<RigidBody*> bones;
    for (int i = 0; i < 3; ++i) {
        SceneObject& bone = SceneObject::Create("bone", bones.empty() ? &enemy : &bones.back()->Object());
        bone.SetLayer(Layers::Number("Ragdoll"));
        bone.SetLocalPosition({0, i == 0 ? 0.4f : 0.5f, 0});
        bone.AddComponent<BoxCollider>().SetBox({0, 0.25f, 0}, {0.2f, 0.4f, 0.2f});
        RigidBody& body = bone.AddComponent<RigidBody>();
        if (!bones.empty()) body.JoinTo(bones.back());
        bones.push_back(&body);
        bone.GetComponent<Collider>()->SetEnabled(false);
    }
    PassTime(0.1);
    EXPECT_EQ(bones[2]->Object().Position(), (Vector3{0, 1.4f, 0}));

    enemy.SetPosition({0.15f, 0, 0});  // knocked back by the same shot
    for (RigidBody* bone : bones) {
        bone->SetKinematic(false);
        bone->GetComponent<Collider>()->SetEnabled(true);
        bone->AddExplosionForce(400, {-1, 0.8f, 0}, 100);
    }
    EXPECT_NEAR(bones[1]->Velocity().Length(), 8, 0.2f);
    for (int i = 0; i < 100; ++i) {
        RunFrames(1);
        for (int bone : {1, 2})
            EXPECT_NEAR(bones[bone]->Object().LocalPosition().Length(), 0.5f, 0.06f) << "torn apart in step " << i;
    }
    for (RigidBody* bone : bones) {
        Vector3 position = bone->Object().Position();
        EXPECT_TRUE(position.x > 2 && position.x < 5.8f && position.y > 0 && position.y < 0.4f)
            << position.x << " " << position.y;
        EXPECT_LT(bone->Velocity().Length(), 0.3f);
    }

    Vector3 lies = bones[2]->Object().Position();
    for (RigidBody* bone : bones) {
        bone->SetKinematic(true);
        bone->GetComponent<Collider>()->SetEnabled(false);
    }
    PassTime(0.4);
    EXPECT_EQ(bones[2]->Object().Position(), lies);
}

}
