#pragma once

#include <ostream>
#include <vector>

#include "tests/play/GamePlayer.h"

namespace Tolvane {

// A page, and the way there from the lobby, in a game where every page is open.
struct Place {
    const char* name;
    bool (*goThere)(GamePlayer&);
};
inline void PrintTo(const Place& place, std::ostream* out) { *out << place.name; }

const std::vector<Place>& Places();
// For a new player in the lobby: levels, gear, materials, parcels. It needs a moment to show.
void OpenEverything(int coins, int diamonds);

}
