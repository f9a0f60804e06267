#pragma once

#include "engine/ui/text/Label.h"
#include "game/interface/cards/Item1ItemView.h"

namespace Tolvane {

using namespace Engine;

// The card of things that are counted: materials, parts, coins, and of weapons and gear among them. All but coins and
// the like bear their name, parts of weapons a mark as well.
class CommonItemView : public Item1ItemView {
public:
    // A line between the picture and the count.
    void SetCaption(const std::string& text);

private:
    void ShowItem(const ItemData& item, const ItemTableRow* row) override;
    void ShowNothing() override;

    Ref<SceneObject> fragmentRoot;
    Ref<Label> fragmentName;
    BOOST_DESCRIBE_CLASS(CommonItemView, (Item1ItemView), (), (), (fragmentRoot, fragmentName))
};

}
