#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

// A picture over the whole screen that flares up when the hero is hit. Off in between.
class HitFlash : public Engine::Component {
public:
    // From dark again at every hit.
    void Play();
    void Stop() { Object().SetActive(false); }

private:
    Engine::Routine Flare();

    float fadeInDuration = 0.15f, holdDuration = 0.15f, fadeOutDuration = 0.3f;
    Engine::RoutineHandle flaring;
    BOOST_DESCRIBE_CLASS(HitFlash, (Engine::Component), (), (), (fadeInDuration, holdDuration, fadeOutDuration))
};

}
