#pragma once

#include "engine/core/Rotation.h"

namespace Tolvane {

using namespace Engine;

class CharacterModel;

// What a walking figure looks like to the code that moves it.
class ICharacterView {
public:
    virtual ~ICharacterView() = default;
    virtual void ApplyMovement(const CharacterModel& model) = 0;
    virtual bool HasCloseEnemy() const = 0;
    virtual Vector3 Position() const = 0;
    virtual Quaternion Rotation() const = 0;
};

}
