#pragma once

#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

// Shows a hint how to move in the very first level, until the player does, and again when he stands still for long.
class LoopTipsNewbieLevelVisibility : public Component {
public:
    void OnCreated() override;
    void OnFrame() override;

private:
    float fadeDuration = 0.35f;
    float reshowAfterIdleSeconds = 10;

    Ref<CanvasGroup> canvasGroup;
    bool isFirstLevel = false, isWanted = false;
    float idleSeconds = 0;
    BOOST_DESCRIBE_CLASS(LoopTipsNewbieLevelVisibility, (Component), (), (), (fadeDuration, reshowAfterIdleSeconds))
};

}
