#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// The rim of the screen flares up when the hero is hit: faintly while he is well, fully when he is in danger. Off in
// between.
class HitFlash : public Component {
public:
    // From dark again at every hit. Health is what he has left, as a part of the whole.
    void Play(float health);
    void Stop() { Object().SetActive(false); }

private:
    Routine Flare(float strength);

    float fadeInDuration = 0.15f, holdDuration = 0.15f, fadeOutDuration = 0.3f;
    RoutineHandle flaring;
    BOOST_DESCRIBE_CLASS(HitFlash, (Component), (), (), (fadeInDuration, holdDuration, fadeOutDuration))
};

}
