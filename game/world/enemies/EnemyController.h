#pragma once

#include "game/world/enemies/EnemiesDatabase.h"

namespace Tolvane {

using namespace Engine;

// Holds the roster that levels take their enemies from, and fits it to the hero.
class EnemyController {
public:
    // The game scene begins.
    static void Init(EnemiesDatabase* newDatabase);
    // A level may bring a roster of its own.
    static void SetRuntimeDatabase(EnemiesDatabase* newDatabase);
    static EnemiesDatabase* Database() { return database.Get(); }

    // To the hero who is selected and the gun in his hand.
    static void OnLevelWillBeStarted();

private:
    static inline Ref<EnemiesDatabase> database;
};

}
