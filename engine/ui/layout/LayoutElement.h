#pragma once

#include "engine/ui/RectTransform.h"

namespace Engine {

// What an object tells the layout group above it.
class LayoutElement final : public Component {
public:
    // Takes no room and is left where it is.
    bool IgnoresLayout() const { return ignoreLayout; }
    // Instead of what its content needs; negative: no such wish.
    Vector2 PreferredSize() const { return {preferredWidth, preferredHeight}; }

    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    Ref<RectTransform> transform;
    bool ignoreLayout = false;
    float preferredWidth = -1, preferredHeight = -1;
    BOOST_DESCRIBE_CLASS(LayoutElement, (Component), (), (), (ignoreLayout, preferredWidth, preferredHeight))
};

}
