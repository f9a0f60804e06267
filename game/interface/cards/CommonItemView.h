#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/ItemCard.h"

namespace Tolvane {

// The card of things that are counted: materials, parts, coins. A name is shown where the template has a place for it.
class CommonItemView : public ItemCard {
public:
    // Something else at the foot than the count, until the card is filled again.
    void SetCountText(std::string text);

private:
    void ShowItem(const ItemData& item, const ItemTableRow* row) override;
    void ShowNothing() override;

    Engine::Ref<Engine::Label> nameText, countText;
    Engine::Ref<Engine::SceneObject> countTextRoot, fragmentRoot;
    BOOST_DESCRIBE_CLASS(CommonItemView, (ItemCard), (), (), (nameText, countText, countTextRoot, fragmentRoot))
};

}
