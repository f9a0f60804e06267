#pragma once

#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

using namespace Engine;

// Puts the selected character on show, with the gun that is chosen. He only stands there.
class PedestalBehavior : public Component {
public:
    void Init();

private:
    Ref<CharacterBehaviour> characterBehaviour;
    BOOST_DESCRIBE_CLASS(PedestalBehavior, (Component), (), (), (characterBehaviour))
};

}
