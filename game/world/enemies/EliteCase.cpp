/*
 * Switches an enemy between his elite and regular looks by giving the renderer of each pair a mesh
 * and an outline colour. Both switches call Validate first, so their loops can rely on a renderer
 * and two meshes.
 */
#include "game/world/enemies/EliteCase.h"

#include "engine/core/Log.h"

namespace Tolvane {

using namespace Engine;

namespace {

const Color RegularLine = Color::Hex("#2B1838"), EliteLine = Color::Hex("#B86A00");

void Show(MeshRenderer& renderer, Mesh* mesh, const Color& line) {
    renderer.SetMesh(mesh);
    renderer.SetOutline(renderer.OutlineWidth(), line);
}

}

void EliteCase::Validate() {
    if (std::exchange(isValidated, true)) return;
    // The simple mesh is filled in first because the elite one falls back on it. A pair with
    // neither shows the renderer's present mesh in both looks.
    std::erase_if(pairs, [](MeshPair& pair) {
        if (!pair.renderer) {
            Log::Warning("[Enemy Behavior] Removed invalid Elite Case skinned mesh pair without renderer.");
            return true;
        }
        if (!pair.simpleMesh) pair.simpleMesh = pair.renderer->CurrentMesh();
        if (!pair.eliteMesh) pair.eliteMesh = pair.simpleMesh;
        if (pair.eliteMesh && pair.simpleMesh) return false;
        Log::Warning("[Enemy Behavior] Removed invalid Elite Case skinned mesh pair without mesh fallback.");
        return true;
    });
}

void EliteCase::SetElite() {
    Validate();
    for (const MeshPair& pair : pairs) Show(*pair.renderer, pair.eliteMesh.Get(), EliteLine);
}

void EliteCase::SetRegular() {
    Validate();
    for (const MeshPair& pair : pairs) Show(*pair.renderer, pair.simpleMesh.Get(), RegularLine);
}

}
