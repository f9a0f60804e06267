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
    void OnTriggerLeft(Collider& other) override { felt.push_back(Object().Name() + " left by " + other.Object().Name()); }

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
    static SceneObject& Box(const char* name, const char* layer, Vector3 position, Vector3 size, bool isTrigger = false) {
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
    capsule.SetPosition({20, 1, 5});
    capsule.AddComponent<CapsuleCollider>().SetCapsule({}, 0.5f, 2);
    std::uint32_t obstacles = Layers::Mask({"Obstacle"});
    struct {
        Vector3 from, way;
        std::uint32_t layers;
        Triggers triggers;
        float distance;  // 0: nothing
    } cases[] = {
        {{0, 0, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 2.5f},
        {{0, 0, 0}, {0, 0, 9}, Layers::All, Triggers::Ignore, 4.5f},
        {{0, 0, 0}, {0, 0, 1}, obstacles, Triggers::Hit, 4.5f},
        {{0, 0, 3}, {0, 0, 1}, Layers::All, Triggers::Hit, 1.5f},  // starts inside the enemy
        {{0, 0, 0}, {0, 0, -1}, Layers::All, Triggers::Hit, 0},
        {{0, 3, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 0},
        {{10, 0, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 5 - std::sqrt(2.0f)},
        {{20, 1.9f, 0}, {0, 0, 1}, Layers::All, Triggers::Hit, 5 - 0.3f},
        {{20, 5, 5}, {0, -1, 0}, Layers::All, Triggers::Hit, 3},
    };
    for (const auto& each : cases) {
        auto hit = Physics::Raycast(each.from, each.way, 20, each.layers, each.triggers);
        EXPECT_EQ(bool(hit), each.distance > 0) << each.from.x << " " << each.way.z;
        if (hit) {
            EXPECT_NEAR(hit->distance, each.distance, 0.002f);
        }
    }
    EXPECT_EQ(Physics::RaycastAll({0, 0, 0}, {0, 0, 1}, 20).size(), 2u);
    EXPECT_FALSE(Physics::Raycast({0, 0, 0}, {0, 0, 1}, 2));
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
    RunFrames(1);
    EXPECT_EQ(Taken(), Felt{});
    coin.SetPosition({0.7f, 0, 0});
    RunFrames(3);
    EXPECT_EQ(Taken(), (Felt{"hero entered by coin", "coin entered by hero"}));
    EXPECT_EQ(hero.GetComponent<Feeler>()->stays, 2);
    // Switched off: no word. On again while it touches: a new contact.
    coin.GetComponent<Collider>()->SetEnabled(false);
    RunFrames(1);
    EXPECT_EQ(Taken(), Felt{});
    coin.GetComponent<Collider>()->SetEnabled(true);
    RunFrames(1);
    EXPECT_EQ(Taken().size(), 2u);
    coin.GetComponent<SphereCollider>()->SetRadius(0.1f);
    RunFrames(1);
    EXPECT_EQ(Taken(), (Felt{"hero left by coin", "coin left by hero"}));
}

TEST_F(PhysicsTest, AReactionMayDestroyEverything) {
    SceneObject& hero = Ball("hero", "Player", {0, 0, 0}, 0.5f);
    std::vector<Ref<SceneObject>> coins;
    for (int i = 0; i < 4; ++i) coins.push_back(&Ball("coin", "SpawnObject", {0, 0, 0}, 0.3f));
    Feeler::react = [&](Feeler&, Collider&) {
        for (auto& coin : coins) Destroy(coin.Get());
    };
    RunFrames(2);
    EXPECT_EQ(Taken(), (Felt{"hero entered by coin"}));
    EXPECT_TRUE(hero.Exists());
}

TEST_F(PhysicsTest, BodiesMoveWithTheStepAndFallOntoTheFloor) {
    Box("floor", "Ground", {0, -0.5f, 0}, {20, 1, 20});
    SceneObject& bullet = Ball("bullet", "PlayerBullet", {0, 1, 0}, 0.1f);
    RigidBody& body = bullet.AddComponent<RigidBody>();
    body.MoveTo({0, 1, 2});
    EXPECT_EQ(bullet.Position().z, 0);
    RunFrames(1);
    EXPECT_EQ(bullet.Position().z, 2);

    SceneObject& bone = Box("bone", "Ragdoll", {5, 3, 0}, {0.4f, 0.4f, 0.4f});
    RigidBody& falling = bone.AddComponent<RigidBody>();
    falling.SetKinematic(false);
    falling.AddExplosionForce(100, {4, 3, 0}, 10);
    RunFrames(100);
    EXPECT_NEAR(bone.Position().y, 0.2f, 0.05f);
    EXPECT_GT(bone.Position().x, 5.3f);
    EXPECT_LT(bone.Position().x, 9);
}

}
