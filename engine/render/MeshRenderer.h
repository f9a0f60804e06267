#pragma once

#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"

namespace Engine {

// Shows a mesh where its object stands.
class MeshRenderer : public Renderer {
public:
    Mesh* CurrentMesh() const { return mesh.Get(); }
    void SetMesh(Mesh* newMesh) { mesh = newMesh; }

    // Meshes of models know by themselves what throws a shadow; this switches it off for one object.
    bool CastsShadow() const { return castsShadow; }
    // A simpler mesh that is drawn into the shadow map instead; empty: the mesh itself.
    Mesh* ShadowMesh() const { return shadowMesh.Get(); }
    void SetShadowMesh(Mesh* simple) { shadowMesh = simple; }

    // Width of the line around it, in metres in the world; 0: none.
    float OutlineWidth() const { return outlineWidth; }
    void SetOutline(float width, const Color& color);
    const Color& OutlineColor() const { return outlineColor; }

    // Behind other figures its shape is seen through them in this colour; without alpha it is not.
    const Color& ShapeBehindFigures() const { return shapeBehindFigures; }
    void SetShapeBehindFigures(const Color& color) { shapeBehindFigures = color; }

    // By its material: blended with what is behind it, or solid, with light and shadow.
    bool IsSeeThrough() const override;
    bool IsSolid() const { return !IsSeeThrough(); }
    // Whether its material, too, lets the line be drawn.
    bool HasOutline() const;

    Bounds WorldBounds() const override;
    void AddTo(SeeThroughList& list) const override;

private:
    Ref<Mesh> mesh, shadowMesh;
    bool castsShadow = true;
    float outlineWidth = 0;
    Color outlineColor = Color::Hex("#2B1838"), shapeBehindFigures = Color::Clear;
    BOOST_DESCRIBE_CLASS(MeshRenderer, (Renderer), (), (),
                         (mesh, shadowMesh, castsShadow, outlineWidth, outlineColor, shapeBehindFigures))
};

}
