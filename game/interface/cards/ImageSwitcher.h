#pragma once

#include <vector>

#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// Chooses the picture of the image on its object by number. Numbers beyond the list show its first or last one.
//
//     <Object name="Mark" rect="76 94 36 36"><Image/><ImageSwitcher sprites="mark_1; mark_2; mark_3"/></Object>
class ImageSwitcher : public Component {
public:
    void SetIndex(int index);
    // Another choice; what is shown stays until the next SetIndex.
    void SetSprites(std::vector<Ref<Sprite>> newSprites);
    int Count() const { return static_cast<int>(sprites.size()); }
    int CurrentIndex() const { return currentIndex; }  // -1 until one of the present choice is shown

private:
    std::vector<Ref<Sprite>> sprites;
    int currentIndex = -1;
    BOOST_DESCRIBE_CLASS(ImageSwitcher, (Component), (), (), (sprites))
};

}
