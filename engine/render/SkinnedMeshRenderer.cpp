/*
 * Poses a mesh by its bones: BoneMatrices combines each bone's place with its inverse bind matrix,
 * and WorldBounds moves the box of each bone by the same matrices.
 */
#include "engine/render/SkinnedMeshRenderer.h"

#include <optional>

#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(SkinnedMeshRenderer)

void SkinnedMeshRenderer::SetBones(std::vector<Ref<SceneObject>> newBones, Model& newModel) {
    bones = std::move(newBones);
    model = &newModel;
}

std::vector<Matrix4> SkinnedMeshRenderer::BoneMatrices() const {
    std::vector<Matrix4> matrices(bones.size());
    // An empty reference keeps its default matrix, so the indices still match the skin. Every bone
    // that is set needs an entry in inverseBind.
    for (std::size_t i = 0; i < bones.size(); ++i)
        if (bones[i]) matrices[i] = bones[i]->ToWorld() * model->skin.inverseBind[i];
    return matrices;
}

Bounds SkinnedMeshRenderer::WorldBounds() const {
    if (!CurrentMesh() || !model) return MeshRenderer::WorldBounds();
    const std::vector<std::optional<Bounds>>& parts = CurrentMesh()->BoundsOfBones();
    std::vector<Matrix4> matrices = BoneMatrices();
    std::optional<Bounds> whole;
    for (std::size_t i = 0; i < std::min(parts.size(), matrices.size()); ++i) {
        if (!parts[i]) continue;
        Bounds part = parts[i]->Transformed(matrices[i]);
        if (whole) whole->Include(part);
        else whole = part;
    }
    // Without a single box from the bones, an empty box at the object is the answer.
    return whole.value_or(Bounds{Object().Position(), {}});
}

}
