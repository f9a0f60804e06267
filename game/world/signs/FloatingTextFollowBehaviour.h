#pragma once

#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

// A word that grows where it appears and drifts away.
class FloatingTextFollowBehaviour : public FloatingTextBaseBehavior {
public:
    void OnCreated() override;
    void Activate(const std::string& text, float scaleMultiplier, Engine::Color color, bool criticalHit) override;

private:
    Engine::Routine Show(Engine::Vector3 fullSize);

    Engine::Ref<Engine::Label> floatingText;
    Engine::Vector3 offset{0, 1, 0};
    float time = 0.8f, scaleTime = 0.2f;

    Engine::Vector3 defaultScale;
    Engine::RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextFollowBehaviour, (FloatingTextBaseBehavior), (), (),
                         (floatingText, offset, time, scaleTime))
};

}
