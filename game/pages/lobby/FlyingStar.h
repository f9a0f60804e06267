#pragma once

#include <functional>

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// A star of experience on its way to the bar, with a short tail behind it:
//
//     Clone(*template, &page).Fly({from, burst, to, delay}, [] { ... });
class FlyingStar : public Component {
public:
    struct Way {
        Vector2 start, burst, end;  // in the parent's space
        float delay = 0;            // between the burst and the flight
    };
    // It destroys itself on arrival.
    void Fly(Way way, std::function<void()> onArrived);
    void OnFrame() override;

private:
    Routine Run(Way way, std::function<void()> onArrived);
    void Place(Vector2 position, float scale);

    Ref<RectTransform> star;
    std::vector<Ref<RectTransform>> trail;  // from the star on
    BOOST_DESCRIBE_CLASS(FlyingStar, (Component), (), (), (star, trail))
};

}
