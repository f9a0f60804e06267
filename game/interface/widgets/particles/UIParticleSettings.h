#pragma once

#include <boost/describe/enum.hpp>
#include <vector>

#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"
#include "game/services/Duo.h"

namespace Tolvane {

using namespace Engine;

// How the particles of an interface effect look, start and move. Lengths are units of the page, times scaled seconds.
class UIParticleSettings : public SettingsAsset {
public:
    enum class Shape { Point, Circle, Rect };
    BOOST_DESCRIBE_NESTED_ENUM(Shape, Point, Circle, Rect)

    // Many particles at once, again and again.
    struct BurstSettings {
        int count = 0;
        int loopsCount = 1;  // negative: endless
        float interval = 1;
        float delay = 0;
        BOOST_DESCRIBE_CLASS(BurstSettings, (), (count, loopsCount, interval, delay), (), ())
    };

    Ref<SceneObject> uiParticleTemplate;  // has a UIParticle
    Ref<Sprite> sprite;

    bool playOnAwake = true;
    float startDelay = 0;
    int emissionPerSecond = 0;
    std::vector<BurstSettings> bursts;

    Shape shape = Shape::Point;
    float circleRadius = 0;
    Vector2 rectSize;

    DuoFloat lifetime{1, 1};
    DuoFloat startSize{100, 100};
    DuoColor startDuoColor;

    DuoFloat angle;  // turns the emitter's direction, in degrees
    DuoFloat speed;
    bool speed3d = false;  // takes the values below instead of angle and speed
    DuoVector3 speed3dValues;
    float spherizeDirection = 0;  // 0 to 1: how far the way turns outwards from the middle
    float gravityModifier = 0;    // downwards, in units per second squared
    DuoFloat dumping;             // handed to each particle for whoever moves it; gravity and speed ignore it

    // Over the life of a particle, 0 to 1.
    Curve scaleCurve = Curve::Line(0, 1, 1, 1);
    bool rotationOverLifetime = false;
    DuoFloat angularSpeed;
    bool colorOverLifetime = false;
    Gradient colorOverLifetimeGradient;  // on top of the start colour

    BOOST_DESCRIBE_CLASS(UIParticleSettings, (SettingsAsset),
                         (uiParticleTemplate, sprite, playOnAwake, startDelay, emissionPerSecond, bursts, shape,
                          circleRadius, rectSize, lifetime, startSize, startDuoColor, angle, speed, speed3d,
                          speed3dValues, spherizeDirection, gravityModifier, dumping, scaleCurve, rotationOverLifetime,
                          angularSpeed, colorOverLifetime, colorOverLifetimeGradient),
                         (), ())
};

}
