#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/world/signs/FloatingTextController.h"

namespace Tolvane {

using namespace Engine;

// A word with an icon that pops up, rises and fades. It can go along with somebody.
class FloatingTextUpgradesBehaviour : public FloatingTextBaseBehavior {
public:
    void Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) override;
    // Both once it is activated.
    void SetIconAndColor(Sprite* icon, Color color);
    void FixToTarget(SceneObject* target, Vector3 offsetFromTarget);

    void OnAfterFrame() override;

private:
    Routine Show(float fullSize);

    Ref<SceneObject> containerTransform;
    Ref<CanvasGroup> containerCanvasGroup;
    Ref<Image> iconImage;
    Ref<Label> floatingText;
    Vector3 offset{0, 100, 0};  // in the container's parent
    float time = 1, scaleTime = 0.3f, fadeTime = 1;

    Ref<SceneObject> targetTransform;
    Vector3 targetOffset;
    RoutineHandle show;
    BOOST_DESCRIBE_CLASS(FloatingTextUpgradesBehaviour, (FloatingTextBaseBehavior), (), (),
                         (containerTransform, containerCanvasGroup, iconImage, floatingText, offset, time, scaleTime,
                          fadeTime))
};

}
