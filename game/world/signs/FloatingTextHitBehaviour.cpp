#include "game/world/signs/FloatingTextHitBehaviour.h"

#include <fmt/format.h>

#include <array>

#include "engine/core/IgnoreCase.h"
#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/core/Utf8.h"
#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FloatingTextHitBehaviour)

namespace {

constexpr float Pitch = 60, Tilt = 8;  // flat before the camera, a little to one side

struct Pop {
    float size, seconds;
};
constexpr std::array<Pop, 3> Pops{{{1.5f, 0.06f}, {0.9f, 0.05f}, {1, 0.05f}}};

std::string Picture(std::string_view name) { return fmt::format("<sprite name=\"{}\">", name); }

// The digit 0 is number 10; signs come after it. Chinese texts may have wide digits.
int NumberOf(char32_t sign, bool isCritical) {
    constexpr int Minus = 11, Plus = 12;
    if (sign >= U'０' && sign <= U'９') sign -= U'０' - U'0';
    if (sign == U'0') return 10;
    if (sign > U'0' && sign <= U'9') return static_cast<int>(sign - U'0');
    if (sign == U'-') return Minus;
    return sign == U'+' && isCritical ? Plus : 0;
}

}

std::string FloatingTextHitBehaviour::FormatAsSpriteText(std::string_view text, bool isCritical) {
    std::string_view signs = Utf8::Trim(text);
    if (signs.empty()) return std::string(text);
    if (EqualsIgnoringCase(signs, "Miss")) return Picture("Miss");
    std::string pictures = isCritical ? Picture("Critical") : "";
    for (std::size_t position = 0; position < signs.size();) {
        char32_t sign = Utf8::Next(signs, position);
        if (int number = NumberOf(sign, isCritical); number > 0)
            pictures += Picture(fmt::format("{}_0{}", isCritical ? "CriticalHit" : "number", number));
        else Utf8::Append(pictures, sign);
    }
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

void FloatingTextHitBehaviour::ReturnToPool() {
    show.Stop();
    if (Object().IsActive()) show = StartRoutine(ShrinkOut());
}

Routine FloatingTextHitBehaviour::ShrinkOut() {
    constexpr float Seconds = 0.12f;
    Vector3 size = Object().LocalScale();
    float alpha = textRef->Alpha();
    co_await Motion::Play(Seconds, [this, size, alpha](float part) {
        Object().SetLocalScale(size * (1 - part * part));
        textRef->SetAlpha(alpha * (1 - part * part));
    });
    Object().SetActive(false);
}

// On the real clock, so that the last hit of a fight can be read while time stands still.
Routine FloatingTextHitBehaviour::Show(Vector3 fullSize, bool isCritical) {
    float size = 0;
    for (const Pop& pop : Pops) {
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
