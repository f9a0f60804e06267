#pragma once

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

class ExperienceDatabase;

// The player's level. A run collects experience; when its victory page closes it is applied and may raise the level.
class ExperienceController {
public:
    // With every scene that has pages.
    static void Init(ExperienceDatabase* newDatabase);

    static int CurrentLevel();
    static int ExperiencePoints();           // within the level
    static int CollectedExperiencePoints();  // not applied yet

    // The source tells statistics where it came from; 0 is none.
    static void GainExperience(int amount, int expId = 0);
    static void ApplyExperience();

    // For a bar: what the player has of what the level takes, at least 1. At the last level, which never ends, it is
    // full, by what the one before took.
    static int GetXpPointsForDisplay();
    static int GetXpSpanForDisplay();
    static int GetXpPointsRequiredForLevel(int level);
    static void SetLevelDev(int level);

    static inline Event<int> Collected;         // during a run, with its amount
    static inline Event<int> ExperienceGained;  // once an application, with its amount
    static inline Event<> LevelIncreased;       // once a level
};

}
