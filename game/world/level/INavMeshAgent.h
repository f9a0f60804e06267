#pragma once

#include "engine/core/Reference.h"

namespace Tolvane {

// Is told when the navigation mesh of the room is ready.
class INavMeshAgent {
public:
    virtual ~INavMeshAgent() = default;
    virtual void OnNavMeshUpdated() = 0;
};

}
