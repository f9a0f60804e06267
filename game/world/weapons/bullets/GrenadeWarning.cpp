/*
 * Shows where and when something will burst, and provides the blast itself. Begin lays the sign on
 * the floor; from there either a grenade reports its own progress, or CountDown fills the sign up
 * over a given time. Flashing and filling are routines held in handles, so that they can be
 * stopped at any moment, and Cancel clears both when the object is disabled. The blast functions
 * keep no state: they show the explosion and tell who stands within reach.
 */
#include "game/world/weapons/bullets/GrenadeWarning.h"

#include "engine/core/Motion.h"
#include "engine/render/MeshRenderer.h"
#include "engine/scene/ComponentType.h"
#include "game/services/AudioController.h"
#include "game/services/ParticlesController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(GrenadeWarning)

// ---- the sign on the floor ----

void GrenadeWarning::Begin(float explosionRadius, Vector3 end) {
    // A reused object may still glow from its last use.
    StopFlashing();
    place = end;
    reach = Object().FindChild("Reach");
    // Without a child named Reach there is no sign, and the other methods check for that as well.
    if (!reach) return;
    reach->SetActive(true);
    reach->SetLocalScale(explosionRadius);
    ShowProgress(0);
}

// Fast at first, so that it is seen in time.
void GrenadeWarning::ShowProgress(float progress) {
    SceneObject* fill = reach ? reach->FindChild("Fill") : nullptr;
    if (!fill) return;
    float left = 1 - Clamp01(progress);
    // Half the time already fills 1 - 0.5² = 0.75 of the size. The colour below follows the plain
    // progress.
    fill->SetLocalScale(1 - left * left);
    auto* renderer = fill->GetComponent<Renderer>();
    MaterialProperties properties = renderer->Properties();
    properties.SetColor("_BaseColor", Lerp(startColor, endColor, progress));
    renderer->SetProperties(properties);
}

// It lies still and flat, however the grenade tumbles.
void GrenadeWarning::OnAfterFrame() {
    // Set anew after each frame and in world space, since as a child it would otherwise turn and
    // move along.
    if (reach) reach->SetPositionAndRotation(place.WithY(0.05f), Quaternion::Identity);
}

// ---- flashing ----

void GrenadeWarning::StartFlashing() {
    // Callers ask for this frame after frame; the handle makes sure that only one routine runs.
    if (!flash) flash = StartRoutine(Flash());
}

Routine GrenadeWarning::Flash() {
    for (bool isBright = true;; isBright = !isBright) {
        Light(isBright ? flashColor : Color::Black);
        co_await Seconds(flashInterval);
    }
}

// Laid over its own colours, so that its shape stays.
void GrenadeWarning::Light(const Color& color) {
    // Hidden parts are included, or they could come back still lit.
    for (MeshRenderer* renderer : GetComponentsInChildren<MeshRenderer>(Include::Inactive)) {
        MaterialProperties properties = renderer->Properties();
        properties.SetColor("_EmissionColor", color);
        renderer->SetProperties(std::move(properties));
    }
}

void GrenadeWarning::StopFlashing() {
    flash.Stop();
    // The routine may be stopped in its bright half, so the glow has to be put out by hand.
    Light(Color::Black);
}

void GrenadeWarning::OnDisabled() { Cancel(); }

// ---- around somebody ----

void GrenadeWarning::CountDown(float radius, float seconds) {
    // The place is taken once: the sign stays there even if its owner walks on.
    Begin(radius, Object().Position());
    fillUp.Stop();
    fillUp = StartRoutine(FillUp(seconds));
}

Routine GrenadeWarning::FillUp(float seconds) {
    co_await Motion::Play(seconds, [this](float part) {
        ShowProgress(part);
        if (part > 0.5f) StartFlashing();
    });
}

void GrenadeWarning::Cancel() {
    // The filling stops first, because it could start the flashing again.
    fillUp.Stop();
    StopFlashing();
    if (reach) reach->SetActive(false);
}

// ---- the blast ----

// What bursts at the other end of the room is seen, not felt.
void GrenadeWarning::ShowExplosion(Vector3 place, const Shake& shake) {
    constexpr float FullForce = 2, NotFelt = 9;  // metres
    ParticlesController::PlayParticle("Bomber Explosion").SetPosition(place);
    ParticlesController::PlayParticle("Bomber Explosion Decal")
        .SetPosition(place)
        .SetScale(Vector3::One * 3)
        .SetRotation(Quaternion::Euler(-90, 0, 0));
    AudioController::PlaySound(AudioController::AudioClips().explode);
    VirtualCamera* camera = CameraController::GetCamera(CameraType::Gameplay);
    if (!camera || !camera->Target()) return;
    // Full force up to 2 metres, half at 5.5, none from 9 on.
    float force = 1 - Clamp01((Distance(camera->Target()->Position(), place) - FullForce) / (NotFelt - FullForce));
    if (force > 0)
        camera->ShakeExplosion(shake.duration, shake.gain * force, shake.roll * force, shake.aftershocks,
                               shake.aftershockDecay);
}

// Who has only his feet on the line stands outside for whoever looks from above.
bool GrenadeWarning::ReachesHero(Vector3 place, float radius) {
    const CharacterBehaviour* hero = CharacterBehaviour::GetBehaviour();
    // Height is ignored, and the circle is smaller by Feet than the one drawn.
    return hero && (hero->Position() - place).WithY(0).Length() <= radius - Feet;
}

std::vector<Ref<BaseEnemyBehavior>> GrenadeWarning::EnemiesWithin(Vector3 place, float radius) {
    std::vector<Ref<BaseEnemyBehavior>> enemies;
    for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies())
        if (Distance(enemy->Object().Position(), place) <= radius) enemies.emplace_back(enemy);
    return enemies;
}

}
