#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Matrix.h"
#include "engine/scene/Asset.h"

namespace Engine {

// What a glTF file of content/models holds, turned into the engine's left-handed space: a tree of nodes, meshes, one
// skin and clips. "model:figures/hero" is the template made from it, with an object for every node.
class Model : public Asset {
public:
    struct Mesh {
        std::string name;
        std::vector<Vector3> positions, normals;
        std::vector<std::array<std::uint8_t, 4>> colors;  // sRGB; alpha: how open the point is to the sky
        std::vector<std::array<std::int8_t, 4>>
            outlines;  // way of the outline x 127 / 1.5; last: 0 matt, 64 shiny, 127 glow
        std::vector<std::array<std::uint8_t, 4>> joints, weights;  // empty when nothing bends it
        std::vector<std::uint32_t> indices;                        // clockwise triangles face the viewer
        Bounds bounds;
    };
    struct Node {
        std::string name;
        int parent = -1;
        Vector3 position;
        Quaternion rotation;
        Vector3 scale = Vector3::One;
        int mesh = -1;
        bool isSkinned = false;
        std::map<std::string, std::string> extras;  // as JSON text: line, lineColour, scale, box, file ...
        float Number(const char* extra, float otherwise) const;
        std::optional<Bounds> body;  // the box that stands for this bone when the figure falls
    };
    struct Skin {
        std::vector<int> joints;  // node numbers
        std::vector<Matrix4> inverseBind;
    };
    enum class Path { Position, Rotation, Scale };
    struct Channel {
        int node;
        Path path;
        std::vector<float> times;
        std::vector<float> values;  // 3 or 4 a key
    };
    struct ClipEvent {
        std::string name;
        float time;
    };
    struct Clip {
        std::string name;
        float length = 0;
        bool isLoop = false;
        std::string layer;              // "", "upper" or "additive"
        float speed = 0;                // metres a second at which the boots don't slide; 0: none
        std::vector<ClipEvent> events;  // in order of time; "Flash" where the figure lights up
        std::vector<Channel> channels;
    };

    std::vector<Node> nodes;  // parents before their children
    std::vector<Mesh> meshes;
    Skin skin;
    std::vector<Clip> clips;

    int FindNode(std::string_view name) const;
    const Clip* FindClip(std::string_view name) const;
};

}
