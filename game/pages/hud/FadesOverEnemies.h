#pragma once

#include "engine/ui/CanvasGroup.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;

// Lets the player see through a part of the page while an enemy stands behind it, or a gate's lit sign.
class FadesOverEnemies : public Component {
public:
    // Nothing fades below a finger.
    void SetTouched(bool isFingerOnIt) { isTouched = isFingerOnIt; }
    void OnEnabled() override;
    void OnAfterFrame() override;

private:
    bool CoversAnything() const;

    float faintAlpha = 0.35f, fadeDuration = 0.2f;
    bool staysOverSleepers = false;  // who stand there for a whole fight
    bool fadesOverSigns = false;
    bool isTouched = false;
    BOOST_DESCRIBE_CLASS(FadesOverEnemies, (Component), (), (),
                         (faintAlpha, fadeDuration, staysOverSleepers, fadesOverSigns))
};

}
