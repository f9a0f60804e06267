#pragma once

#include "game/world/character/CharacterBehaviour.h"

namespace Tolvane {

// Puts the selected character on show, with the gun that is chosen. He only stands there.
class PedestalBehavior : public Engine::Component {
public:
    void Init();

private:
    Engine::Ref<CharacterBehaviour> characterBehaviour;
    BOOST_DESCRIBE_CLASS(PedestalBehavior, (Engine::Component), (), (), (characterBehaviour))
};

}
