#pragma once

#include "engine/ui/RectTransform.h"

namespace Engine {

class Image;

// Shows what lies below it only where the image on its own object is opaque. Of masks inside each other the innermost
// shape counts, together with the rects of the others.
class Mask final : public Component {
public:
    // Whether the image itself is seen too.
    bool ShowsGraphic() const { return showsGraphic; }
    void SetShowsGraphic(bool shows);

    const Image* Shape() const;

    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    bool showsGraphic = true;
    BOOST_DESCRIBE_CLASS(Mask, (Component), (), (), (showsGraphic))
};

}
