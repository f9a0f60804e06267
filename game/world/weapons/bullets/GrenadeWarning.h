#pragma once

#include <memory>
#include <vector>

#include "engine/render/Renderer.h"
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
    // All of it, for somebody who will strike around himself after so many seconds.
    void CountDown(float radius, float seconds);
    void Cancel();

    struct Shake {
        float duration, gain, roll, aftershockDecay;
        int aftershocks = 2;
    };
    static void ShowExplosion(Vector3 place, const Shake& shake);
    static std::vector<Ref<BaseEnemyBehavior>> EnemiesWithin(Vector3 place, float radius);

    void OnAfterFrame() override;
    void OnDisabled() override;

private:
    using Materials = std::vector<Ref<Material>>;
    Routine Flash();
    Routine FillUp(float seconds);
    void StopFlashing();

    Color startColor = Color::Hex("#FFC21F59"), endColor = Color::Hex("#FF335599");
    float flashInterval = 0.12f;
    Color flashColor = Color::White;

    Ref<SceneObject> reach;
    Vector3 place;
    RoutineHandle flash, fillUp;
    std::unique_ptr<Material> flashMaterial;
    std::vector<std::pair<Ref<Renderer>, Materials>> flashing;  // with their own materials
    BOOST_DESCRIBE_CLASS(GrenadeWarning, (Component), (), (), (startColor, endColor, flashInterval, flashColor))
};

}
