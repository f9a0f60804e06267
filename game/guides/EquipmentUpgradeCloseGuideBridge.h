#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

// Who has raised a weapon as far as it goes is shown the way out of its details, once on this device: the close button
// pulses.
class EquipmentUpgradeCloseGuideBridge : public Engine::Component {
public:
    void OnFirstFrame() override { StartRoutine(Watch()); }

private:
    Engine::Routine Watch();
    void TryTriggerCloseGuide();

    bool sawUpgradeButton = false;
    BOOST_DESCRIBE_CLASS(EquipmentUpgradeCloseGuideBridge, (Engine::Component), (), (), ())
};

// Lets the object it sits on grow and shrink.
class EquipmentUpgradeCloseGuideTip : public Engine::Component {
public:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    Engine::Vector3 originalScale;
    BOOST_DESCRIBE_CLASS(EquipmentUpgradeCloseGuideTip, (Engine::Component), (), (), ())
};

}
