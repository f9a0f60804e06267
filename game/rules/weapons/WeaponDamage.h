#pragma once

#include <optional>

namespace Tolvane {

class ItemData;

// What a piece of the backpack is worth in a fight: pages show the numbers that fights count with.
class WeaponDamage {
public:
    // The middle damage of a shot before all bonuses, as if the piece had that level; empty when the tables lack it.
    static std::optional<double> OfPiece(const ItemData& piece, int atLevel);
    // How much its levels multiply.
    static float LevelMultiplier(const ItemData& piece, int atLevel);
};

}
