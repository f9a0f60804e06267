/*
 * Shows a hit number in two independent ways at once. Activate sets text, tilt and size and starts
 * Show, which pops the number up, holds it, lets it rise and switches the object off. Meanwhile
 * OnAfterFrame measures the number in screen pixels, asks WayOut how far it must move to clear its
 * neighbours, and shifts it in the camera's plane. The numbers know of each other through the list
 * behind Shown, which they join when enabled and leave when disabled. Since both ways change the
 * position, each adds to it instead of setting it.
 */
#include "game/world/signs/FloatingTextHitBehaviour.h"

#include <fmt/format.h>

#include <array>

#include "engine/core/IgnoreCase.h"
#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/Utf8.h"
#include "engine/render/Camera.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"
#include "game/interface/bubbles/TutorialLabelBehaviour.h"
#include "game/world/signs/HealthbarBehaviour.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(FloatingTextHitBehaviour)

namespace {

constexpr float Pitch = 60, Tilt = 8;  // flat before the camera, a little to one side

struct Pop {
    float size, seconds;
};
// Sizes are shares of the full size, and each step starts from the size before: 0 to 1.5, to 0.9,
// to 1, in 0.16 seconds altogether.
constexpr std::array<Pop, 3> Pops{{{1.5f, 0.06f}, {0.9f, 0.05f}, {1, 0.05f}}};

std::string Picture(std::string_view name) { return fmt::format("<sprite name=\"{}\">", name); }

// Plain pointers that own nothing: OnDisabled must take each one out again, or WayOut would ask a
// number that is gone.
std::vector<FloatingTextHitBehaviour*>& Shown() {
    static std::vector<FloatingTextHitBehaviour*> shown;
    return shown;
}

// Projects a step of one metre to the camera's right, so the result holds for the depth of this
// place. The other measurements here build on it.
float PixelsPerMetre(const Camera& camera, Vector3 place) {
    return camera.WorldToScreen(place + camera.Object().Right()).x - camera.WorldToScreen(place).x;
}

// Of the picture, in pixels; the size is in metres.
Rect Covered(const Camera& camera, Vector3 middle, Vector2 size) {
    Vector3 seen = camera.WorldToScreen(middle);
    Vector2 half = size * (PixelsPerMetre(camera, middle) / 2), place{seen.x, seen.y};
    return Rect::Between(place - half, place + half);
}

// Below the title and the boss's bar.
Rect PictureForNumbers() {
    constexpr float Margin = 10, Title = 170;  // units of a page
    float unit = Canvas::PageScaleFactor();
    return Insets{Margin * unit, Title * unit, Margin * unit, Margin * unit}.Inside(Screen::SafeArea());
}

// Points and letters have no picture.
std::string InColourOfDigits(char32_t sign) {
    std::string text = "<color=#FFD23D>";
    Utf8::Append(text, sign);
    return text + "</color>";
}

// The digit 0 is number 10; signs come after it. Chinese texts may have wide digits.
int NumberOf(char32_t sign, bool isCritical) {
    constexpr int Minus = 11, Plus = 12;
    // Wide digits are moved onto the plain ones first: '７' becomes '7' and then number 7.
    if (sign >= U'０' && sign <= U'９') sign -= U'０' - U'0';
    if (sign == U'0') return 10;
    if (sign > U'0' && sign <= U'9') return static_cast<int>(sign - U'0');
    if (sign == U'-') return Minus;
    return sign == U'+' && isCritical ? Plus : 0;
}

}

// "-24" gives the pictures number_011, number_02 and number_04. A critical "24" gives Critical,
// CriticalHit_02 and CriticalHit_04. Text that is empty after trimming is returned untouched, and
// "Miss" in any case is one picture, without the critical one before it.
std::string FloatingTextHitBehaviour::FormatAsSpriteText(std::string_view text, bool isCritical) {
    std::string_view signs = Utf8::Trim(text);
    if (signs.empty()) return std::string(text);
    if (EqualsIgnoringCase(signs, "Miss")) return Picture("Miss");
    std::string pictures = isCritical ? Picture("Critical") : "";
    for (std::size_t position = 0; position < signs.size();) {
        char32_t sign = Utf8::Next(signs, position);
        if (int number = NumberOf(sign, isCritical); number > 0)
            pictures += Picture(fmt::format("{}_0{}", isCritical ? "CriticalHit" : "number", number));
        else if (isCritical) pictures += InColourOfDigits(sign);
        else Utf8::Append(pictures, sign);
    }
    return pictures;
}

void FloatingTextHitBehaviour::OnCreated() { defaultScale = Object().LocalScale(); }

void FloatingTextHitBehaviour::OnEnabled() { Shown().push_back(this); }

void FloatingTextHitBehaviour::OnDisabled() { std::erase(Shown(), this); }

void FloatingTextHitBehaviour::Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) {
    constexpr float CriticalSize = 1.3f;
    textRef->SetText(useSpriteNumberFont ? FormatAsSpriteText(text, criticalHit) : text);
    textRef->SetColor(color);
    Object().SetLocalEulerAngles({Pitch, 0, Random::Value() < 0.5f ? -Tilt : Tilt});
    Vector3 fullSize = defaultScale * (scaleMultiplier * (criticalHit ? CriticalSize : 1));
    // The size it is going to have, from the x axis alone. WayOut measures with this, so
    // neighbours don't jerk about while a number is still popping up.
    fullScale = fullSize.x;
    show.Stop();
    show = StartRoutine(Show(fullSize, criticalHit));
}

// ---- where it is ----

void FloatingTextHitBehaviour::OnAfterFrame() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    const float metre = PixelsPerMetre(*camera, Object().Position());
    const Rect picture = PictureForNumbers();
    Vector2 way = WayOut(*camera, picture);
    if (float length = way.Length(); length > 0) {
        constexpr float Speed = 2, Haste = 15;  // in a second: metres, and parts of the way
        // The first term is the share of the way that 2 metres a second would cover. With 100
        // pixels to the metre, 50 pixels to go and a frame of 0.02 seconds: (200 / 50 + 15) * 0.02
        // = 0.38, so 19 pixels. The limit of 1 keeps it from overshooting.
        way = way * std::min((Speed * metre / length + Haste) * Time::UnscaledDelta(), 1.0f);
    }

    // The larger of the two sizes, because the pop goes to 1.5 times the full one and should stay
    // inside the picture too. The edges are applied after the easing, so they hold at once and not
    // bit by bit.
    const Rect own = SeenBy(*camera, std::max(fullScale, Object().LocalScale().x));
    way.x = Clamp(way.x, picture.x - own.x, picture.Right() - own.Right());
    way.y = Clamp(way.y, picture.y - own.y, picture.Top() - own.Top());
    if (way == Vector2::Zero) return;
    const SceneObject& eye = camera->Object();
    // Dividing by the pixels of a metre turns the way back into metres. It follows the camera's
    // own axes, so the distance into the picture stays the same.
    Object().SetPosition(Object().Position() + (eye.Right() * way.x + eye.Up() * way.y) * (1 / metre));
}

Rect FloatingTextHitBehaviour::SeenBy(const Camera& camera, float scale) const {
    constexpr float Outline = 6, PaintedHeight = 0.88f;  // of a line
    Vector2 size{textRef->RenderedWidth() + Outline, textRef->RenderedHeight() * PaintedHeight};
    return Covered(camera, Object().Position(), size * scale);
}

// Up from whatever it overlaps, or aside below the picture's upper edge. Of two numbers the upper one moves on.
Vector2 FloatingTextHitBehaviour::WayOut(const Camera& camera, const Rect& picture) const {
    // Measured at full size, whatever the pop is doing at the moment.
    const Rect own = SeenBy(camera, fullScale);
    const bool hasRoomAbove = picture.Top() - own.Top() > own.height / 2;
    Vector2 way;
    auto goUp = [&](const Rect& other) { way.y = std::max(way.y, other.Top() - own.y); };
    auto aside = [&](const Rect& other) {
        return own.Center().x < other.Center().x ? other.x - own.Right() : other.Right() - own.x;
    };
    for (const FloatingTextHitBehaviour* text : Shown()) {
        // A number that gives way aside ignores those that go upwards; they have to make room for
        // it.
        if (text == this || (givesWayAside && !text->givesWayAside)) continue;
        Rect other = text->SeenBy(camera, text->fullScale);
        if (!own.Overlaps(other)) continue;
        // The ways aside add up, so neighbours on both sides push against each other. The ways up
        // take the largest, which clears the highest obstacle.
        if (givesWayAside || !hasRoomAbove) way.x += aside(other);
        else if (own.Center().y > other.Center().y || text->givesWayAside) goUp(other);
    }
    TutorialLabelBehaviour::ForEachShown([&](const SceneObject& words, Vector2 size) {
        Rect other = Covered(camera, words.Position(), size);
        if (own.Overlaps(other)) goUp(other);
    });
    HealthbarBehaviour::ForEachShown([&](const SceneObject& bar, Vector2 size) {
        Rect other = Covered(camera, bar.Position(), size);
        // A number that gives way aside isn't pushed by a bar whose middle is higher than its own.
        bool isEnemyAboveHero = givesWayAside && own.Center().y < other.Center().y;
        if (!own.Overlaps(other) || isEnemyAboveHero) return;
        if (hasRoomAbove) goUp(other);
        else way.x = aside(other);  // bars don't move
    });
    return way;
}

// ---- its life ----

void FloatingTextHitBehaviour::ReturnToPool() {
    // Show has to stop first, since it sets size and alpha as well. An object that is already
    // switched off needs no farewell.
    show.Stop();
    if (Object().IsActive()) show = StartRoutine(ShrinkOut());
}

Routine FloatingTextHitBehaviour::ShrinkOut() {
    constexpr float Seconds = 0.12f;
    // Starts from the present size and alpha, so it can break in at any moment of Show without a
    // jump.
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
    // With the default delay a usual number lives 0.16 + 0.3 + 0.24 = 0.7 seconds, a critical one
    // 0.42 longer.
    co_await UnscaledSeconds(disableDelay + (isCritical ? MoreForCriticalHits : 0));
    Vector3 way = moveOffset * (isCritical ? 1.25f : 1);
    float risen = 0;
    auto rise = [this, way, &risen](float part) {
        // Adds just what has come since the last call: from part 0.2 to 0.5 that is 0.3 of the
        // way. Setting the position from a fixed start would undo what OnAfterFrame has shifted.
        Object().SetPosition(Object().Position() + way * (part - risen));
        risen = part;
        textRef->SetAlpha(1 - part);
    };
    co_await Motion::PlayUnscaled(RiseSeconds, rise);
    Object().SetActive(false);
}

}
