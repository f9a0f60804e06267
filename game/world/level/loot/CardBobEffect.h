#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Lets a picture on a card float up and down, each at a time of its own.
class CardBobEffect : public Component {
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    Vector2 startAnchoredPos;
    float timeOffset = 0;
    BOOST_DESCRIBE_CLASS(CardBobEffect, (Component), (), (), ())
};

}
