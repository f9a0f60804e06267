#pragma once

#include <functional>

#include "engine/ui/Image.h"

namespace Tolvane {

// A star of experience on its way to the bar, with a short tail behind it:
//
//     Clone(*template, &page).Fly({from, burst, to, delay}, [] { ... });
class FlyingStar : public Engine::Component {
public:
    struct Way {
        Engine::Vector2 start, burst, end;  // in the parent's space
        float delay = 0;                    // between the burst and the flight
    };
    // It destroys itself on arrival.
    void Fly(Way way, std::function<void()> onArrived);
    void OnFrame() override;

private:
    Engine::Routine Run(Way way, std::function<void()> onArrived);
    void Place(Engine::Vector2 position, float scale);

    Engine::Ref<Engine::RectTransform> star;
    std::vector<Engine::Ref<Engine::RectTransform>> trail;  // from the star on
    BOOST_DESCRIBE_CLASS(FlyingStar, (Engine::Component), (), (), (star, trail))
};

}
