/*
 * Times whole engine frames under two loads: many components that each do next to nothing, and
 * many objects that are cloned and destroyed at once. Each benchmark builds its scene on a fresh
 * EmptyEngine before the timed loop, so setting up is not counted.
 */
#include "engine/scene/ComponentType.h"
#include "engine/scene/SceneObject.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"

namespace Engine {

namespace {

// Far more of everything than any room has.
class Worker : public Component {
public:
    void OnFrame() override { benchmark::DoNotOptimize(++frames); }
    void Wait() { StartRoutine(WaitForever()); }

private:
    Routine WaitForever() {
        for (;;) co_await NextFrame();
    }
    int frames = 0;
    BOOST_DESCRIBE_CLASS(Worker, (Component), (), (), ())
};
ENGINE_COMPONENT(Worker)

void FrameWithManyComponents(benchmark::State& state) {
    EmptyEngine engine;
    for (int i = 0; i < 10000; ++i) {
        Worker& worker = SceneObject::Create("worker").AddComponent<Worker>();
        // 2000 of the 10000 workers also have a routine that waits from frame to frame.
        if (i % 5 == 0) worker.Wait();
    }
    for (auto _ : state) Application::RunFrame(0.016);
    SetLimit(state, 1);
}
BENCHMARK(FrameWithManyComponents)->Name("frame/components")->Unit(benchmark::kMillisecond);

// A room full of bullets: each shot clones a small tree and destroys it later.
void CloneAndDestroyThousandObjects(benchmark::State& state) {
    EmptyEngine engine;
    SceneObject& bullet = SceneObject::Create("bullet");
    for (int i = 0; i < 3; ++i) SceneObject::Create("part", &bullet);
    for (auto _ : state) {
        // 250 clones of a bullet with three parts make 1000 objects a pass; the frame after them
        // is timed too.
        for (int i = 0; i < 250; ++i) Destroy(&Clone(bullet));
        Application::RunFrame(0.016);
    }
    SetLimit(state, 2);
}
BENCHMARK(CloneAndDestroyThousandObjects)->Name("frame/thousand_clones")->Unit(benchmark::kMillisecond);

}

}
