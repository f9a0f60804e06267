#pragma once

#include "engine/core/Color.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Lets a button hop now and then, so that it is noticed.
class UIIdleBounceScale : public Component {
public:
    void Play();
    void Stop();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    Routine Bounce();
    float Delta() const;

    Ref<RectTransform> targetRectTransform;  // the own rect when empty
    bool playOnEnable = true;
    bool useUnscaledTime = true;
    float startDelay = 1;
    float intervalMin = 2.5f, intervalMax = 4;
    float bounceDuration = 0.55f;
    float bounceStrength = 0.12f;
    // Up, a little too far back, and to rest.
    Curve bounceCurve{{{0, 0, 0, 0}, {0.18f, 1, 0, 0}, {0.42f, -0.24f, 0, 0}, {0.68f, 0.08f, 0, 0}, {1, 0, 0, 0}}};
    Vector3 baseScale;
    RoutineHandle bouncing;
    BOOST_DESCRIBE_CLASS(UIIdleBounceScale, (Component), (), (),
                         (targetRectTransform, playOnEnable, useUnscaledTime, startDelay, intervalMin, intervalMax,
                          bounceDuration, bounceStrength, bounceCurve))
};

}
