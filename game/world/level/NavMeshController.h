#pragma once

#include <functional>
#include <vector>

#include "engine/core/Event.h"
#include "game/world/level/INavMeshAgent.h"

namespace Engine {
class NavigationSurface;
class SceneObject;
}

namespace Tolvane {

using namespace Engine;

// The one walkable surface of the level, baked anew for every room.
class NavMeshController {
public:
    static void Init(SceneObject& levelObject);
    // Bakes what lies below the level object. When it returns the mesh is ready, and everybody who waited knows.
    static void RecalculateNavMesh(const std::function<void()>& callback = nullptr);
    static void ForceActivation();  // unless it is ready already

    // Now, when the mesh is ready; else after every bake until the next reset.
    static void InvokeOrSubscribe(INavMeshAgent* agent);
    static void InvokeOrSubscribe(std::function<void()> callback);

    static bool IsNavMeshCalculated() { return isNavMeshCalculated; }
    static void ClearAgents();
    static void Reset();  // also from within a bake: then nobody else hears of that one

    static inline Event<> OnNavMeshRecalculated;

private:
    // False when somebody who was told has reset it.
    static bool TellWhoWaits();

    static inline Ref<NavigationSurface> surface;
    static inline std::vector<std::function<void()>> waiting;
    static inline bool isNavMeshCalculated = false;
    static inline bool isRecalculating = false;
    static inline int resets = 0;
};

}
