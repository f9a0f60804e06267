#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/core/Matrix.h"
#include "engine/render/ShaderProgram.h"

namespace Engine {

class MeshRenderer;
class StillRoom;
class WorldLight;
struct View;

// What the sun can't see. Rooms stand still: their shadows are drawn once into a map of the whole room. Each frame
// takes the part that the camera sees and adds whatever moves.
class ShadowMap {
public:
    explicit ShadowMap(int size);  // pixels a side
    ~ShadowMap();
    ShadowMap(const ShadowMap&) = delete;
    ShadowMap& operator=(const ShadowMap&) = delete;

    // Answers how many draw calls it took.
    int Draw(const View& view, const WorldLight& light);

    const Matrix4& FromWorld() const { return fromWorld; }  // to texture coordinates and depth
    unsigned Texture() const { return frame.texture; }
    Vector2 TapDistance() const { return tapDistance; }

private:
    struct Map {
        unsigned texture = 0, framebuffer = 0;
        int width = 0, height = 0;
        void Make(int newWidth, int newHeight);
        void Release();
    };

    // Boxes in the light's own space: x and y where a ray meets the floor, z along the rays.
    Bounds Seen(const View& view) const;
    void Fit(const Bounds& seen, const Bounds& whole);
    Matrix4 ToMap(Vector2 corner, const Map& map) const;
    int DrawStill();
    int DrawMoving(const View& view);
    void AddCaster(const MeshRenderer& renderer, const Matrix4& toMap);

    int size;
    Map still, frame;
    ShaderProgram program;
    int toMapUniform;
    unsigned layout = 0, points = 0, indices = 0;
    std::vector<Vector3> movingPoints;
    std::vector<std::uint32_t> movingTriangles;

    std::vector<StillRoom*> rooms;
    std::vector<std::pair<std::int64_t, Matrix4>> drawnRooms;
    Vector3 drawnDirection;
    Matrix4 toLight, fromWorld;
    Vector2 texel, drawnTexel, stillCorner, frameCorner, tapDistance;
    float nearest = 0, farthest = 1;
};

}
