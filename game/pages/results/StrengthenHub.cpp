/*
 * Slides the cards in from the side, then pops a badge on each whose red dot count is not zero,
 * while a sine scales the labels. ComeIn restarts the sequence, and BringCards times both waves.
 * It all runs on unscaled time, so a changed time scale does not slow it.
 */
#include "game/pages/results/StrengthenHub.h"

#include <cmath>

#include "engine/core/Motion.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/framework/RedDotManager.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(StrengthenHub)

namespace {

constexpr float SlideSeconds = 0.42f, SlideStagger = 0.068f, SlideDistance = 1080;
constexpr float TipSeconds = 0.36f, TipStagger = 0.044f, TipPause = 0.07f, LargestTip = 1.09f;
constexpr float BreathSpeed = 5.3247337f, BreathDepth = 0.05f;

}

void StrengthenHub::OnCreated() {
    // The size is still the index of the card being added, so redDotPaths needs an entry for each
    // rect, in the same order.
    for (const Ref<RectTransform>& rect : cardRects)
        cards.push_back({rect, rect->AnchoredPosition(), rect->Object().FindChild("tip"),
                         rect->Object().FindChild("GoText"), redDotPaths[cards.size()]});
}

void StrengthenHub::ComeIn() {
    Object().SetActive(true);
    StopAllRoutines();
    StartRoutine(BringCards());
}

void StrengthenHub::OnFrame() {
    float scale = 1 + BreathDepth * std::sin(BreathSpeed * Time::UnscaledNow());
    for (Card& card : cards) card.goText->SetLocalScale({scale, scale, 1});
}

Routine StrengthenHub::BringCards() {
    float delay = 0;
    for (Card& card : cards) {
        card.tip->SetActive(false);
        StartRoutine(SlideIn(card, delay));
        delay += SlideStagger;
    }
    // With three cards delay has reached 0.204, so this waits 0.204 + 0.42 - 0.068 + 0.07 = 0.626
    // s: the end of the last slide and a short pause.
    co_await UnscaledSeconds(delay + SlideSeconds - SlideStagger + TipPause);
    delay = 0;
    for (Card& card : cards) {
        if (RedDotManager::GetRedDotCount(card.redDotPath) == 0) continue;
        StartRoutine(PopTip(card, delay));
        delay += TipStagger;
    }
}

Routine StrengthenHub::SlideIn(Card card, float delay) {
    // The goal was read once in OnCreated, so a slide that was cut short can't shift it.
    card.rect->SetAnchoredPosition(card.place + Vector2{SlideDistance, 0});
    co_await UnscaledSeconds(delay);
    auto slide = [card](float part) {
        card.rect->SetAnchoredPosition(card.place + Vector2{SlideDistance * (1 - Motion::EaseOut(part)), 0});
    };
    co_await Motion::PlayUnscaled(SlideSeconds, slide);
}

Routine StrengthenHub::PopTip(Card card, float delay) {
    co_await UnscaledSeconds(delay);
    card.tip->SetActive(true);
    auto pop = [card](float part) {
        // Cuts the overshoot of the easing at 1.09.
        float scale = std::min(Motion::EaseOutBack(part), LargestTip);
        card.tip->SetLocalScale({scale, scale, 1});
    };
    co_await Motion::PlayUnscaled(TipSeconds, pop);
}

}
