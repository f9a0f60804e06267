#include "game/guides/LoopTipsPointerLoop.h"

#include <cmath>

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(LoopTipsPointerLoop)

void LoopTipsPointerLoop::OnFrame() {
    float turn = 2 * Pi * std::fmod(Time::Now(), cycleDuration) / cycleDuration;
    Vector2 radius = loopRect->Size() * Vector2{horizontalRadiusScale, verticalRadiusScale * 0.5f};
    Vector2 way = Vector2{std::sin(turn), std::sin(2 * turn)} * radius;
    pointerRect->SetAnchoredPosition(loopRect->AnchoredPosition() + pointerCenterOffset + way);
}

}
