#pragma once

#include <functional>

#include "game/interface/cards/CommonItemView.h"

namespace Tolvane {

using namespace Engine;

// A material of the workshop: a card with a sign of what a press does to it.
class WorkshopItemView : public Component {
public:
    enum class DisplayType { Committed = 1, Backpack = 2, Plain = 3 };
    // Blocked ones of the backpack show a padlock. A press is told all the same, so that it can be said why.
    void SetData(int itemId, int itemCount, DisplayType displayType, std::function<void()> onClicked = {},
                 bool isBlocked = false);
    // In place of the count: there is one of each piece of gear.
    void ShowPowerOf(const ItemData& gear);

    void OnCreated() override;

private:
    void OnClicked();

    Ref<CommonItemView> card;
    Ref<SceneObject> closeRoot, addRoot, lockRoot;
    Ref<SceneObject> countRoot, powerRoot;  // one of them is seen
    Ref<Label> powerText;
    std::function<void()> clickCallback;
    BOOST_DESCRIBE_CLASS(WorkshopItemView, (Component), (), (),
                         (card, closeRoot, addRoot, lockRoot, countRoot, powerRoot, powerText))
};

}
