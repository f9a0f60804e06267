#pragma once

#include <string>

#include "game/rules/inventory/TermEntry.h"

namespace Tolvane {

// How a random bonus of a weapon or a piece of gear is told to the player.
struct TermText {
    std::string icon;  // path of a sprite; empty for none
    std::string name;  // talents bring their grade along
    std::string value;
    std::string description;  // what a talent does; empty for others
    int most = 1;             // the best that could have been rolled, in the unit of the term

    static TermText Of(TermEntry term);
};

}
