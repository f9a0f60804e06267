/*
 * Moves the picture along a sine around the anchored position it had when enabled, 0.4 either way,
 * once in 1.25 seconds.
 */
#include "game/world/level/loot/CardBobEffect.h"

#include <cmath>

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(CardBobEffect)

void CardBobEffect::OnCreated() { timeOffset = Random::Range(0.0f, 2 * Pi); }

void CardBobEffect::OnEnabled() { startAnchoredPos = RectTransform::Ensure(Object()).AnchoredPosition(); }

void CardBobEffect::OnFrame() {
    constexpr float timesPerSecond = 0.8f, height = 0.4f;
    // The offset counts in seconds, up to about 6.28, which is some five periods.
    float way = std::sin((Time::Now() + timeOffset) * timesPerSecond * 2 * Pi);
    RectTransform::Ensure(Object()).SetAnchoredPosition(startAnchoredPos + Vector2{0, way * height});
}

}
