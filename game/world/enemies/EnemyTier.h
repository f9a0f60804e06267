/*
 * Ranks enemies in three steps whose names Boost.Describe can list.
 */
#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

enum class EnemyTier { Regular = 0, Elite = 1, Boss = 2 };
BOOST_DESCRIBE_ENUM(EnemyTier, Regular, Elite, Boss)

}
