#pragma once

#include "engine/physics/Collider.h"
#include "engine/render/Mesh.h"

namespace Engine {

class TriangleTree;

// The triangles of a mesh, for scenery that no few boxes describe. It is a surface and not a body: whoever is wholly
// inside doesn't touch it. Moving it is dear.
class MeshCollider final : public Collider {
public:
    void SetSurface(Mesh* newMesh);

protected:
    PhysicsShape MakeShape() const override;

private:
    Ref<Mesh> mesh;
    mutable std::shared_ptr<const TriangleTree> tree;  // as it was made last, and where
    mutable Matrix4 treePlace;
    BOOST_DESCRIBE_CLASS(MeshCollider, (Collider), (), (), (mesh))
};

}
