/*
 * Tells agents and callbacks when the navigation mesh counts as ready. InvokeOrSubscribe answers
 * at once if it is, and otherwise queues the caller until OnRecalculationFinished. A recalculation
 * finishes within its own call, and Reset closes the gate again.
 */
#include "game/level/NavMeshController.h"

#include "engine/scene/SceneObject.h"

namespace Tolvane {

void NavMeshController::Init(Engine::SceneObject& levelObject) {
    level = &levelObject;
    waiting.clear();
}

void NavMeshController::RecalculateNavMesh(std::function<void()> callback) {
    // Stops a listener that asks for a recalculation while it is being told from starting an
    // endless round; the callback of such a nested request is not called.
    if (navMeshRecalculating) return;
    navMeshRecalculating = true;
    OnRecalculationFinished();
    if (callback) callback();
}

void NavMeshController::OnRecalculationFinished() {
    // Set before the round, so that whoever registers during it is answered at once instead of
    // joining the list.
    isNavMeshCalculated = true;
    // Whoever is told may register others or clear the list.
    for (const Waiting& entry : std::vector(waiting)) {
        if (entry.callback) entry.callback();
        else if (entry.agent) entry.agent->OnNavMeshUpdated();
    }
    // Lowered before the event, so that its listeners may ask for a new recalculation.
    navMeshRecalculating = false;
    OnNavMeshRecalculated.Raise();
}

void NavMeshController::InvokeOrSubscribe(INavMeshAgent* agent) {
    if (isNavMeshCalculated) agent->OnNavMeshUpdated();
    else waiting.push_back({agent, nullptr});
}

void NavMeshController::InvokeOrSubscribe(std::function<void()> callback) {
    if (isNavMeshCalculated) callback();
    else waiting.push_back({nullptr, std::move(callback)});
}

void NavMeshController::ForceActivation() {
    if (!isNavMeshCalculated) OnRecalculationFinished();
}

void NavMeshController::ClearAgents() { waiting.clear(); }

void NavMeshController::Reset() {
    navMeshRecalculating = false;
    isNavMeshCalculated = false;
    waiting.clear();
}

}
