#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// What opens to the player in the course of the game, by its row in the table FunctionUnlock.
enum class FunctionUnlockFeature {
    None = 0,
    FeatureWorkshop = 101,
    FeatureMyHq = 102,
    FeatureClan = 103,
    FeatureRift = 104,
    GameplayHunt = 201,
    GameplayOperation = 202,
    GameplayExpedition = 203,
    GameplayOutpost = 204,
    CommerceShop = 301,
    CommerceContract = 302,
    GameplayBossSupply = 401,
};
BOOST_DESCRIBE_ENUM(FunctionUnlockFeature, None, FeatureWorkshop, FeatureMyHq, FeatureClan, FeatureRift, GameplayHunt,
                    GameplayOperation, GameplayExpedition, GameplayOutpost, CommerceShop, CommerceContract,
                    GameplayBossSupply)

}
