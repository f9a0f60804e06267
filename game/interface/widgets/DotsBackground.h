#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

// A plain ground with dots that drift over it. It sits on the picture with the dots:
//
//     <Image sprite="dots"/><DotsBackground backgroundImage="../Ground" dotsColor="#FFFFFF20" movingSpeed="12 12"/>
class DotsBackground : public Engine::Component {
public:
    // Colours both; a page that fades its ground calls it before.
    void ApplyParams();

    Engine::Image* BackgroundImage() const { return backgroundImage.Get(); }
    const Engine::Color& BaseColor() const { return baseColor; }
    const Engine::Color& DotsColor() const { return dotsColor; }

    void OnFrame() override;

private:
    Engine::Ref<Engine::Image> backgroundImage;
    Engine::Color baseColor, dotsColor = Engine::Color::Black;
    Engine::Vector2 movingSpeed;  // units a second
    BOOST_DESCRIBE_CLASS(DotsBackground, (Engine::Component), (), (),
                         (backgroundImage, baseColor, dotsColor, movingSpeed))
};

}
