#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// In a boss level a gate opens only after a dead boss.
enum class LevelType { Default = 0, Boss = 1 };
BOOST_DESCRIBE_ENUM(LevelType, Default, Boss)

enum class WorldType { World_01 = 1, World_02 = 2, World_03 = 3 };
BOOST_DESCRIBE_ENUM(WorldType, World_01, World_02, World_03)

enum class LevelItemType { Obstacle = 0, Environment = 1 };
BOOST_DESCRIBE_ENUM(LevelItemType, Obstacle, Environment)

// Standard chests are opened by standing beside them, the others by watching an ad.
enum class LevelChestType { Standart = 0, Rewarded = 1, RewardedL3 = 2, RewardedL4 = 3 };
BOOST_DESCRIBE_ENUM(LevelChestType, Standart, Rewarded, RewardedL3, RewardedL4)

}
