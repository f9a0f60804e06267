#pragma once

#include "game/services/Duo.h"

namespace Tolvane {

// How a figure walks, authored on its model.
struct MovementSettings {
    float RotationSpeed = 0;       // share of the way to the wanted direction that is turned in a second
    float MoveSpeed = 0;           // metres a second
    float Acceleration = 0;        // change of speed in a second
    DuoFloat AnimationMultiplier;  // speed of the walk animation when creeping and when running
    BOOST_DESCRIBE_CLASS(MovementSettings, (), (RotationSpeed, MoveSpeed, Acceleration, AnimationMultiplier), (), ())
};

}
