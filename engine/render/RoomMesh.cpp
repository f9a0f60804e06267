/*
 * Keeps a room's baked geometry on the graphics card as two vertex arrays, one for the visible
 * skin and one for what throws shadows. Positions are stored as 16-bit parts of the way through
 * the bounds: PlaceOf packs them and FromPlace gives the matrix that unpacks them. Both draw
 * methods go through Send, which uploads once for each graphics context and again when the context
 * number has changed.
 */
#include "engine/render/RoomMesh.h"

#include <GLES3/gl3.h>

#include "engine/device/Window.h"

namespace Engine {

namespace {

template <class Data>
void SendBuffer(GLenum kind, unsigned& buffer, const std::vector<Data>& data) {
    glGenBuffers(1, &buffer);
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(data.size() * sizeof(Data)), data.data(), GL_STATIC_DRAW);
}

// The fields are normalised, so a short of 65535 or a byte of 255 reaches the shader as 1.
void DescribeField(GLuint place, GLint count, GLenum type, std::size_t stride, std::size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, count, type, GL_TRUE, static_cast<GLsizei>(stride),
                          reinterpret_cast<const void*>(offset));
}

}

RoomMesh::~RoomMesh() {
    // Buffer names belong to the context that made them. In another one the same numbers may stand
    // for other objects, which must not be deleted.
    if (context != Window::ContextNumber()) return;
    for (Buffers* buffers : {&skin, &caster}) {
        glDeleteVertexArrays(1, &buffers->layout);
        glDeleteBuffers(1, &buffers->points);
        glDeleteBuffers(1, &buffers->indices);
    }
}

RoomMesh::Place RoomMesh::PlaceOf(Vector3 position) const {
    Vector3 from = position - bounds.Low(), size = bounds.Size();
    auto part = [](float value, float whole) {
        // With bounds from 2 to 6, a value of 3 is 1 into a size of 4: 0.25 * 65535 rounds to
        // 16384. The lower limit keeps a flat side from dividing by zero, and what lies outside
        // the bounds is put on their edge.
        return static_cast<std::uint16_t>(std::lround(Clamp01(value / std::max(whole, 1e-6f)) * 65535));
    };
    return {part(from.x, size.x), part(from.y, size.y), part(from.z, size.z), 0};
}

Matrix4 RoomMesh::FromPlace() const { return Matrix4::Compose(bounds.Low(), Quaternion::Identity, bounds.Size()); }

void RoomMesh::Send() {
    if (context == Window::ContextNumber()) return;
    context = Window::ContextNumber();
    glGenVertexArrays(1, &skin.layout);
    glBindVertexArray(skin.layout);
    SendBuffer(GL_ARRAY_BUFFER, skin.points, points);
    DescribeField(0, 3, GL_UNSIGNED_SHORT, sizeof(Point), offsetof(Point, place));
    DescribeField(1, 4, GL_UNSIGNED_BYTE, sizeof(Point), offsetof(Point, inShade));
    DescribeField(2, 4, GL_UNSIGNED_BYTE, sizeof(Point), offsetof(Point, inSun));
    // A vertex array remembers its index buffer, so this has to happen while the layout is bound.
    SendBuffer(GL_ELEMENT_ARRAY_BUFFER, skin.indices, triangles);

    glGenVertexArrays(1, &caster.layout);
    glBindVertexArray(caster.layout);
    SendBuffer(GL_ARRAY_BUFFER, caster.points, casterPoints);
    DescribeField(0, 3, GL_UNSIGNED_SHORT, sizeof(Place), 0);
    SendBuffer(GL_ELEMENT_ARRAY_BUFFER, caster.indices, casterTriangles);
}

void RoomMesh::Draw() {
    Send();
    glBindVertexArray(skin.layout);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(triangles.size()), GL_UNSIGNED_INT, nullptr);
}

void RoomMesh::DrawCaster() {
    Send();
    glBindVertexArray(caster.layout);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(casterTriangles.size()), GL_UNSIGNED_INT, nullptr);
}

}
