#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Shows the difficulty's numbers on the screen, for whoever tunes them.
class BalanceDebugText : public Component {
public:
    static SceneObject* Create();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateText(bool highlight);
    BOOST_DESCRIBE_CLASS(BalanceDebugText, (Component), (), (), ())
};

}
