/*
 * Tells how an object's mesh is to be drawn and, when it is see-through, writes its points in
 * world space into a shared list. The first material alone decides about blending and outline.
 * AddTo needs that material to be there, which IsSeeThrough being true implies.
 */
#include "engine/render/MeshRenderer.h"

#include "engine/render/SeeThroughList.h"
#include "engine/render/Shader.h"
#include "engine/scene/ComponentType.h"

namespace Engine {

ENGINE_COMPONENT(MeshRenderer)

void MeshRenderer::SetOutline(float width, const Color& color) {
    outlineWidth = width;
    outlineColor = color;
}

bool MeshRenderer::IsSeeThrough() const {
    const Material* material = materials.empty() ? nullptr : materials.front().Get();
    return material && material->CurrentShader().kind == Shader::Kind::SeeThrough;
}

bool MeshRenderer::HasOutline() const {
    const Material* material = materials.empty() ? nullptr : materials.front().Get();
    // Without a material the width alone decides.
    return outlineWidth > 0 && (!material || material->DrawsOutline());
}

// Where the mesh looks away from the eye it is stronger, as a bubble is; rings run out towards the inside.
void MeshRenderer::AddTo(SeeThroughList& list) const {
    if (!mesh) return;
    const Model::Mesh& shape = mesh->Shape();
    const std::string& shader = materials.front()->ShaderName();
    bool isBubble = shader == "Tolv/Grenade Sphere FX", fadesInwards = shader == "Tolv/AimRing Radial Fade";
    Color tint = ValueOf("_BaseColor", Color::White) * ValueOf("_Color", Color::White);
    tint.a *= ValueOf("_Alpha", Color::White).r;
    const Matrix4& toWorld = Object().ToWorld();
    list.BeginPart(toWorld.Position());
    // The list may hold points of other parts already: with 100 there, corner 2 of this mesh
    // becomes 102.
    std::uint32_t first = static_cast<std::uint32_t>(list.Points().size());
    for (std::size_t i = 0; i < shape.positions.size(); ++i) {
        Vector3 point = toWorld.TransformPoint(shape.positions[i]);
        Color color = tint;
        // The fourth byte is replaced by 1, since it tells how open the point is to the sky and
        // mustn't thin the colour.
        if (i < shape.colors.size())
            color =
                color * Color{shape.colors[i][0] / 255.0f, shape.colors[i][1] / 255.0f, shape.colors[i][2] / 255.0f, 1};
        if (fadesInwards && i < mesh->TextureCoordinates().size()) color.a *= mesh->TextureCoordinates()[i].y;
        if (isBubble && i < shape.normals.size()) {
            Vector3 normal = toWorld.TransformDirection(shape.normals[i]).Normalized();
            // Seen head-on the product is 1 and alpha is multiplied by 0.3; at the rim it is 0 and
            // the factor 1.3.
            color.a *= 1.3f - std::fabs(Dot(normal, (list.Eye() - point).Normalized()));
        }
        list.AddPoint(point, color, false);
    }
    for (std::size_t i = 0; i + 2 < shape.indices.size(); i += 3)
        list.AddTriangle(first + shape.indices[i], first + shape.indices[i + 1], first + shape.indices[i + 2]);
}

Bounds MeshRenderer::WorldBounds() const {
    const Matrix4& toWorld = Object().ToWorld();
    // Without a mesh it is a box of no size at the object.
    return mesh ? mesh->LocalBounds().Transformed(toWorld) : Bounds{toWorld.Position(), {}};
}

}
