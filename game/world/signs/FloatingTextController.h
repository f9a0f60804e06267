#pragma once

#include <string>
#include <string_view>

#include "engine/core/Color.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// On the template of a floating text: shows it and switches its object off when it has been read.
class FloatingTextBaseBehavior : public Component {
public:
    virtual void Activate(const std::string& text, float scaleMultiplier, Color color, bool criticalHit) = 0;
    BOOST_DESCRIBE_CLASS(FloatingTextBaseBehavior, (Component), (), (), ())
};

// Numbers and words that float over the fight, by kind: "Hit", "PlayerHit", "NoAmmo", "Stars"; templates
// content/templates/FloatingTexts/<kind>.xml. Hits that fall on one spot are stacked, so each can be read.
class FloatingTextController {
public:
    static FloatingTextBaseBehavior* SpawnFloatingText(std::string_view kind, const std::string& text, Vector3 position,
                                                       Quaternion rotation, float scaleMultiplier, Color color,
                                                       bool criticalHit = false);
    static std::string TextOfDamage(double damage);  // in whole points
};

}
