#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/enemies/IHealth.h"

namespace Tolvane {

// The health bar above a figure. It shows losses at once, with a white part that follows a moment later, and hides while
// something stands between it and the camera. All bars hang on one canvas in the scene, away from their owners.
//
// The owner calls Init, FollowUpdate wherever he moves, OnHealthChanged after every change, and Unload at the end.
class HealthbarBehaviour : public Engine::Component {
public:
    static constexpr int Hero = -1;  // as a level: shows his health instead

    void Init(Engine::SceneObject& newParent, IHealth& newTargetHealth, bool newShowAlways,
              Engine::Vector3 newDefaultOffset, int newLevel, bool isSpecial);
    void OnHealthChanged();
    void RedrawHealth();  // as it is now, without anything that follows
    void FollowUpdate();

    void EnableBar();
    void DisableBar();
    void SetShown(bool shown);  // by the owner, beside everything else
    void Unload();

    Engine::Vector3 HealthbarOffset() const { return healthbarOffset; }

    void OnFrame() override;

private:
    Engine::Ref<Engine::SceneObject> healthBarTransform;
    Engine::Vector3 healthbarOffset{0, 2.4f, 0};
    Engine::Ref<Engine::CanvasGroup> healthBarCanvasGroup;
    Engine::Ref<Engine::Image> healthFillImage, maskFillImage;  // the second one follows
    Engine::Ref<Engine::Label> healthText;
    BOOST_DESCRIBE_CLASS(HealthbarBehaviour, (Engine::Component), (), (),
                         (healthBarTransform, healthbarOffset, healthBarCanvasGroup, healthFillImage, maskFillImage,
                          healthText))
};

}
