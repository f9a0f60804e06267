/*
 * Fills an item card with a reward and lets its number run up when more arrives. The stored amount
 * is the full total at once; only the label takes time.
 */
#include "game/pages/results/RewardCard.h"

#include "engine/core/Motion.h"
#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/rules/tables/LanguageTable.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RewardCard)

namespace {

constexpr float CountSeconds = 0.6f;

}

void RewardCard::Show(int newItemId, int newAmount) {
    itemId = newItemId;
    amount = newAmount;
    counting.Stop();
    GetComponentInChildren<ItemCard>(Include::Inactive)->RefreshAsReward(itemId, amount);
    ShowAmount(amount);
}

void RewardCard::Add(int more) {
    // The count starts from the stored total, not from the number on screen: 10 plus 5 runs from
    // 10 to 15, and another Add in the middle of it starts at 15.
    int start = amount;
    amount += more;
    counting.Stop();
    counting = StartRoutine(Motion::PlayUnscaled(CountSeconds, [this, start](float part) {
        ShowAmount(Numbers::ToInteger(start + (double(amount) - start) * Motion::EaseOut(part)));
    }));
}

void RewardCard::ShowAmount(int shown) {
    if (auto* pile = GetComponentInChildren<CommonItemView>(Include::Inactive))
        pile->SetCountText(LanguageTable::Format("ui-reward-plus", shown));
}

}
