#pragma once

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// A plain ground with dots that drift over it. It sits on the picture with the dots:
//
//     <Image sprite="dots"/><DotsBackground backgroundImage="../Ground" dotsColor="#FFFFFF20" movingSpeed="12 12"/>
class DotsBackground : public Component {
public:
    // Colours both; a page that fades its ground calls it before.
    void ApplyParams();

    Image* BackgroundImage() const { return backgroundImage.Get(); }
    const Color& BaseColor() const { return baseColor; }
    const Color& DotsColor() const { return dotsColor; }

    void OnFrame() override;

private:
    Ref<Image> backgroundImage;
    Color baseColor, dotsColor = Color::Black;
    Vector2 movingSpeed;  // units a second
    BOOST_DESCRIBE_CLASS(DotsBackground, (Component), (), (), (backgroundImage, baseColor, dotsColor, movingSpeed))
};

}
