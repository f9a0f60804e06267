#pragma once

#include "engine/render/MeshRenderer.h"

namespace Engine {

// Shows a mesh that bends with its bones.
class SkinnedMeshRenderer final : public MeshRenderer {
public:
    // In the order of the model's skin.
    const std::vector<Ref<SceneObject>>& Bones() const { return bones; }
    void SetBones(std::vector<Ref<SceneObject>> newBones, Model& newModel);

    // From a point of the mesh to the world, for each bone, in the pose of this moment.
    std::vector<Matrix4> BoneMatrices() const;
    // Follows the pose.
    Bounds WorldBounds() const override;

private:
    std::vector<Ref<SceneObject>> bones;
    Ref<Model> model;
    BOOST_DESCRIBE_CLASS(SkinnedMeshRenderer, (MeshRenderer), (), (), (bones, model))
};

}
