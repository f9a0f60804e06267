#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// What a level takes, and how much of it there is.
class MaterialView : public Component {
public:
    void Show(int itemId, int owned, int needed);
    void Show(Sprite* picture, const std::string& count);

private:
    Ref<Image> icon;
    Ref<SceneObject> fragmentMark;
    Ref<Label> countText;
    BOOST_DESCRIBE_CLASS(MaterialView, (Component), (), (), (icon, fragmentMark, countText))
};

}
