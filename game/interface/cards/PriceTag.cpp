/*
 * Shows a price or a text with an optional picture. A price is first turned into words and the
 * name of a picture; the overload for texts then decides whether that picture is seen.
 */
#include "game/interface/cards/PriceTag.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/shop/RewardedAd.h"
#include "game/rules/tables/ItemTable.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(PriceTag)

// Some things have a picture of their own for small places, without air around them.
std::string PriceTag::PictureOf(int itemId) {
    if (itemId == CurrencyController::CoinItemId) return "icon_coin";
    if (itemId == CurrencyController::DiamondItemId) return "icon_diamond";
    if (itemId == TrialLevelFlowService::TrialPrivilegeItemId()) return "icon_ticket";
    const ItemTableRow* item = ItemTable::Get(itemId);
    // An unknown item yields an empty name, which hides the picture.
    return item ? item->Icon : "";
}

void PriceTag::Show(ItemAmount price) {
    if (price.IsSomething()) Show(LocalizedNumberFormatter::Format(price.amount), PictureOf(price.itemId));
    else Show("");
}

void PriceTag::Show(std::string words, std::string_view picture) {
    text->SetText(std::move(words));
    // A template may have no picture; then the words are all there is.
    if (!icon) return;
    bool isSeen = !picture.empty() && (picture != AdPicture || RewardedAd::IsNeeded());
    // Loaded only if it will be seen; a hidden icon keeps its former sprite.
    if (isSeen) icon->SetSprite(Resources::Load<Sprite>(picture));
    icon->Object().SetActive(isSeen);
}

}
