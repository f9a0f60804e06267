#pragma once

namespace Tolvane {

class BaseEnemyBehavior;

// Hears which enemy a detector has chosen; none when it has lost the last one.
class IEnemyDetector {
public:
    virtual ~IEnemyDetector() = default;
    virtual void OnCloseEnemyChanged(BaseEnemyBehavior* enemy) = 0;
};

}
