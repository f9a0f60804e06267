/*
 * Each activation sets the words and restarts one routine, which scales and moves the object and
 * then switches it off; colour and the critical flag are ignored.
 */
#include "game/world/signs/FloatingTextFollowBehaviour.h"

#include "engine/core/Motion.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FloatingTextFollowBehaviour)

void FloatingTextFollowBehaviour::OnCreated() { defaultScale = Object().LocalScale(); }

void FloatingTextFollowBehaviour::Activate(const std::string& text, float scaleMultiplier, Color, bool) {
    floatingText->SetText(text);
    show.Stop();
    show = StartRoutine(Show(defaultScale * scaleMultiplier));
}

Routine FloatingTextFollowBehaviour::Show(Vector3 fullSize) {
    Vector3 start = Object().Position();
    co_await Motion::Play(time, [&](float part) {
        // Growing has its own clock: with 0.8 and 0.2 seconds, full size is reached at part 0.25.
        // A scaleTime of 0 means full size at once.
        float grown = scaleTime > 0 ? Clamp01(part * time / scaleTime) : 1;
        Object().SetLocalScale(fullSize * Motion::EaseOutBack(grown));
        Object().SetPosition(start + offset * Motion::EaseOut(part));
    });
    Object().SetActive(false);
}

}
