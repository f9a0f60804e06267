/*
 * Springs up the first active cards of a list, each a little after the one before. One motion
 * drives them all, and each card works out its own time from it.
 */
#include "game/interface/cards/CardEntrance.h"

#include <algorithm>

#include "engine/core/Motion.h"

namespace Tolvane {

namespace {

// Those further down wait for nobody to scroll there.
constexpr std::size_t MostCards = 20;

std::vector<SceneObject*> FirstShownCards(const SceneObject& list) {
    std::vector<SceneObject*> cards = list.Children();
    std::erase_if(cards, [](const SceneObject* card) { return !card->IsActiveSelf(); });
    if (cards.size() > MostCards) cards.resize(MostCards);
    return cards;
}

float Grown(float part) {
    // Rises along a parabola to 1.08, then falls straight to 1. At 0.35 rest is 0.5, which gives
    // 1.08 * 0.75 = 0.81.
    constexpr float Peak = 1.08f, PeakAt = 0.7f;
    if (part <= 0) return 0;
    if (part >= 1) return 1;
    if (part >= PeakAt) return Lerp(Peak, 1, (part - PeakAt) / (1 - PeakAt));
    float rest = 1 - part / PeakAt;
    return Peak * (1 - rest * rest);
}

}

Routine CardEntrance::Play(const SceneObject& list, float secondsBetween, float secondsEach, float size,
                           std::function<void()> onCardBegins) {
    std::vector<SceneObject*> cards = FirstShownCards(list);
    // Five cards, 0.1 apart and 0.3 each, take 0.7. The max keeps an empty list from wrapping
    // around below zero.
    float total = static_cast<float>(std::max<std::size_t>(cards.size(), 1) - 1) * secondsBetween + secondsEach;
    return Motion::PlayUnscaled(total, [=, begun = std::size_t{0}](float part) mutable {
        for (std::size_t i = 0; i < cards.size(); ++i) {
            float elapsed = part * total - static_cast<float>(i) * secondsBetween;
            cards[i]->SetLocalScale(size * (part == 1 ? 1 : Grown(elapsed / secondsEach)));
            // Cards before begun have been announced already, so each is told once.
            if (elapsed < 0 || i < begun) continue;
            ++begun;
            if (onCardBegins) onCardBegins();
        }
    });
}

}
