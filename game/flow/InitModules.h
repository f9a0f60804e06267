#pragma once

#include "game/services/Initializer.h"

namespace Tolvane {

// Starts players, saves and the inventory.
class SaveInitModule : public InitModule {
public:
    std::string ModuleName() const override { return "Save Controller"; }
    void CreateComponent() override;

private:
    float autoSaveDelay = 0;      // seconds; 0: only after changes and when the player leaves
    bool cleanSaveStart = false;  // every start is a first one
    std::string webGLPrefix;      // all players share the folder of this name; without one each has his own
    BOOST_DESCRIBE_CLASS(SaveInitModule, (InitModule), (), (), (autoSaveDelay, cleanSaveStart, webGLPrefix))
};

// Loads the game settings and what hangs on them.
class GameInitModule : public InitModule {
public:
    std::string ModuleName() const override { return "Game Settings"; }
    void CreateComponent() override;
    BOOST_DESCRIBE_CLASS(GameInitModule, (InitModule), (), (), ())
};

}
