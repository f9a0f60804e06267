#pragma once

#include "game/interface/cards/ItemCard.h"

namespace Tolvane {

using namespace Engine;

// A card with a count.
class Item1ItemView : public ItemCard {
public:
    // Something else at the foot than the count, until the card is filled again.
    void SetCountText(std::string text);

protected:
    void ShowItem(const ItemData& item, const ItemTableRow* row) override;
    void ShowNothing() override;

private:
    Ref<Label> countText;
    Ref<SceneObject> countTextRoot;
    BOOST_DESCRIBE_CLASS(Item1ItemView, (ItemCard), (), (), (countText, countTextRoot))
};

}
