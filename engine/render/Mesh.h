#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

#include "engine/render/Model.h"

namespace Engine {

class GpuMesh;

// A surface of triangles that renderers show. "figures/hero/Skin" is what the node Skin of the model figures/hero has.
// Others are made at run time:
//
//     mesh.SetVertices(corners);
//     mesh.SetTriangles(indices);   // clockwise triangles face the viewer
class Mesh : public Asset {
public:
    Mesh();
    explicit Mesh(const Model::Mesh& shape);  // which must outlive it
    ~Mesh() override;

    // Replaces what was there. Values for single corners can be left out.
    void Clear();
    void SetVertices(std::vector<Vector3> positions);
    void SetTriangles(std::vector<std::uint32_t> indices);
    void SetColors(std::vector<Color> colors);
    void SetTextureCoordinates(std::vector<Vector2> coordinates);

    const Model::Mesh& Shape() const { return shared ? *shared : own; }
    const std::vector<Vector2>& TextureCoordinates() const { return textureCoordinates; }
    const Bounds& LocalBounds() const { return Shape().bounds; }  // of all vertices, right after they are set

    // For the renderer. The boxes are around what each bone carries, empty for bones that carry nothing.
    const std::vector<std::optional<Bounds>>& BoundsOfBones();
    GpuMesh& OnGraphicsCard();

    // The two bones that carry a point most; the weights add up to 1.
    struct TwoBones {
        std::array<std::uint8_t, 2> joints{0, 0};
        std::array<float, 2> weights{1, 0};
    };
    static TwoBones BonesOf(const Model::Mesh& shape, std::size_t point);
    // The bare surface, with each point once.
    struct Caster {
        std::vector<Vector3> points;
        std::vector<TwoBones> bones;  // empty when nothing bends it
        std::vector<std::uint32_t> triangles;
    };
    const Caster& ShadowCaster();

private:
    Model::Mesh& Changing();

    const Model::Mesh* shared = nullptr;
    Model::Mesh own;
    std::vector<Vector2> textureCoordinates;
    std::vector<std::optional<Bounds>> boundsOfBones;
    std::optional<Caster> caster;
    std::unique_ptr<GpuMesh> gpu;
};

}
