#pragma once

namespace Tolvane {

// Whether the player is looking at something else. An advertisement of the game's own covers it, too, and there he
// looks on.
class Attention {
public:
    static bool IsElsewhere();
};

}
