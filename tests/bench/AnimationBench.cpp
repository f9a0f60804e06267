/*
 * Times how long the poses of ten animated figures take to write, together with setting their
 * parameters and reading one hand bone of each. The engine's own frame runs with the clock paused,
 * so it does not count towards the limit.
 */
#include <benchmark/benchmark.h>

#include "engine/animation/Animation.h"
#include "tests/bench/EmptyEngine.h"
#include "tests/bench/Limit.h"
#include "tests/engine/Figure.h"

namespace Engine {

namespace {

// Ten enemies that run and are hit, as in the fullest rooms.
void TenFigures(benchmark::State& state) {
    EmptyEngine engine;
    std::vector<Animator*> animators;
    for (int i = 0; i < 10; ++i)
        animators.push_back(MakeFigure("figures/pistol", "Animators/Enemy").GetComponent<Animator>());
    int frame = 0;
    for (auto _ : state) {
        for (Animator* animator : animators) {
            animator->SetFloat("Movement Speed", 0.75f);
            // Counts figures, not passes: with ten a pass, a hit comes in every 20th pass.
            if (++frame % 200 == 0) animator->SetTrigger("Hit");
        }
        state.PauseTiming();
        Application::RunFrame(0.016);
        state.ResumeTiming();
        Animation::WritePoses();
        for (Animator* animator : animators) benchmark::DoNotOptimize(animator->Bone(HumanBone::LeftHand)->ToWorld());
    }
    SetLimit(state, 0.5);
}
BENCHMARK(TenFigures)->Name("animation/ten_figures")->Unit(benchmark::kMillisecond);

}

}
