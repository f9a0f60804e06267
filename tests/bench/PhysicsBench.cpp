/*
 * Times physics and navigation in crowded surroundings: moving bullets with rays, baking a
 * navigation surface, and many agents after a moving goal. Place() and Anywhere() scatter the
 * objects, and CoveredRoom() builds the floor and cover that the two navigation benchmarks share.
 * The random seed is fixed before anything is scattered, so each repetition meets the same layout,
 * and all of this happens before the timed loop.
 */
#include <benchmark/benchmark.h>

#include "engine/core/Random.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Engine {

namespace {

SceneObject& Place(const char* layer, Vector3 position) {
    SceneObject& object = SceneObject::Create(layer);
    object.SetLayer(Layers::Number(layer));
    object.SetPosition(position);
    return object;
}

// Braces are evaluated from left to right, so x is drawn before z on any compiler. The ranges
// match the floor of CoveredRoom(), 20 wide and 26 long.
Vector3 Anywhere() { return {Random::Range(-10.0f, 10.0f), 0.5f, Random::Range(-13.0f, 13.0f)}; }

}

// 60 pieces of cover, 60 moving triggers, 300 bullets with two rays each.
void PhysicsBullets(benchmark::State& state) {
    EmptyEngine engine;
    Random::Seed(1);
    for (int i = 0; i < 60; ++i) Place("Obstacle", Anywhere()).AddComponent<BoxCollider>().SetBox({}, {2, 1.2f, 0.85f});
    std::vector<SceneObject*> triggers, bullets;
    auto add = [](std::vector<SceneObject*>& list, const char* layer, float radius) {
        SceneObject& object = Place(layer, Anywhere());
        SphereCollider& collider = object.AddComponent<SphereCollider>();
        collider.SetRadius(radius);
        collider.SetTrigger(true);
        list.push_back(&object);
    };
    for (int i = 0; i < 60; ++i) add(triggers, "Enemy", 0.5f);
    for (int i = 0; i < 300; ++i) add(bullets, "PlayerBullet", 0.15f);
    // The bullets' own layer is left out, so their rays hit neither themselves nor each other.
    std::uint32_t targets = Layers::Mask({"Enemy", "Obstacle"});
    for (auto _ : state) {
        // Triggers and bullets shift by 1 cm a pass, so Simulate() has 360 moved colliders to deal
        // with.
        for (SceneObject* trigger : triggers) trigger->SetPosition(trigger->Position() + Vector3{0.01f, 0, 0});
        for (SceneObject* bullet : bullets) {
            for (Vector3 way : {Vector3::Forward, Vector3::Right})
                benchmark::DoNotOptimize(Physics::Raycast(bullet->Position(), way, 0.6f, targets));
            bullet->SetPosition(bullet->Position() + Vector3{0, 0, 0.01f});
        }
        Physics::Simulate();
    }
    SetLimit(state, 1.5);
}
BENCHMARK(PhysicsBullets)->Name("physics/bullets")->Unit(benchmark::kMillisecond);

// 20 x 26 m with 60 pieces of cover.
SceneObject& CoveredRoom() {
    Random::Seed(1);
    SceneObject& level = SceneObject::Create("level");
    auto add = [&level](const char* layer, Vector3 position, Vector3 size) {
        SceneObject& object = Place(layer, position);
        object.SetParent(&level);
        object.AddComponent<BoxCollider>().SetBox({}, size);
    };
    // 1 m thick and centred at -0.5, so its top lies at height 0.
    add("Ground", {0, -0.5f, 0}, {20, 1, 26});
    for (int i = 0; i < 60; ++i) add("Obstacle", Anywhere(), {2, 1.2f, 0.85f});
    return level;
}

void NavigationBake(benchmark::State& state) {
    EmptyEngine engine;
    NavigationSurface& surface = CoveredRoom().AddComponent<NavigationSurface>();
    for (auto _ : state) surface.Bake();
    SetLimit(state, 25);
}
BENCHMARK(NavigationBake)->Name("navigation/bake")->Unit(benchmark::kMillisecond);

// A frame of 40 enemies after a hero who never stands still.
void NavigationChase(benchmark::State& state) {
    EmptyEngine engine;
    // Baked before the agents are placed and outside the loop, so the bake is not part of the
    // chase's time.
    CoveredRoom().AddComponent<NavigationSurface>().Bake();
    std::vector<NavigationAgent*> enemies;
    for (int i = 0; i < 40; ++i) enemies.push_back(&Place("Untouched", Anywhere()).AddComponent<NavigationAgent>());
    float angle = 0;
    for (auto _ : state) {
        angle += 0.01f;
        // The goal runs on an ellipse of 9 by 12, inside the room's half sizes of 10 and 13. At
        // 0.01 a frame one round takes about 628 frames.
        for (NavigationAgent* enemy : enemies) enemy->SetDestination({9 * std::sin(angle), 0, 12 * std::cos(angle)});
        Application::RunFrame(0.016);
    }
    SetLimit(state, 1);
}
BENCHMARK(NavigationChase)->Name("navigation/chase")->Unit(benchmark::kMillisecond);

}
