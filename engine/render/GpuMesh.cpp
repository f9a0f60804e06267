/*
 * Turns a mesh into one vertex buffer and one index buffer, with the outline appended behind the
 * skin in both. The constructor packs each point with SkinPoint, lets OutlineBuilder add its
 * points and triangles, uploads the result and records the vertex layout in a vertex array. Draw
 * then chooses between skin alone and skin with outline by the number of indices. The GL objects
 * are tied to the context they were made in, so a caller has to ask IsLost before drawing.
 */
#include "engine/render/GpuMesh.h"

#include <GLES3/gl3.h>

#include <cstring>
#include <map>

#include "engine/device/Window.h"
#include "engine/render/Mesh.h"

namespace Engine {

namespace {

// The layout as the graphics card reads it: DescribeVertices passes on the offsets of these
// fields, so a change here needs one there too.
struct Vertex {
    Vector3 position;
    std::array<std::uint8_t, 4> color{255, 255, 255, 255};
    std::array<std::int8_t, 4> normal{0, 127, 0, 0};  // last: 0 matt, 64 shiny, 127 glow, -127 a point of the line
    std::array<std::uint8_t, 2> joints{0, 0}, weights{255, 0};
};

// Clamped first, so the result stays within -127 and 127 and fits a signed byte. 0.5 becomes 64,
// as 63.5 is rounded away from zero.
std::int8_t Byte(float value) { return static_cast<std::int8_t>(std::lround(Clamp(value, -1, 1) * 127)); }

Vertex SkinPoint(const Model::Mesh& shape, std::size_t i) {
    Vertex vertex{shape.positions[i]};
    if (i < shape.colors.size()) vertex.color = shape.colors[i];
    if (i < shape.normals.size()) {
        Vector3 normal = shape.normals[i];
        vertex.normal = {Byte(normal.x), Byte(normal.y), Byte(normal.z), 0};
    }
    // Only the fourth number, the kind of surface, is taken here; the first three are the
    // direction of the line, which PointFor uses.
    if (i < shape.outlines.size()) vertex.normal[3] = shape.outlines[i][3];
    if (!shape.joints.empty()) {
        Mesh::TwoBones bones = Mesh::BonesOf(shape, i);
        // The second weight is the rest, so that both add up to exactly 255 despite rounding: 0.6
        // gives 153 and 102.
        auto share = static_cast<std::uint8_t>(std::lround(bones.weights[0] * 255));
        vertex.joints = bones.joints;
        vertex.weights = {share, static_cast<std::uint8_t>(255 - share)};
    }
    return vertex;
}

// Corners of the skin that share a point share one of the line, or it would tear at hard edges.
class OutlineBuilder {
public:
    OutlineBuilder(const Model::Mesh& shape, std::vector<Vertex>& vertices) : shape(shape), vertices(vertices) {}

    void AddTo(std::vector<std::uint32_t>& indices) {
        auto hasLine = [&](std::uint32_t i) {
            const auto& way = shape.outlines[i];
            return way[0] != 0 || way[1] != 0 || way[2] != 0;
        };
        for (std::size_t i = 0; i + 2 < shape.indices.size(); i += 3) {
            std::uint32_t a = shape.indices[i], b = shape.indices[i + 1], c = shape.indices[i + 2];
            // A triangle is left out only if none of its corners has a direction; one such corner
            // is enough to keep it.
            if (!hasLine(a) && !hasLine(b) && !hasLine(c)) continue;
            // Swapping two corners reverses the winding, so the line shows its faces where the
            // skin hides them.
            for (std::uint32_t corner : {a, c, b}) indices.push_back(PointFor(corner));
        }
    }

private:
    using Key = std::array<std::uint32_t, 5>;

    std::uint32_t PointFor(std::uint32_t corner) {
        Vertex vertex = SkinPoint(shape, corner);
        const auto& way = shape.outlines[corner];
        vertex.normal = {way[0], way[1], way[2], -127};
        // Position in three words, direction in one, joints and weights in the last. Colour is not
        // part of it, so corners that differ only in colour share a point with the colour of the
        // first.
        Key key;
        std::memcpy(key.data(), &vertex.position, 12);
        std::memcpy(&key[3], vertex.normal.data(), 4);
        std::memcpy(&key[4], vertex.joints.data(), 4);
        // The number the point would get if new. For a known key emplace changes nothing and
        // returns the earlier entry.
        auto [entry, isNew] = known.emplace(key, static_cast<std::uint32_t>(vertices.size()));
        if (isNew) vertices.push_back(vertex);
        return entry->second;
    }

    const Model::Mesh& shape;
    std::vector<Vertex>& vertices;
    std::map<Key, std::uint32_t> known;
};

// Needs the vertex array and the vertex buffer bound, because GL stores the current buffer with
// each attribute.
void DescribeVertices(bool isSkinned) {
    auto field = [](GLuint place, GLint count, GLenum type, bool isFraction, std::size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, isFraction, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    field(0, 3, GL_FLOAT, false, offsetof(Vertex, position));
    field(1, 4, GL_UNSIGNED_BYTE, true, offsetof(Vertex, color));
    field(2, 4, GL_BYTE, true, offsetof(Vertex, normal));
    if (!isSkinned) return;
    // Joints arrive as whole numbers, while the weights are scaled so that 255 becomes 1.
    field(3, 2, GL_UNSIGNED_BYTE, false, offsetof(Vertex, joints));
    field(4, 2, GL_UNSIGNED_BYTE, true, offsetof(Vertex, weights));
}

}

GpuMesh::GpuMesh(const Mesh& mesh) : context(Window::ContextNumber()), isSkinned(!mesh.Shape().joints.empty()) {
    const Model::Mesh& shape = mesh.Shape();
    std::vector<Vertex> points;
    for (std::size_t i = 0; i < shape.positions.size(); ++i) points.push_back(SkinPoint(shape, i));
    std::vector<std::uint32_t> corners = shape.indices;
    skinCount = static_cast<int>(corners.size());
    if (!shape.outlines.empty()) OutlineBuilder(shape, points).AddTo(corners);
    // With 300 indices of skin and 540 in the list after AddTo, 240 belong to the line.
    outlineCount = static_cast<int>(corners.size()) - skinCount;

    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(1, &vertices);
    glBindBuffer(GL_ARRAY_BUFFER, vertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(points.size() * sizeof(Vertex)), points.data(),
                 GL_STATIC_DRAW);
    DescribeVertices(isSkinned);
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(corners.size() * 4), corners.data(), GL_STATIC_DRAW);
    // Unbound so that a later binding of an index buffer doesn't end up in this layout.
    glBindVertexArray(0);
}

GpuMesh::~GpuMesh() {
    if (IsLost()) return;
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(1, &vertices);
    glDeleteBuffers(1, &indices);
}

bool GpuMesh::IsLost() const { return context != Window::ContextNumber(); }

void GpuMesh::Draw(bool withOutline, int copies) const {
    glBindVertexArray(layout);
    // The skin comes first in the list, so leaving out the line just means stopping earlier.
    int count = skinCount + (withOutline ? outlineCount : 0);
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, nullptr, copies);
}

}
