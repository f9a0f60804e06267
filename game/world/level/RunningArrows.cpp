/*
 * Fades each child arrow from full to faint in every round, with its start shifted by its place in
 * the row.
 */
#include "game/world/level/RunningArrows.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/render/ShapeRenderer.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RunningArrows)

void RunningArrows::OnFrame() {
    constexpr float roundsPerSecond = 1.2f, faintest = 0.25f;
    int count = Object().ChildCount();
    for (int i = 0; i < count; ++i) {
        auto* arrow = Object().Child(i).GetComponent<ShapeRenderer>();
        // Of 4 arrows the second lags a quarter round: at time 0 its age is -0.25, floor turns
        // that into 0.75, and alpha becomes 0.4375.
        float age = Time::Now() * roundsPerSecond - static_cast<float>(i) / static_cast<float>(count);
        Color color = arrow->ShapeColor();
        color.a = Lerp(1, faintest, age - std::floor(age));
        arrow->SetColor(color);
    }
}

}
