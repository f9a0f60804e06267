/*
 * Drops the time scale to a fifth, holds it there and eases it back to full speed. Play reuses the
 * SlowMotion component it finds or creates one, and Begin starts its routine.
 */
#include "game/world/level/TimeScaleDeathEffect.h"

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Scenes.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr float SlowScale = 0.2f, HoldSeconds = 1, RecoverSeconds = 0.5f;

// Belongs to the scene: the next one starts at full speed.
class SlowMotion : public Component {
public:
    void Begin() {
        // A second call ends the former routine, so that two of them do not set the scale in turn.
        running.Stop();
        running = StartRoutine(Run());
    }
    void OnDestroyed() override { Time::SetScale(1); }

private:
    Routine Run() {
        Time::SetScale(SlowScale);
        // Counted in real time; scaled time would stretch this one second to five.
        co_await UnscaledSeconds(HoldSeconds);
        co_await Motion::PlayUnscaled(RecoverSeconds,
                                      [](float part) { Time::SetScale(Lerp(SlowScale, 1, Motion::Smooth(part))); });
    }
    RoutineHandle running;
    BOOST_DESCRIBE_CLASS(SlowMotion, (Component), (), (), ())
};
ENGINE_COMPONENT(SlowMotion)

}

void TimeScaleDeathEffect::Play() {
    auto* present = Scenes::FindFirst<SlowMotion>();
    (present ? *present : SceneObject::Create("[SLOW MOTION]").AddComponent<SlowMotion>()).Begin();
}

}
