#pragma once

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// Who has raised a weapon as far as it goes is shown the way out of its details, once on this device: the close button
// pulses.
class EquipmentUpgradeCloseGuideBridge : public Component {
public:
    void OnFirstFrame() override { StartRoutine(Watch()); }

private:
    Routine Watch();
    void TryTriggerCloseGuide();

    bool sawUpgradeButton = false;
    BOOST_DESCRIBE_CLASS(EquipmentUpgradeCloseGuideBridge, (Component), (), (), ())
};

// Lets the object it sits on grow and shrink.
class EquipmentUpgradeCloseGuideTip : public Component {
public:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    Vector3 originalScale;
    BOOST_DESCRIBE_CLASS(EquipmentUpgradeCloseGuideTip, (Component), (), (), ())
};

}
