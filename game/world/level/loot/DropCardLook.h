#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/Image.h"
#include "game/rules/campaign/DropData.h"

namespace Tolvane {

using namespace Engine;

// The card that weapons, gear and characters lie in a level as: a face in the colour of the quality, and a picture. One
// that gives only parts of a weapon wears the puzzle piece, as in every menu.
class DropCardLook : public Component {
public:
    void Show(const DropData& drop);
    void ShowItem(int itemId);

private:
    void ShowQuality(int shown);

    Ref<Image> icon;
    Ref<SceneObject> parts;
    BOOST_DESCRIBE_CLASS(DropCardLook, (Component), (), (), (icon, parts))
};

}
