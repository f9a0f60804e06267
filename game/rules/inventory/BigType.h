#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// What an item is. Weapons and equipment are single pieces with a level and bonuses of their own, all others are
// counted.
enum class BigType {
    None = 0,
    Item = 1,
    Weapon = 2,
    Fragment = 3,
    Part = 4,
    Equipment = 5,
    HeroCard = 6,
    ChestBox = 7
};
BOOST_DESCRIBE_ENUM(BigType, None, Item, Weapon, Fragment, Part, Equipment, HeroCard, ChestBox)

}
