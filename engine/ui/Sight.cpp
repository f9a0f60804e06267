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

constexpr double EyeSeconds = 0.25;
// Whoever taps on at one place may be in a rhythm, and stops later.
constexpr double RhythmSeconds = 1, SecondsToStop = 0.5;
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
};

struct Tap {
    double time = -NotYet;
    Vector2 point;
};

std::deque<View> views;  // from old to new; each holds until the next one
std::vector<Renewal> renewals;
Tap lastTap;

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

// How clearly a control is seen at a point; nothing when something lies over it, or it isn't there.
std::optional<float> ClarityOf(const SceneObject& control, const View& view, Vector2 point, bool isInReach) {
    std::optional<int> cover;
    std::optional<float> clarity;  // of its clearest part
    for (const Thing& thing : view.things) {
        if (!thing.place.Contains(point)) continue;
        if (isInReach && !thing.catchesPresses) continue;
        if (thing.object && EventSystem::FindPressed(thing.object.Get()) == &control) {
            // What lets presses through on its own canvas, such as the picture on a card, belongs to what lies below.
            if (cover && *cover != thing.picture) break;
            clarity = std::max(clarity.value_or(0), thing.alpha);
        } else if (thing.catchesPresses && (thing.hides || isInReach)) {
            break;
        } else if (thing.hides && !cover) {
            cover = thing.picture;
        }
    }
    return clarity;
}

bool WasThereSince(double start, const SceneObject& control, Vector2 point, bool isInReach) {
    for (const Renewal& renewal : renewals)
        if (renewal.time > start && renewal.object && control.IsBelow(*renewal.object)) return false;
    float enough = control.GetComponent<Selectable>() ? SeenAlpha : 0;  // a resting stick is pressed unseen
    bool isLatest = true;
    for (auto view = views.rbegin(); view != views.rend(); ++view) {
        if (view->time == NotYet) continue;
        std::optional<float> clarity = ClarityOf(control, *view, point, isInReach);
        if (!clarity) return false;
        // What fades in gets brighter. What stays dimmed, such as a choice beside the chosen one, has been seen.
        if (std::exchange(isLatest, false)) enough = std::min(enough, std::max(*clarity, DimmedAlpha));
        if (*clarity < enough) return false;
        if (view->time <= start) return true;
    }
    return false;
}

}

bool Sight::HasSeen(const SceneObject& control, Vector2 point) {
    constexpr double Tolerance = 1e-6;
    return WasThereSince(Time::PreciseUnscaledNow() - EyeSeconds + Tolerance, control, point, false);
}

bool Sight::IsMeant(const SceneObject& control, Vector2 point) {
    if (!HasSeen(control, point)) return false;
    double now = Time::PreciseUnscaledNow();
    const Canvas* canvas = Canvas::Of(control);
    bool isRhythm = now - lastTap.time < RhythmSeconds &&
                    Distance(point, lastTap.point) < RhythmReach * (canvas ? canvas->ScaleFactor() : 1);
    return !isRhythm || WasThereSince(std::max(lastTap.time, now - SecondsToStop), control, point, true);
}

void Sight::NotePress(Vector2 point) { lastTap = {Time::PreciseUnscaledNow(), point}; }

void Sight::Forget(SceneObject& object) { renewals.push_back({NotYet, &object}); }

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
    std::erase_if(renewals, [now](const Renewal& renewal) { return renewal.time < now - SecondsToStop; });
    for (Renewal& renewal : renewals) renewal.time = std::min(renewal.time, now);
}

void Sight::Reset() {
    views.clear();
    renewals.clear();
    lastTap = {};
}

}
