/*
 * Runs an endless routine that picks a place which is off and wakes a pooled spark there for a
 * moment, every 0.2 to 0.5 seconds.
 */
#include "game/interface/widgets/SparksUIAnimation.h"

#include "engine/core/Random.h"
#include "engine/scene/ComponentType.h"
#include "game/services/CoreExtensions.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(SparksUIAnimation)

void SparksUIAnimation::OnFirstFrame() {
    for (const Ref<SceneObject>& position : sparkPositions)
        if (position) position->SetActive(false);
}

void SparksUIAnimation::StartAnimation() {
    if (sparkPositions.empty()) return;
    // A second start would otherwise leave two routines running.
    StopAnimation();
    if (!sparkPool) sparkPool = std::make_unique<Pool>(sparkTemplate.Get(), 0, &Object());
    animation = StartRoutine(Sparkle());
}

Routine SparksUIAnimation::Sparkle() {
    while (true) {
        float pause = Random::Range(0.2f, 0.5f);
        if (SceneObject* position = FreePosition()) Spark(*position);
        // Waits even when no place was found, or the loop would never yield.
        co_await Seconds(pause);
    }
}

SceneObject* SparksUIAnimation::FreePosition() const {
    std::vector<SceneObject*> free;
    for (const Ref<SceneObject>& position : sparkPositions)
        if (position && !position->IsActiveSelf()) free.push_back(position.Get());
    return CoreExtensions::GetRandomItem(free);
}

void SparksUIAnimation::Spark(SceneObject& position) {
    SceneObject* spark = sparkPool->GetPooledObject();
    if (!spark) return;
    // The place goes on first, since a child of an inactive object stays inactive in the scene.
    position.SetActive(true);
    spark->SetParentKeepingLocal(&position);
    spark->SetLocalPosition({});
    spark->SetLocalRotation({});
    spark->SetActive(false);
    spark->SetParentKeepingLocal(&Object());
    position.SetActive(false);
}

}
