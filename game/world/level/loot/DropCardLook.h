#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// The card that weapons and gear lie in a level as: a face in the colour of the item's quality, and its picture.
class DropCardLook : public Component {
public:
    void ShowItem(int itemId);

private:
    Ref<Image> icon;
    BOOST_DESCRIBE_CLASS(DropCardLook, (Component), (), (), (icon))
};

}
