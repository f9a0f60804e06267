#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Engine {

namespace {

class Waiter : public Component {
public:
    void OnCreated() override {
        for (int i = 0; i < 10; ++i) StartRoutine(Wait());
    }

private:
    Routine Wait() {
        for (;;) co_await NextFrame();
    }
    BOOST_DESCRIBE_CLASS(Waiter, (Component), (), (), ())
};
ENGINE_COMPONENT(Waiter)

// Far more routines than any room has.
void FrameWithTenThousandRoutines(benchmark::State& state) {
    EmptyEngine engine;
    for (int i = 0; i < 1000; ++i) SceneObject::Create("waiter").AddComponent<Waiter>();
    for (auto _ : state) Application::RunFrame(0.016);
    SetLimit(state, 1);
}
BENCHMARK(FrameWithTenThousandRoutines)->Unit(benchmark::kMillisecond);

// A room full of bullets: each shot clones a small tree and destroys it later.
void CloneAndDestroyThousandObjects(benchmark::State& state) {
    EmptyEngine engine;
    SceneObject& bullet = SceneObject::Create("bullet");
    for (int i = 0; i < 3; ++i) SceneObject::Create("part", &bullet);
    for (auto _ : state) {
        for (int i = 0; i < 250; ++i) Destroy(&Clone(bullet));
        Application::RunFrame(0.016);
    }
    SetLimit(state, 2);
}
BENCHMARK(CloneAndDestroyThousandObjects)->Unit(benchmark::kMillisecond);

}

}
