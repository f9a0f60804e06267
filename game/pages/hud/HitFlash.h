#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

// The rim of the screen flares up when the hero is hit: faintly while he is well, fully when he is in danger. Off in
// between.
class HitFlash : public Engine::Component {
public:
    // From dark again at every hit. Health is what he has left, as a part of the whole.
    void Play(float health);
    void Stop() { Object().SetActive(false); }

private:
    Engine::Routine Flare(float strength);

    float fadeInDuration = 0.15f, holdDuration = 0.15f, fadeOutDuration = 0.3f;
    Engine::RoutineHandle flaring;
    BOOST_DESCRIBE_CLASS(HitFlash, (Engine::Component), (), (), (fadeInDuration, holdDuration, fadeOutDuration))
};

}
