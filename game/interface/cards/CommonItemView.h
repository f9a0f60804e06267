#pragma once

#include "game/interface/cards/Item1ItemView.h"

namespace Tolvane {

// The card of things that are counted: materials, parts, coins. Parts of weapons bear a mark.
class CommonItemView : public Item1ItemView {
private:
    void ShowItem(const ItemData& item, const ItemTableRow* row) override;
    void ShowNothing() override;

    Engine::Ref<Engine::SceneObject> fragmentRoot;
    BOOST_DESCRIBE_CLASS(CommonItemView, (Item1ItemView), (), (), (fragmentRoot))
};

}
