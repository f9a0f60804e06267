#pragma once

#include <typeindex>

#include "game/guides/TutorialID.h"

namespace Engine {
class RectTransform;
}

namespace Tolvane {

using namespace Engine;

// What the player does on his pages, as far as guides care.
enum class PlayerAction {
    OpensGear,
    ReturnsToMap,
    TapsCard,
    PutsOnWeapon,
    PutsOnGear,
    OpensDetails,
    LevelsUp,
    ClosesDetails,
    OpensRecycling,
    PicksWeapon,
    Recycles,
    LeavesRecycling,
    OpensWorkshop,
    OpensRecipe,
    AddsMaterial,
    Makes,
    LeavesRecipe,
    LeavesWorkshop,
    OpensGearTab,
    OpensTower,
    StartsFloor
};

// One bubble of a guide: where it shows up, what it points at and says, and what the player does to get to the next.
// All guides are written down in GuideStep.cpp.
struct GuideStep {
    std::type_index page;
    RectTransform* (*findTarget)();  // asked only while the page is open; empty when there is nothing
    const char* textId;
    PlayerAction awaited;

    // Numbers begin with 1. Empty behind the last one.
    static const GuideStep* Find(TutorialID guide, int number);
};

}
