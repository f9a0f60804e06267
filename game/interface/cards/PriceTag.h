#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"
#include "game/rules/shop/ShopItemConfigTable.h"

namespace Tolvane {

using namespace Engine;

// What stands in the middle of a button that gives something: a price in coins or diamonds, or a text such as "Free".
// The picture is hidden where none belongs.
class PriceTag : public Component {
public:
    static constexpr std::string_view AdPicture = "watch_video";  // it costs an advertisement; unseen by who needs none

    void Show(ItemAmount price);
    void Show(std::string words, std::string_view picture = {});
    // Of what a price is paid in.
    static std::string PictureOf(int itemId);

    Label& Text() const { return *text; }

private:
    Ref<Image> icon;
    Ref<Label> text;
    BOOST_DESCRIBE_CLASS(PriceTag, (Component), (), (), (icon, text))
};

}
