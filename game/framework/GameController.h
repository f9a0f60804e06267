#pragma once

#include "engine/audio/AudioClip.h"
#include "engine/scene/Component.h"

namespace Tolvane {

// The root of the game scene, as far as levels speak to it.
class GameController : public Engine::Component {
public:
    static GameController* Instance() { return instance.Get(); }
    static void PlayCustomMusic(Engine::AudioClip* /*music*/) {}
    static void LevelComplete() {}
    static void OnLevelFailded() {}
    static void OnLevelCompleteClosed() {}

private:
    static inline Engine::Ref<GameController> instance;
    BOOST_DESCRIBE_CLASS(GameController, (Engine::Component), (), (), ())
};

}
