/*
 * Flies pooled stars from a point of the screen to the origin of this object. Init must come
 * first, as it makes the pools and stores the callback for each hit. PlayXpGainedAnimation then
 * starts one Fly routine per star, on a random way from ChooseWay. The counter flying tells the
 * last star to arrive, which calls onComplete.
 */
#include "game/interface/widgets/ExperienceStarsManager.h"

#include <algorithm>
#include <utility>

#include "engine/core/Motion.h"
#include "engine/core/Random.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Screen.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(ExperienceStarsFlightData)
ENGINE_COMPONENT(ExperienceStarsManager)

namespace {

constexpr float StartSpread = 25;

Vector2 Flat(Vector3 point) { return {point.x, point.y}; }

// A cubic Bezier curve that ends at 0, 0.
Vector2 PointOnCurve(Vector2 start, Vector2 key1, Vector2 key2, float part) {
    // The end point's term drops out because it is 0, 0. Halfway, the weights are 0.125 for the
    // start and 0.375 for each key.
    float rest = 1 - part;
    return start * (rest * rest * rest) + key1 * (3 * rest * rest * part) + key2 * (3 * rest * part * part);
}

}

void ExperienceStarsManager::Init(std::function<void()> newOnStarHitted) {
    onStarHitted = std::move(newOnStarHitted);
    // Shared, unlike the other two pools, because Fly hands it to every trail.
    particlePool = std::make_shared<Pool>(particleTemplate.Get(), 0, &Object());
    trailPool = std::make_unique<Pool>(trailTemplate.Get(), 0, &Object());
    starPool = std::make_unique<Pool>(starTemplate.Get(), 0, &Object());
}

void ExperienceStarsManager::PlayXpGainedAnimation(int starsAmount, Vector2 screenView,
                                                   std::function<void()> newOnComplete) {
    onComplete = std::move(newOnComplete);
    Vector2 pixel{screenView.x * Screen::Width(), screenView.y * Screen::Height()};
    Vector2 start = RectTransform::Of(Object())->ScreenToLocal(pixel, nullptr).value_or(Vector2());
    // An amount of 0 still sends one star, and 25 sends 10.
    for (int i = 0; i < std::clamp(starsAmount, 1, MostStars); ++i) {
        SceneObject* star = starPool->GetPooledObject();
        auto* trail = trailPool->GetPooledComponent<UIParticleTrail>();
        if (!star || !trail) return;
        Vector2 spread{Random::Range(-StartSpread, StartSpread), Random::Range(-StartSpread, StartSpread)};
        ++flying;
        StartRoutine(Fly(*RectTransform::Of(*star), *trail, ChooseWay(start + spread)));
    }
}

ExperienceStarsManager::Way ExperienceStarsManager::ChooseWay(Vector2 start) const {
    // Dropping z leaves a direction of length 1 or less, so stars spread unevenly: (0.6, 0, 0.8)
    // with a distance of 200 goes only 120 units. Middle and key1 share this direction, so the
    // star leaves the middle without a sharp turn as long as key1 lies farther out.
    Vector2 direction = Flat(Random::OnUnitSphere());
    return {start,
            start + direction * starsData->firstStageDistance.Random(),
            start + direction * starsData->key1.Random(),
            Flat(starsData->key2.Random()),
            starsData->firstStageDuration.Random(),
            starsData->secondStageDuration.Random()};
}

// The way is taken by value so that it lives in the coroutine, as the caller's temporary is gone
// after the first wait.
Routine ExperienceStarsManager::Fly(RectTransform& star, UIParticleTrail& trail, Way way) {
    const ExperienceStarsFlightData& data = *starsData;
    auto place = [&](Vector2 position, float scale) {
        star.SetAnchoredPosition(position);
        star.Object().SetLocalScale(scale);
        RectTransform::Of(trail.Object())->SetAnchoredPosition(position);
    };
    place(way.start, 0);
    trail.SetPool(particlePool);
    trail.Init();
    trail.SetPlaying(true);
    co_await Motion::Play(way.firstSeconds, [&](float part) {
        place(Lerp(way.start, way.middle, data.pathCurve1.At(part)), data.starsScale1.At(part));
    });
    co_await Motion::Play(way.secondSeconds, [&](float part) {
        place(PointOnCurve(way.middle, way.key1, way.key2, data.pathCurve2.At(part)), data.starsScale2.At(part));
    });
    star.Object().SetActive(false);
    // What it has left behind glows on for a moment.
    trail.SetPlaying(false);
    // The trail can't be switched off along with the star, or its last particles would vanish at
    // once; it goes when they are done.
    trail.SetDisableWhenReady(true);
    onStarHitted();
    // The hit is reported first, so the last star counts before completion. The callback is
    // emptied before it runs, so it may start a new flight with its own callback.
    if (--flying == 0 && onComplete) std::exchange(onComplete, {})();
}

// Stars on their way end there.
void ExperienceStarsManager::OnDisabled() {
    // Flights that are cut off never count themselves down, so the counter is reset here, and
    // their callback is dropped uncalled.
    flying = 0;
    onComplete = {};
    for (Pool* pool : {starPool.get(), trailPool.get(), particlePool.get()})
        if (pool) pool->ReturnToPoolEverything();
}

}
