#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

// A word with an icon that pops up, rises and fades. It can go along with somebody.
class FloatingTextUpgradesBehaviour : public FloatingTextBaseBehavior {
public:
    void Activate(const std::string& text, float scaleMultiplier, Engine::Color color, bool criticalHit) override;
    // Both once it is activated.
    void SetIconAndColor(Engine::Sprite* icon, Engine::Color color);
    void FixToTarget(Engine::SceneObject* target, Engine::Vector3 offsetFromTarget);

    void OnAfterFrame() override;

private:
    Engine::Routine Show(float fullSize);

    Engine::Ref<Engine::SceneObject> containerTransform;
    Engine::Ref<Engine::CanvasGroup> containerCanvasGroup;
    Engine::Ref<Engine::Image> iconImage;
    Engine::Ref<Engine::Label> floatingText;
    Engine::Vector3 offset{0, 100, 0};  // in the container's parent
    float time = 1, scaleTime = 0.3f, fadeTime = 1;

    Engine::Ref<Engine::SceneObject> targetTransform;
    Engine::Vector3 targetOffset;
    Engine::RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextUpgradesBehaviour, (FloatingTextBaseBehavior), (), (),
                         (containerTransform, containerCanvasGroup, iconImage, floatingText, offset, time, scaleTime,
                          fadeTime))
};

}
