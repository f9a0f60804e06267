#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Says how much all the hand constraints below it count, 0 to 1.
class HandRig : public Component {
public:
    float Weight() const { return weight; }
    void SetWeight(float newWeight) { weight = newWeight; }

private:
    float weight = 1;
    BOOST_DESCRIBE_CLASS(HandRig, (Component), (), (), (weight))
};

}
