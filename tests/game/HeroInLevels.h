#pragma once

#include "engine/core/Log.h"
#include "game/rules/characters/CharactersController.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/EnemyController.h"
#include "game/world/level/GameSettings.h"
#include "game/world/level/LevelController.h"
#include "tests/game/ContentEngine.h"

namespace Tolvane {

using namespace Engine;

// A new player's hero and the game's own levels, without pages. For tests to derive from; they load the level.
class HeroInLevels {
protected:
    explicit HeroInLevels(Display display = Display::None, int pictureSize = 0) {
        StartContentEngine(display, pictureSize);
        SaveCrypto::Init();
        SaveController::Init(0, true);
        EnemyController::Init(GameSettings::GetSettings()->EnemiesDatabase());
        CharactersController::Init(GameSettings::GetSettings()->CharactersDatabase());
        LevelController::Init();
        LevelController::CreateLevelObject();
        hero = LevelController::SpawnPlayer();
    }
    ~HeroInLevels() {
        LevelController::UnloadLevel();
        LevelController::Unload();
        Application::Stop();
    }

    LogCapture log;  // there is no page
    CharacterBehaviour* hero = nullptr;
};

}
