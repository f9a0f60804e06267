/*
 * Runs one interface particle from its random start to its end. Init draws its own values from the
 * settings and must come before Tick, which moves, scales and tints the image until the lifetime
 * is over. Gravity and the curves are read from the settings again on each Tick.
 */
#include "game/interface/widgets/particles/UIParticle.h"

#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(UIParticle)
ENGINE_SETTINGS(UIParticleSettings)

void UIParticle::Init(UIParticleSettings& newSettings, float headStart, Vector2 position, Vector2 direction) {
    settings = &newSettings;
    image = &Object().GetOrAddComponent<Image>();
    image->SetSprite(settings->sprite.Get());
    // Dated back so that the age includes the head start: at time 10 with 0.03 s of it, the
    // particle was born at 9.97.
    spawnTime = Time::Now() - headStart;
    lifetime = settings->lifetime.Random();
    velocity = StartVelocity(position, direction);
    dumping = settings->dumping.Random();
    startColor = settings->startDuoColor.RandomBetween();
    image->SetColor(settings->colorOverLifetime ? startColor * settings->colorOverLifetimeGradient.At(0) : startColor);
    angularVelocity = settings->rotationOverLifetime ? settings->angularSpeed.Random() : 0;
    startSize = settings->startSize.Random();
    // Covers the way of the head start in a straight line; gravity acts from the first Tick on.
    image->Transform().SetAnchoredPosition(position + velocity * headStart);
    image->Transform().SetSize(Vector2::One * startSize);
}

Vector2 UIParticle::StartVelocity(Vector2 position, Vector2 direction) const {
    Vector3 drawn;
    if (settings->speed3d) {
        drawn = settings->speed3dValues.Random();
    } else {
        Quaternion turn = Quaternion::Euler({0, 0, settings->angle.Random()});
        drawn = turn * Vector3{direction.x, direction.y, 0} * settings->speed.Random();
    }
    Vector2 start{drawn.x, drawn.y};
    Vector2 outwards = position.Normalized();
    // A particle that starts exactly in the middle has no outward direction and keeps its own.
    if (outwards == Vector2::Zero) return start;
    // Bends the direction but keeps the speed: a start of (0, 100), outwards (1, 0) and a half
    // share give about (70.7, 70.7).
    return Lerp(start.Normalized(), outwards, settings->spherizeDirection).Normalized() * start.Length();
}

bool UIParticle::Tick() {
    float age = Time::Now() - spawnTime;
    // This also keeps a lifetime of zero from reaching the divisions below.
    if (lifetime <= age) return false;
    RectTransform& rect = image->Transform();
    velocity.y -= settings->gravityModifier * Time::Delta();
    rect.SetAnchoredPosition(rect.AnchoredPosition() + velocity * Time::Delta());
    if (angularVelocity != 0)
        Object().SetLocalEulerAngles(Object().LocalEulerAngles() + Vector3{0, 0, angularVelocity * Time::Delta()});
    rect.SetSize(Vector2::One * (startSize * settings->scaleCurve.At(age / lifetime)));
    if (settings->colorOverLifetime)
        image->SetColor(startColor * settings->colorOverLifetimeGradient.At(age / lifetime));
    return true;
}

}
