#include "engine/ui/Sight.h"

#include <algorithm>
#include <deque>
#include <limits>
#include <optional>
#include <utility>
#include <vector>

#include "engine/core/Time.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Selectable.h"

namespace Engine {

namespace {

constexpr double EyeSeconds = 0.2;
// Whoever taps on at one place may be in a rhythm, and stops later.
constexpr double RhythmSeconds = 1, SecondsToStop = 0.5;
constexpr double PauseSeconds = 0.6;           // between two taps that have been decided one by one
constexpr double PulseSpeed = 2;               // what gets dimmer by more than this in a second doesn't only pulse
constexpr double SecondsBetweenLooks = 0.015;  // eyes can't tell less apart
constexpr float RhythmReach = 80;              // how far apart such taps may be, in units of the page
constexpr float HidingAlpha = 0.9f;            // pages are dimmed by less and stay readable
constexpr float SeenAlpha = 0.5f, DimmedAlpha = 0.3f;
constexpr double NotYet = std::numeric_limits<double>::infinity();

struct Thing {
    Ref<SceneObject> object;
    Rect place;   // on the screen
    int picture;  // of which canvas
    float alpha;  // of the groups above it; what is invisible by its own colour is so on purpose
    bool catchesPresses;
    bool hides;
};

struct View {
    double timeOfLook;
    double time = NotYet;       // when it came on the screen, a frame later
    std::vector<Thing> things;  // from front to back
};

struct Renewal {
    double time = NotYet;
    Ref<SceneObject> object;
    bool untilPause = false;
};

struct Tap {
    double time;
    std::optional<GamepadButton> button;  // nothing for a finger
    Vector2 point;
};

std::deque<View> views;  // from old to new; each holds until the next one
std::vector<Renewal> renewals;
std::deque<Tap> taps;  // those of the last second, and all since a renewal that waits for a pause

Rect PlaceOnScreen(const Rect& rect, const SceneObject& space, const Camera* camera) {
    Vector2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
    for (Vector2 corner : {Vector2{0, 0}, {0, 1}, {1, 0}, {1, 1}}) {
        Vector2 point = rect.At(corner);
        Vector2 pixel = RectTransform::WorldToScreen(space.LocalToWorld({point.x, point.y, 0}), camera);
        low = {std::min(low.x, pixel.x), std::min(low.y, pixel.y)};
        high = {std::max(high.x, pixel.x), std::max(high.y, pixel.y)};
    }
    return Rect::Between(low, high);
}

void Add(View& view, Canvas& canvas, int number) {
    const Camera* camera = canvas.CurrentCamera();
    CanvasPicture& picture = canvas.Picture();
    const std::vector<CanvasPicture::Item>& items = picture.Items();
    std::vector<Rect> regions;
    for (const CanvasPicture::Region& region : picture.Regions())
        regions.push_back(PlaceOnScreen(region.bounds, canvas.Object(), camera));
    for (auto item = items.rbegin(); item != items.rend(); ++item) {
        const Graphic& graphic = *item->graphic;
        bool catches = graphic.CatchesHits() && !item->letsHitsThrough && EventSystem::TakesPresses(*item->canvas);
        bool hides = item->alpha * graphic.Alpha() >= HidingAlpha && (catches || graphic.IsSolid());
        if (!catches && !hides) continue;
        Rect reach = graphic.HitInsets().Inside(graphic.Transform().LocalRect());
        Rect place = PlaceOnScreen(reach, graphic.Object(), camera).CutBy(regions[item->region]);
        if (place.width > 0 && place.height > 0)
            view.things.push_back({&graphic.Object(), place, number, item->alpha, catches, hides});
    }
}

bool BelongsTo(const Thing& thing, const SceneObject& control) {
    return thing.object && EventSystem::FindPressed(thing.object.Get()) == &control;
}

// How clearly a control is seen at a point; nothing when something lies over it, or it isn't there.
std::optional<float> ClarityOf(const SceneObject& control, const View& view, Vector2 point) {
    std::optional<int> cover;
    std::optional<float> clarity;  // of its clearest part
    for (const Thing& thing : view.things) {
        if (!thing.place.Contains(point)) continue;
        if (BelongsTo(thing, control)) {
            // What lets presses through on its own canvas, such as the picture on a card, belongs to what lies below.
            if (cover && *cover != thing.picture) break;
            clarity = std::max(clarity.value_or(0), thing.alpha);
        } else if (thing.hides) {
            if (thing.catchesPresses) break;
            if (!cover) cover = thing.picture;
        }
    }
    return clarity;
}

// The same for a control that a press at this point would have reached; nothing when another one would have taken it.
std::optional<float> ClarityInReach(const SceneObject& control, const View& view, Vector2 point) {
    std::optional<float> clarity;
    for (const Thing& thing : view.things) {
        if (!thing.catchesPresses || !thing.place.Contains(point)) continue;
        if (!BelongsTo(thing, control)) break;
        clarity = std::max(clarity.value_or(0), thing.alpha);
    }
    return clarity;
}

// A resting stick is pressed unseen, and fades when the thumb leaves it.
bool MustBeSeen(const SceneObject& control) { return control.GetComponent<Selectable>(); }

bool WasThereSince(double start, const SceneObject& control, Vector2 point, decltype(&ClarityOf) findClarity) {
    for (const Renewal& renewal : renewals)
        if (renewal.time > start && renewal.object && control.IsBelow(*renewal.object)) return false;
    float enough = MustBeSeen(control) ? SeenAlpha : 0;
    bool isLatest = true;
    for (auto view = views.rbegin(); view != views.rend(); ++view) {
        if (view->time == NotYet) continue;
        std::optional<float> clarity = findClarity(control, *view, point);
        if (!clarity) return false;
        // What fades in gets brighter. What stays dimmed, such as a choice beside the chosen one, has been seen.
        if (std::exchange(isLatest, false)) enough = std::min(enough, std::max(*clarity, DimmedAlpha));
        if (*clarity < enough) return false;
        if (view->time <= start) return true;
    }
    return false;
}

template <class Test>
bool HasTappedOnSince(double time, const Test& isSameHand) {
    double next = Time::PreciseUnscaledNow();
    for (auto tap = taps.rbegin(); tap != taps.rend(); ++tap) {
        if (!isSameHand(*tap)) continue;
        if (next - tap->time > PauseSeconds) return false;
        next = tap->time;
        if (next <= time) return true;
    }
    return false;
}

template <class Test>
bool IsMeantBy(const Test& isSameHand, const SceneObject& control, Vector2 point) {
    constexpr double Tolerance = 1e-6;
    double now = Time::PreciseUnscaledNow();
    if (Sight::IsLeaving(control, point)) return false;
    for (const Renewal& renewal : renewals)
        if (renewal.untilPause && renewal.object && control.IsBelow(*renewal.object) &&
            HasTappedOnSince(renewal.time, isSameHand))
            return false;
    if (!WasThereSince(now - EyeSeconds + Tolerance, control, point, &ClarityOf)) return false;
    auto first =
        std::ranges::find_if(taps, [&](const Tap& tap) { return tap.time > now - RhythmSeconds && isSameHand(tap); });
    return first == taps.end() ||
           WasThereSince(std::max(first->time, now - SecondsToStop), control, point, &ClarityInReach);
}

void Note(Tap tap) {
    bool isAwaited = std::ranges::any_of(renewals, &Renewal::untilPause);
    while (!isAwaited && !taps.empty() && taps.front().time < tap.time - RhythmSeconds) taps.pop_front();
    taps.push_back(tap);
}

bool IsOver(const Renewal& renewal) {
    double now = Time::PreciseUnscaledNow();
    bool isTapping = !taps.empty() && taps.back().time > now - PauseSeconds;
    return renewal.time < now - SecondsToStop && !(renewal.untilPause && isTapping);
}

}

bool Sight::IsMeant(const SceneObject& control, Vector2 point) {
    const Canvas* canvas = Canvas::Of(control);
    float reach = RhythmReach * (canvas ? canvas->ScaleFactor() : 1);
    auto isNear = [=](const Tap& tap) { return !tap.button && Distance(point, tap.point) < reach; };
    return IsMeantBy(isNear, control, point);
}

bool Sight::IsMeant(const SceneObject& control, Vector2 point, GamepadButton button) {
    return IsMeantBy([=](const Tap& tap) { return tap.button == button; }, control, point);
}

bool Sight::IsLeaving(const SceneObject& control, Vector2 point) {
    auto shown = [](const View& view) { return view.time != NotYet; };
    auto last = std::find_if(views.rbegin(), views.rend(), shown);
    if (!MustBeSeen(control) || last == views.rend() || last + 1 == views.rend()) return false;
    std::optional<float> before = ClarityOf(control, last[1], point), now = ClarityOf(control, *last, point);
    return before && now && *before - *now > PulseSpeed * (last->timeOfLook - last[1].timeOfLook);
}

void Sight::NotePress(Vector2 point) { Note({Time::PreciseUnscaledNow(), {}, point}); }
void Sight::NotePress(GamepadButton button) { Note({Time::PreciseUnscaledNow(), button, {}}); }

void Sight::Forget(SceneObject& object) { renewals.push_back({NotYet, &object}); }
void Sight::ForgetUntilPause(SceneObject& object) { renewals.push_back({NotYet, &object, true}); }

void Sight::Look() {
    double now = Time::PreciseUnscaledNow();
    if (!views.empty() && (views.back().time == NotYet || now - views.back().timeOfLook < SecondsBetweenLooks)) return;
    while (views.size() > 1 && views[1].time < now - SecondsToStop) views.pop_front();
    View& view = views.emplace_back(now);
    std::vector<Canvas*> canvases = Interface::ScreenCanvases();
    for (int number = static_cast<int>(canvases.size()) - 1; number >= 0; --number)
        Add(view, *canvases[static_cast<std::size_t>(number)], number);
}

void Sight::NoteShown() {
    double now = Time::PreciseUnscaledNow();
    if (!views.empty() && views.back().time == NotYet) views.back().time = now;
    std::erase_if(renewals, IsOver);
    for (Renewal& renewal : renewals) renewal.time = std::min(renewal.time, now);
}

void Sight::Reset() {
    views.clear();
    renewals.clear();
    taps.clear();
}

}
