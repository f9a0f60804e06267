/*
 * Fills a row with reward cards from a pool, each fading in a little after the one before. Merge
 * raises the number on a card that is already there and otherwise falls back to Add, which also
 * fits spacing and columns to the new count.
 */
#include "game/pages/results/RewardRow.h"

#include "engine/scene/ComponentType.h"
#include "engine/ui/layout/GridLayout.h"
#include "engine/ui/layout/LineLayout.h"
#include "game/pages/results/Entrances.h"
#include "game/pages/results/RewardCard.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RewardRow)

namespace {

constexpr float FadeSeconds = 0.25f, DelayPerCard = 0.06f;
constexpr int CardsThatFit = 4;
constexpr float Gap = 24, GapBeforeMore = 6;  // the fifth card is half seen, so everybody pushes the row along

}

void RewardRow::Clear() {
    for (const Ref<RewardCard>& card : cards) card->Object().SetActive(false);
    cards.clear();
}

void RewardRow::Add(int itemId, int amount) {
    if (!pool) pool.emplace(cardTemplate.Get(), 0, &Object());
    auto* card = pool->GetPooledComponent<RewardCard>();
    card->Object().MoveToBack();
    card->Show(itemId, amount);
    // Taken before the new card joins the list, so the first one waits 0 s and the third 0.12 s.
    auto delay = DelayPerCard * static_cast<float>(cards.size());
    card->StartRoutine(Entrances::FadeIn(card->GetComponent<CanvasGroup>(), FadeSeconds, delay));
    cards.push_back(card);
    int count = static_cast<int>(cards.size());
    auto gapFor = [](int columns) { return columns > CardsThatFit ? GapBeforeMore : Gap; };
    if (auto* grid = GetComponent<GridLayout>()) {
        // Up to eight cards keep four columns. Nine need (9 + 1) / 2 = 5, half the count rounded
        // up, and from the fifth column on the gap shrinks.
        int columns = std::max(CardsThatFit, (count + 1) / 2);
        grid->SetColumns(columns);
        grid->SetSpacing({gapFor(columns), Gap});
    } else {
        GetComponent<RowLayout>()->SetSpacing(gapFor(count));
    }
}

bool RewardRow::HasSecondLine() const {
    return GetComponent<GridLayout>() && static_cast<int>(cards.size()) > CardsThatFit;
}

void RewardRow::Merge(int itemId, int amount) {
    // Callers may pass zero: it makes no card.
    if (amount <= 0) return;
    for (const Ref<RewardCard>& card : cards)
        if (card->ItemId() == itemId) return card->Add(amount);
    Add(itemId, amount);
}

}
