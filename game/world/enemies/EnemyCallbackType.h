#pragma once

#include <boost/describe/enum.hpp>

namespace Tolvane {

// Moments in an enemy's clips. The clips' events have these names.
enum class EnemyCallbackType {
    Hit = 0,        // the shot, blow or throw
    HitFinish = 1,  // the attack is over
    BossLeftStep = 2,
    BossRightStep = 3,
    BossDeathFall = 4,
    BossEnterFall = 5,
    BossKick = 6,
    BossEnterFallFinished = 7,
    ReloadFinished = 8,
    LeftHit = 9,
    RightHit = 10,
};
BOOST_DESCRIBE_ENUM(EnemyCallbackType, Hit, HitFinish, BossLeftStep, BossRightStep, BossDeathFall, BossEnterFall,
                    BossKick, BossEnterFallFinished, ReloadFinished, LeftHit, RightHit)

}
