#pragma once

#include <vector>

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// What all grenades have in common, and whoever strikes around himself. While one flies, a sign on the floor shows
// where it will go off and how far it will reach. The sign fills up, the grenade flashes, and then comes the blast
// itself. Sits beside the component that makes it fly.
//
// The child "Reach" is the sign, drawn for a radius of one metre, with a "Fill" that grows from its middle.
class GrenadeWarning : public Component {
public:
    static constexpr float FloorHeight = 0.2f;  // of grenades that lie

    void Begin(float explosionRadius, Vector3 end);
    void ShowProgress(float progress);  // 1: now
    void StartFlashing();
    // All of it, for somebody who will strike around himself after so many seconds. It stays until he cancels it.
    void CountDown(float radius, float seconds);
    void Cancel();

    struct Shake {
        float duration, gain, roll, aftershockDecay;
        int aftershocks = 2;
    };
    static void ShowExplosion(Vector3 place, const Shake& shake);
    static constexpr float Feet = 0.3f;  // may stand on the rim of the sign
    static bool ReachesHero(Vector3 place, float radius);
    static std::vector<Ref<BaseEnemyBehavior>> EnemiesWithin(Vector3 place, float radius);

    void OnAfterFrame() override;
    void OnDisabled() override;

private:
    Routine Flash();
    Routine FillUp(float seconds);
    void StopFlashing();
    void Light(const Color& color);

    Color startColor = Color::Hex("#FFC21F59"), endColor = Color::Hex("#FF335599");
    float flashInterval = 0.12f;
    Color flashColor = Color::Hex("#A32408");

    Ref<SceneObject> reach;
    Vector3 place;
    RoutineHandle flash, fillUp;
    BOOST_DESCRIBE_CLASS(GrenadeWarning, (Component), (), (), (startColor, endColor, flashInterval, flashColor))
};

}
