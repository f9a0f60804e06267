/*
 * Shows one item with its pictures and its amount. Show sets everything at once, while Add raises
 * the amount and lets only the text run up to it.
 */
#include "game/ui/hud/RewardCard.h"

#include "engine/core/Numbers.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/tables/ItemTable.h"
#include "game/tables/LanguageTable.h"
#include "game/ui/framework/Motion.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RewardCard)

namespace {

constexpr float CountSeconds = 0.6f;

}

void RewardCard::Show(int newItemId, int newAmount) {
    itemId = newItemId;
    amount = newAmount;
    // A count still running from an earlier Add would write over the new text.
    counting.Stop();
    countText->SetText(LanguageTable::Format("ui-reward-plus", amount));
    const ItemTableRow* row = ItemTable::Get(itemId);
    fragment->SetActive(row && row->BigType == BigType::Fragment);
    // An item without a table row still gets its amount, but the pictures stay as they were.
    if (!row) return;
    icon->SetSprite(Resources::Load<Sprite>(row->Icon));
    face->SetSprite(Resources::Load<Sprite>(fmt::format("card_{}", row->Quality)));
    mark->SetSprite(Resources::Load<Sprite>(fmt::format("mark_{}", row->Quality)));
}

void RewardCard::Add(int more) {
    int start = amount;
    // The new total holds at once and only the text lags. Another Add during the run therefore
    // starts from this total, not from the number on show.
    amount += more;
    counting.Stop();
    counting = StartRoutine(Motion::PlayUnscaled(CountSeconds, [this, start](float part) {
        // With 10 on the card and 5 more, an eased part of 0.4 shows 12.
        double shown = start + (double(amount) - start) * Motion::EaseOut(part);
        countText->SetText(LanguageTable::Format("ui-reward-plus", Numbers::ToInteger(shown)));
    }));
}

}
