#pragma once

#include <functional>

#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/world/IHealth.h"

namespace Tolvane {

using namespace Engine;

// The health bar above a figure. It shows losses at once, with a pale part that follows a moment later, and hides while
// a wall stands between it and the camera. All bars of the scene hang on one canvas, so that they are drawn together.
class HealthbarBehaviour : public Component {
public:
    static constexpr int CallOrder = 120;  // after the camera

    static constexpr int Hero = -1;  // as a level: his health is written on the bar instead

    void Init(IHealth& newTargetHealth, Vector3 newOffset, int newLevel, bool isSpecial);
    void OnHealthChanged();
    void RedrawHealth();  // as it is now, without anything that follows

    void EnableBar();
    void DisableBar();

    // All bars that can be seen, with their size in metres.
    static void ForEachShown(const std::function<void(const SceneObject& bar, Vector2 size)>& operation);

    Vector3 HealthbarOffset() const { return healthbarOffset; }

    void OnAfterFrame() override;
    void OnDestroyed() override;

private:
    float Fraction() const;
    void ShowHealth();
    void WriteText();
    Routine FollowLoss();
    bool IsOccluded(const SceneObject& camera, Vector3 place);

    Ref<SceneObject> healthBarTransform;
    Vector3 healthbarOffset;
    Ref<Image> healthFillImage, maskFillImage;  // the second one follows
    Ref<Label> healthText;
    Ref<Image> shieldImage;
    Ref<Sprite> specialEnemyHealthFillSprite, specialEnemyShieldSprite;
    Ref<Sprite> healthFillSprite, lowHealthFillSprite;  // for a bar that warns

    Ref<IHealth> targetHealth;
    Vector3 offset;
    int level = Hero;
    bool isDisabled = false;
    RoutineHandle following;
    float nextOcclusionCheckTime = 0;
    bool isOccluded = false;
    BOOST_DESCRIBE_CLASS(HealthbarBehaviour, (Component), (), (),
                         (healthBarTransform, healthbarOffset, healthFillImage, maskFillImage, healthText, shieldImage,
                          specialEnemyHealthFillSprite, specialEnemyShieldSprite, healthFillSprite,
                          lowHealthFillSprite))
};

}
