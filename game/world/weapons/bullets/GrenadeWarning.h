#pragma once

#include <memory>
#include <vector>

#include "engine/render/Renderer.h"
#include "engine/scene/Component.h"

namespace Tolvane {

class BaseEnemyBehavior;

// What all grenades have in common, and whoever strikes around himself. While one flies, a sign on the floor shows
// where it will go off and how far it will reach. The sign fills up, the grenade flashes, and then comes the blast
// itself. Sits beside the component that makes it fly.
//
// The child "Reach" is the sign, drawn for a radius of one metre, with a "Fill" that grows from its middle.
class GrenadeWarning : public Engine::Component {
public:
    static constexpr float FloorHeight = 0.2f;  // of grenades that lie

    void Begin(float explosionRadius, Engine::Vector3 landing);
    void MoveTo(Engine::Vector3 newPlace) { place = newPlace; }  // when it rolls on
    void ShowProgress(float progress);                           // 1: now
    void StartFlashing();
    // All of it, for somebody who will strike around himself after so many seconds.
    void CountDown(float radius, float seconds);
    void Cancel();

    struct Shake {
        float duration, gain, roll, aftershockDecay;
    };
    static void ShowExplosion(Engine::Vector3 place, const Shake& shake);
    static std::vector<Engine::Ref<BaseEnemyBehavior>> EnemiesWithin(Engine::Vector3 place, float radius);

    void OnAfterFrame() override;
    void OnDisabled() override;

private:
    using Materials = std::vector<Engine::Ref<Engine::Material>>;
    Engine::Routine Flash();
    Engine::Routine FillUp(float seconds);
    void StopFlashing();

    Engine::Color startColor = Engine::Color::Hex("#FFC21F59"), endColor = Engine::Color::Hex("#FF335599");
    float flashInterval = 0.12f;
    Engine::Color flashColor = Engine::Color::White;

    Engine::Ref<Engine::SceneObject> reach;
    Engine::Vector3 place;
    Engine::RoutineHandle flash, fillUp;
    std::unique_ptr<Engine::Material> flashMaterial;
    std::vector<std::pair<Engine::Ref<Engine::Renderer>, Materials>> flashing;  // with their own materials
    BOOST_DESCRIBE_CLASS(GrenadeWarning, (Engine::Component), (), (), (startColor, endColor, flashInterval, flashColor))
};

}
