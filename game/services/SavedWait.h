#pragma once

#include <cstdint>

namespace Tolvane {

// Waits by the clock on the wall, which go on while the game is closed. Players put that clock forward and back: nobody
// waits longer than the whole time, and what was ready stays ready.
class SavedWait {
public:
    // What is left until the saved end, all in one unit. Mends the end in place; 0: it is over.
    static std::int64_t Left(std::int64_t& end, std::int64_t whole, std::int64_t now);
};

}
