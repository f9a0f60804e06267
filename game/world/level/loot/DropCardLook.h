#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Image.h"

namespace Tolvane {

// The card that weapons and gear lie in a level as: a face in the colour of the item's quality, and its picture.
class DropCardLook : public Engine::Component {
public:
    void ShowItem(int itemId);

private:
    Engine::Ref<Engine::Image> icon;
    BOOST_DESCRIBE_CLASS(DropCardLook, (Engine::Component), (), (), (icon))
};

}
