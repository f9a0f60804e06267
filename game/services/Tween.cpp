/*
 * Runs callbacks after a delay or a number of frames, as routines started on one shared scene
 * object. A wait of zero or less skips the routine and calls at once, before the method returns;
 * an empty callback is ignored.
 */
#include "game/services/Tween.h"

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The one object that pending calls hang on. It belongs to the scene and nobody switches it off.
class DelayedCalls : public Component {
public:
    static DelayedCalls& Host() {
        // Made at first use, and again whenever host is found empty.
        if (!host) host = &SceneObject::Create("[DELAYED CALLS]").AddComponent<DelayedCalls>();
        return *host;
    }
    BOOST_DESCRIBE_CLASS(DelayedCalls, (Component), (), (), ())

private:
    static inline Ref<DelayedCalls> host;
};
ENGINE_COMPONENT(DelayedCalls)

Routine CallAfterSeconds(float delay, std::function<void()> callback) {
    co_await Seconds(delay);
    callback();
}

Routine CallAfterFrames(int frames, std::function<void()> callback) {
    // This is the engine's awaitable and not Tween::NextFrame, as the function stands outside the
    // class. With frames 3 it waits three times.
    for (int i = 0; i < frames; ++i) co_await NextFrame();
    callback();
}

}

void Tween::DelayedCall(float delay, std::function<void()> callback) {
    if (!callback) return;
    if (delay > 0) DelayedCalls::Host().StartRoutine(CallAfterSeconds(delay, std::move(callback)));
    else callback();
}

void Tween::NextFrame(std::function<void()> callback, int framesOffset) {
    if (!callback) return;
    if (framesOffset > 0) DelayedCalls::Host().StartRoutine(CallAfterFrames(framesOffset, std::move(callback)));
    else callback();
}

}
