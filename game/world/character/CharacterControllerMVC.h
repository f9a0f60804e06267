#pragma once

#include "engine/scene/Component.h"
#include "game/world/character/CharacterModel.h"
#include "game/world/character/ICharacterController.h"
#include "game/world/character/ICharacterView.h"
#include "game/world/character/MovementSettings.h"

namespace Tolvane {

using namespace Engine;

// Walks the hero: reads what steers him, moves his model, keeps his feet on the ground and shows the result.
class CharacterControllerMVC : public Component, public ICharacterController {
public:
    // With useOnlyMovementSettings he walks the same whether he has a target or not.
    void Init(ICharacterView* characterView, const MovementSettings& walking, const MovementSettings& aiming,
              bool useOnlyMovementSettings);

    CharacterModel& Model() override { return model; }
    void Tick(float deltaTime) override;
    void SyncModelFromView();

    void OnFrame() override;

private:
    static Vector3 ReadInput();
    void Walk(Vector3 input, float deltaTime);
    void SettleOnGround(float deltaTime);
    void SetHeight(float height);
    float SampleGroundY(Vector3 point) const;

    CharacterModel model;
    Ref<ICharacterView> view;
    MovementSettings movementSettings, aimingSettings;
    bool useOnlyMovementSettings = false;
    std::uint32_t groundLayerMask = 0;
    bool groundYSettled = false;
    int idleFrameCounter = 0;
    BOOST_DESCRIBE_CLASS(CharacterControllerMVC, (Component), (), (), ())
};

}
