#pragma once

namespace Tolvane {

// Whatever has a health bar.
class IHealth {
public:
    virtual ~IHealth() = default;
    virtual float CurrentHealth() const = 0;
    virtual float MaxHealth() const = 0;
};

}
