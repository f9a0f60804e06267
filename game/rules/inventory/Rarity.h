/*
 * Grades items from 0 to 4, with names readable through Boost.Describe.
 */
#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

enum class Rarity { White = 0, Green = 1, Blue = 2, Purple = 3, Gold = 4 };
BOOST_DESCRIBE_ENUM(Rarity, White, Green, Blue, Purple, Gold)

}
