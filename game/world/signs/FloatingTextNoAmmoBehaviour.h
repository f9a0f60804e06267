#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

// A notice that rises above the hero and fades.
class FloatingTextNoAmmoBehaviour : public FloatingTextBaseBehavior {
public:
    void OnCreated() override;
    void Activate(const std::string& text, float scaleMultiplier, Engine::Color color, bool criticalHit) override;

private:
    Engine::Routine Show();

    Engine::Ref<Engine::Label> floatingText;
    Engine::Vector3 moveOffset{0, 1.2f, 0};
    float duration = 1.75f;

    Engine::Vector3 defaultScale;
    Engine::RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextNoAmmoBehaviour, (FloatingTextBaseBehavior), (), (),
                         (floatingText, moveOffset, duration))
};

}
