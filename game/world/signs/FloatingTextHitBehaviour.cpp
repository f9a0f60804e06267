#include "game/world/signs/FloatingTextHitBehaviour.h"

#include <array>

#include "engine/core/IgnoreCase.h"
#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FloatingTextHitBehaviour)

namespace {

constexpr float Pitch = 60, Tilt = 8;  // flat before the camera, a little to one side

std::string Picture(std::string_view name) { return fmt::format("<sprite name=\"{}\">", name); }

// The digit 0 is number 10; signs come after it.
std::string PictureOf(char sign, bool isCritical) {
    constexpr int Minus = 11, Plus = 12;
    int number = sign == '0'                 ? 10
                 : sign > '0' && sign <= '9' ? sign - '0'
                 : sign == '-'               ? Minus
                 : sign == '+' && isCritical ? Plus
                                             : 0;
    if (number == 0) return std::string(1, sign);
    return Picture(fmt::format("{}_0{}", isCritical ? "CriticalHit" : "number", number));
}

}

std::string FloatingTextHitBehaviour::FormatAsSpriteText(std::string_view text, bool isCritical) {
    if (EqualsIgnoringCase(text, "Miss")) return Picture("Miss");
    std::string pictures = isCritical ? Picture("Critical") : "";
    for (char sign : text) pictures += PictureOf(sign, isCritical);
    return pictures;
}

void FloatingTextHitBehaviour::OnCreated() { defaultScale = Object().LocalScale(); }

void FloatingTextHitBehaviour::Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) {
    constexpr float CriticalSize = 1.3f;
    textRef->SetText(useSpriteNumberFont ? FormatAsSpriteText(text, criticalHit) : text);
    textRef->SetColor(color);
    Object().SetLocalEulerAngles({Pitch, 0, Random::Value() < 0.5f ? -Tilt : Tilt});
    show.Stop();
    show = StartRoutine(Show(defaultScale * (scaleMultiplier * (criticalHit ? CriticalSize : 1)), criticalHit));
}

// On the real clock, so that the last hit of a fight can be read while time stands still.
Routine FloatingTextHitBehaviour::Show(Vector3 fullSize, bool isCritical) {
    struct Pop {
        float size, seconds;
    };
    static constexpr std::array<Pop, 3> pops{{{1.5f, 0.06f}, {0.9f, 0.05f}, {1, 0.05f}}};
    float size = 0;
    for (const Pop& pop : pops) {
        auto grow = [this, fullSize, size, goal = pop.size](float part) {
            Object().SetLocalScale(fullSize * Lerp(size, goal, part));
        };
        co_await Motion::PlayUnscaled(pop.seconds, grow);
        size = pop.size;
    }

    constexpr float RiseSeconds = 0.24f, MoreForCriticalHits = 0.42f;
    co_await UnscaledSeconds(disableDelay + (isCritical ? MoreForCriticalHits : 0));
    Vector3 start = Object().Position(), way = moveOffset * (isCritical ? 1.25f : 1);
    auto rise = [this, start, way](float part) {
        Object().SetPosition(start + way * part);
        textRef->SetAlpha(1 - part);
    };
    co_await Motion::PlayUnscaled(RiseSeconds, rise);
    Object().SetActive(false);
}

}
