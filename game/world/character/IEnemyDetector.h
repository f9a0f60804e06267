#pragma once

namespace Tolvane {

class BaseEnemyBehavior;

// Whom a detector chooses targets for. He hears which one it is; none when it has lost the last one.
class IEnemyDetector {
public:
    virtual ~IEnemyDetector() = default;
    virtual void OnCloseEnemyChanged(BaseEnemyBehavior* enemy) = 0;
    virtual bool CanHit(const BaseEnemyBehavior& enemy) const = 0;
};

}
