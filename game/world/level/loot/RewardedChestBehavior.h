#pragma once

#include "engine/physics/Collider.h"
#include "engine/ui/Button.h"
#include "game/interface/input/Joystick.h"
#include "game/interface/input/UIGamepadButton.h"
#include "game/world/level/loot/AbstractChestBehavior.h"

namespace Tolvane {

using namespace Engine;

// Offers itself for an ad while the hero stands beside it. What it holds goes to the wallet at once.
class RewardedChestBehavior : public AbstractChestBehavior {
public:
    void Init(const std::vector<DropData>& drop) override;
    void OnCreated() override;

protected:
    void BeginOpening() override { Offer(true); }
    void StopOpening() override { Offer(false); }

private:
    void Offer(bool isOffered);
    Routine SpringOpen();
    Routine Close();
    void OnPressed(Joystick::FreePress& press);
    bool IsUnder(Vector2 screenPoint) const;
    void OnButtonClick();
    void OpenChest();

    Ref<Button> rvButton;
    Ref<SceneObject> buttonFace;
    Ref<Collider> buttonCollider;  // stands in the room, where taps find it
    Ref<UIGamepadButton> gamepadButton;
    bool adVisible = false;
    RoutineHandle changing;
    BOOST_DESCRIBE_CLASS(RewardedChestBehavior, (AbstractChestBehavior), (), (),
                         (rvButton, buttonFace, buttonCollider, gamepadButton))
};

}
