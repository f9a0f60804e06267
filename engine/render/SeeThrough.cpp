/*
 * Gathers see-through geometry in one SeeThroughList and draws it with a single indexed call. Draw
 * and DrawWithSpots collect it from the renderers a view can see, DrawOnScreen from the particle
 * systems it is given. Each starts the list anew, fills it, sets the depth test and hands a matrix
 * to Send, which uploads points and sorted triangles and answers 1, or 0 when there are none.
 */
#include "engine/render/SeeThrough.h"

#include <GLES3/gl3.h>

#include "engine/render/MeshRenderer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/View.h"

namespace Engine {

namespace {

constexpr const char* VertexSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;
uniform mat4 toClip;
out mediump vec4 shown;
void main() {
    gl_Position = toClip * vec4(position, 1.0);
    shown = color;
}
)";

constexpr const char* FragmentSource = R"(
in mediump vec4 shown;
out mediump vec4 result;
void main() { result = shown; }
)";

}

SeeThrough::SeeThrough()
    : program("See through", "", VertexSource, FragmentSource), toClipUniform(program.Find("toClip")) {
    using Point = SeeThroughList::Point;
    glGenVertexArrays(1, &layout);
    glBindVertexArray(layout);
    glGenBuffers(1, &points);
    glBindBuffer(GL_ARRAY_BUFFER, points);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Point), nullptr);
    glEnableVertexAttribArray(1);
    glVertexAttribPointer(1, 4, GL_UNSIGNED_BYTE, true, sizeof(Point),
                          reinterpret_cast<const void*>(offsetof(Point, color)));
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    // The layout is let go before anyone else binds an index buffer, which would otherwise replace
    // the one it remembers.
    glBindVertexArray(0);
}

SeeThrough::~SeeThrough() {
    // The program was made in the same constructor as the buffers, so its context tells whether
    // they still exist.
    if (program.IsLost()) return;
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(1, &points);
    glDeleteBuffers(1, &indices);
}

int SeeThrough::Draw(const View& view) {
    Collect(view);
    // Solid things in front still hide see-through ones; Send only stops the writing of depth.
    glEnable(GL_DEPTH_TEST);
    return Send(view.toClip);
}

int SeeThrough::DrawWithSpots(const View& view) {
    Collect(view);
    AddSpots(view);
    glEnable(GL_DEPTH_TEST);
    return Send(view.toClip);
}

void SeeThrough::Collect(const View& view) {
    list.Begin(view.right, view.up, view.eye, view.pixelSlope);
    for (Renderer* renderer : Renderer::All()) {
        // Layers are bits: layer 3 is drawn when the mask contains 8.
        if (!(view.layers >> renderer->Object().Layer() & 1) || !renderer->IsSeeThrough()) continue;
        if (!view.Sees(renderer->WorldBounds())) continue;
        renderer->AddTo(list);
        renderer->MarkDrawn();
    }
}

void SeeThrough::AddSpots(const View& view) {
    // The height is below the limit for floor signs in SeeThroughList, so in views with a pixel
    // slope the spots are drawn before everything that stands higher.
    constexpr float Height = 0.02f, Strength = 0.5f;
    const Color color = Color::Hex("#2B1838").WithAlpha(Strength);
    for (Renderer* renderer : Renderer::All()) {
        auto* shown = dynamic_cast<MeshRenderer*>(renderer);
        if (!shown || !shown->HasOutline() || !shown->CastsShadow() || !(view.layers >> shown->Object().Layer() & 1))
            continue;
        Bounds bounds = shown->WorldBounds();
        if (!view.Sees(bounds)) continue;
        // The smaller side decides, so a long thing doesn't get a huge spot: extents of 0.5 and
        // 0.3 give a radius of 0.33.
        float radius = std::min(bounds.extents.x, bounds.extents.z) * 1.1f;
        std::array<Vector3, 20> rim;
        for (std::size_t i = 0; i < rim.size(); ++i) {
            // The 20 points are 18 degrees apart. The last one isn't a repeat of the first, since
            // AddFan closes the circle itself.
            float turn = 2 * Pi * static_cast<float>(i) / static_cast<float>(rim.size());
            rim[i] = bounds.center.WithY(Height) + Vector3{std::sin(turn), 0, std::cos(turn)} * radius;
        }
        list.BeginPart(bounds.center.WithY(Height));
        list.AddFan(bounds.center.WithY(Height), color, rim, color.WithAlpha(0), false);
    }
}

int SeeThrough::DrawOnScreen(const std::vector<ParticleSystem*>& systems, Vector2 screen) {
    // A slope of 0 tells the list that sizes are in screen pixels and that there is no floor.
    list.Begin(Vector3::Right, Vector3::Up, {}, 0);
    for (ParticleSystem* system : systems) {
        system->AddTo(list);
        system->MarkDrawn();
    }
    // Maps pixels to -1 to 1 from the lower left corner: on a screen 800 wide, x = 400 becomes 400
    // * 2 / 800 - 1 = 0. The depth is flattened so that it can't clip anything.
    Matrix4 toClip;
    toClip.m[0] = 2 / screen.x;
    toClip.m[5] = 2 / screen.y;
    toClip.m[10] = 0;
    toClip.m[12] = toClip.m[13] = -1;
    glDisable(GL_DEPTH_TEST);
    return Send(toClip);
}

int SeeThrough::Send(const Matrix4& toClip) {
    const std::vector<std::uint32_t>& triangles = list.SortedTriangles();
    if (triangles.empty()) return 0;
    // See-through things must not hide each other by depth; their order does the work. Depth
    // writing stays off and blending stays on after this call.
    glDepthMask(GL_FALSE);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    // The list's colours are already multiplied by their strength. With alpha 0 the background is
    // kept whole and the colour is added, so glows and ordinary pictures share one call.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    program.Use();
    ShaderProgram::Set(toClipUniform, toClip);
    glBindVertexArray(layout);
    // Unlike the index buffer, this binding isn't part of the vertex array and has to be made for
    // the upload.
    glBindBuffer(GL_ARRAY_BUFFER, points);
    auto bytes = [](const auto& data) { return static_cast<GLsizeiptr>(data.size() * sizeof(data[0])); };
    glBufferData(GL_ARRAY_BUFFER, bytes(list.Points()), list.Points().data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, bytes(triangles), triangles.data(), GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(triangles.size()), GL_UNSIGNED_INT, nullptr);
    glBindVertexArray(0);
    return 1;
}

}
