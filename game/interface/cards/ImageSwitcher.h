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
    void SetSprites(std::vector<Ref<Sprite>> newSprites) { sprites = std::move(newSprites); }
    int Count() const { return static_cast<int>(sprites.size()); }

private:
    std::vector<Ref<Sprite>> sprites;
    BOOST_DESCRIBE_CLASS(ImageSwitcher, (Component), (), (), (sprites))
};

}
