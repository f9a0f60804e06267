#pragma once

#include "game/enemies/EnemiesDatabase.h"

namespace Tolvane {

// Holds the roster that levels take their enemies from.
class EnemyController {
public:
    static EnemiesDatabase* Database() { return database.Get(); }
    static void SetRuntimeDatabase(EnemiesDatabase* newDatabase) { database = newDatabase; }
    static void OnLevelWillBeStarted() {}

private:
    static inline Engine::Ref<EnemiesDatabase> database;
};

}
