#pragma once

#include "engine/ui/RectTransform.h"

namespace Engine {

// Cuts off whatever below it lies outside its rect.
class RectMask final : public Component {
public:
    void OnAttached() override;
    void OnEnabled() override;
    void OnDisabled() override;
    BOOST_DESCRIBE_CLASS(RectMask, (Component), (), (), ())
};

}
