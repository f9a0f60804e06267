#pragma once

#include "engine/ui/RectTransform.h"

namespace Engine {

// Makes its rect as large as the label or the layout group on the same object needs.
class SizeFitter final : public Component {
public:
    bool FitsWidth() const { return width; }
    bool FitsHeight() const { return height; }

    void OnAttached() override;
    void OnEnabled() override;

private:
    friend class Layout;
    void Fit(int axis);

    Ref<RectTransform> transform;
    bool width = false, height = false;
    BOOST_DESCRIBE_CLASS(SizeFitter, (Component), (), (), (width, height))
};

}
