#pragma once

#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// Lets the player see through a part of the page while an enemy stands behind it.
class FadesOverEnemies : public Component {
public:
    void OnEnabled() override;
    void OnAfterFrame() override;

private:
    bool CoversAnEnemy() const;

    float faintAlpha = 0.35f, fadeDuration = 0.2f;
    bool staysOverSleepers = false;  // who stand there for a whole fight
    BOOST_DESCRIBE_CLASS(FadesOverEnemies, (Component), (), (), (faintAlpha, fadeDuration, staysOverSleepers))
};

}
