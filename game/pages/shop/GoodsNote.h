#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"
#include "game/interface/cards/CommonItemView.h"
#include "game/interface/cards/EquipItemView.h"
#include "game/interface/framework/PopUpPanel.h"
#include "game/pages/shop/ShopCheckout.h"

namespace Tolvane {

using namespace Engine;

// What something on sale is good for, to be read before it is paid.
class GoodsNote : public Component {
public:
    void Show(const ShopGoods& goods);

    void OnCreated() override;
    void OnDisabled() override;

private:
    Ref<PopUpPanel> popUp;
    Ref<RectTransform> panel;
    std::vector<Ref<Button>> closeButtons;
    Ref<Label> nameText, qualityText, descriptionText;
    Ref<ImageSwitcher> qualityMark;
    Ref<EquipItemView> pieceCard;  // as in the backpack, to be compared with what lies there
    Ref<CommonItemView> pileCard;
    Ref<SceneObject> statistics;  // of a weapon
    Ref<Label> bonusesText;       // nobody knows them before the piece is his
    Ref<Label> materialsText;     // what upgrades of a weapon take, and where it comes from
    BOOST_DESCRIBE_CLASS(GoodsNote, (Component), (), (),
                         (popUp, panel, closeButtons, nameText, qualityText, descriptionText, qualityMark, pieceCard,
                          pileCard, statistics, bonusesText, materialsText))
};

}
