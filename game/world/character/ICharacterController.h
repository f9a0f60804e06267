#pragma once

namespace Tolvane {

class CharacterModel;

// Moves the hero; the session context hands it out.
class ICharacterController {
public:
    virtual ~ICharacterController() = default;
    virtual CharacterModel& Model() = 0;
    virtual void Tick(float deltaTime) = 0;
};

}
