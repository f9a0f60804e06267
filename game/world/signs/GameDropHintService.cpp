/*
 * Turns an item or a name with an amount into a line on one shared stack. Bind must come first, as
 * it creates and places that stack; until then the other calls do nothing. Each line goes to the
 * stack with a merge key, a name to show and the amount.
 */
#include "game/world/signs/GameDropHintService.h"

#include "game/rules/campaign/ChestRewardGenerator.h"
#include "game/rules/campaign/DropData.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/world/signs/DropHintStack.h"

namespace Tolvane {

using namespace Engine;

namespace {

Ref<DropHintStack> stack;

std::string NameOf(int itemId) {
    if (itemId == ItemTableGameCurrencyItemIds::CoinsItemId) return LanguageTable::Get("ui_Currency_Coins", "金币");
    if (itemId == ItemTableGameCurrencyItemIds::DiamondsItemId)
        return LanguageTable::Get("ui_Currency_Diamonds", "钻石");
    return ItemTable::GetLocalizedNameByItemId(itemId);
}

// Items of the same kind and quality share a line.
std::string MergeKeyOf(int itemId) {
    // Currencies and items without a row are keyed by their id, so coins and diamonds stay apart.
    // For the rest, two different ids with equal types and quality get the same key.
    const ItemTableRow* item = ItemTable::Get(itemId);
    if (!item || ItemTableGameCurrencyItemIds::TryGetCurrencyType(itemId)) return fmt::format("item:{}", itemId);
    return fmt::format("tq:{}:{}:{}:{}", static_cast<int>(item->TabType), static_cast<int>(item->BigType),
                       item->SmallType, item->Quality);
}

}

void GameDropHintService::Bind(SceneObject* lineTemplate, RectTransform* host, float stackStep, int maxVisible,
                               float stackBaseY, float stackLeftX) {
    if (!lineTemplate || !host) return;
    // Binding again keeps the stack that exists, but places it and sets it up anew with the values
    // given.
    if (!stack) stack = &SceneObject::Create("DropHintStack", &host->Object()).AddComponent<DropHintStack>();
    RectTransform& rect = RectTransform::Ensure(stack->Object());
    rect.SetAnchors({0, 0.5f}, {0, 0.5f});
    rect.SetPivot({0, 0});
    rect.SetAnchoredPosition({stackLeftX, stackBaseY});
    stack->Init(*lineTemplate, {stackStep, maxVisible});
}

void GameDropHintService::ShowObtainedItem(int itemId, int amount) {
    if (!stack || itemId <= 0 || amount <= 0) return;
    stack->Show(MergeKeyOf(itemId), NameOf(itemId), amount);
    // A parcel gets an extra sentence besides its line.
    if (ChestRewardGenerator::IsParcel(itemId)) stack->Say(LanguageTable::Get("text_parcel_when_won"));
}

void GameDropHintService::ShowObtainedName(std::string_view name, int amount) {
    // The prefix keeps names from meeting the keys of items.
    if (stack && !name.empty() && amount > 0) stack->Show(fmt::format("name:{}", name), std::string(name), amount);
}

void GameDropHintService::Clear() {
    if (stack) stack->Clear();
}

}
