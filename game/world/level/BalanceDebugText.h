#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Shows the difficulty's numbers on the screen, for whoever tunes them.
class BalanceDebugText : public Engine::Component {
public:
    static Engine::SceneObject* Create();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void UpdateText(bool highlight);
    BOOST_DESCRIBE_CLASS(BalanceDebugText, (Engine::Component), (), (), ())
};

}
