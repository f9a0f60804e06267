/*
 * Keeps one navigation mesh and a list of listeners in static state. Init binds the surface,
 * RecalculateNavMesh bakes it and then calls the listeners, and InvokeOrSubscribe either calls
 * back at once or adds to the list. After Reset the mesh counts as not ready.
 */
#include "game/world/level/NavMeshController.h"

#include "engine/navigation/NavigationSurface.h"

namespace Tolvane {

using namespace Engine;

void NavMeshController::Init(SceneObject& levelObject) {
    surface = &levelObject.GetOrAddComponent<NavigationSurface>();
    waiting.clear();
}

void NavMeshController::RecalculateNavMesh(const std::function<void()>& callback) {
    // Somebody who is told that the mesh is ready may ask for it again.
    if (isRecalculating || !surface) return;
    isRecalculating = true;
    surface->Bake();
    isNavMeshCalculated = true;
    // Reset has already lowered both flags here, so the event and the callback are skipped along
    // with the remaining listeners.
    if (!TellWhoWaits()) return;
    isRecalculating = false;
    OnNavMeshRecalculated.Raise();
    if (callback) callback();
}

void NavMeshController::ForceActivation() {
    if (!isNavMeshCalculated) RecalculateNavMesh();
}

bool NavMeshController::TellWhoWaits() {
    // They may register others or clear the list.
    for (int before = resets; const std::function<void()>& tell : std::vector(waiting)) {
        tell();
        // A listener may reset and bake again, which leaves isNavMeshCalculated true, so only the
        // counter shows it.
        if (resets != before) return false;
    }
    return true;
}

void NavMeshController::InvokeOrSubscribe(INavMeshAgent* agent) {
    InvokeOrSubscribe([agent = Ref<INavMeshAgent>(agent)] {
        if (agent) agent->OnNavMeshUpdated();
    });
}

void NavMeshController::InvokeOrSubscribe(std::function<void()> callback) {
    if (isNavMeshCalculated) callback();
    else waiting.push_back(std::move(callback));
}

void NavMeshController::ClearAgents() { waiting.clear(); }

void NavMeshController::Reset() {
    ++resets;
    isRecalculating = isNavMeshCalculated = false;
    waiting.clear();
}

}
