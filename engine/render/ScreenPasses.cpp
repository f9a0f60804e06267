/*
 * Runs passes over a whole picture with a single triangle: a plain copy, a copy with smoothed
 * edges, and lines where the depth jumps. Each method puts its program in use and sets the
 * uniforms first, then Cover sets the drawing state, binds the picture and draws. The two copies
 * write to whatever is bound, while AddOutlines goes through the second framebuffer and ends with
 * the given picture bound.
 */
#include "engine/render/ScreenPasses.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/render/Material.h"

namespace Engine {

namespace {

// One triangle that covers everything.
constexpr const char* VertexSource = R"(
out vec2 at;
void main() {
    vec2 corner = vec2(float(gl_VertexID & 1), float(gl_VertexID >> 1)) * 2.0;
    at = corner;
    gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0);
}
)";

// The triangle's corners lie at (0,0), (2,0) and (0,2) in texture coordinates, so the visible part
// runs from 0 to 1.
constexpr const char* CopySource = R"(
uniform sampler2D picture;
in vec2 at;
out vec4 result;
void main() { result = texture(picture, at); }
)";

// Where brightness jumps, the pixel takes in some of its neighbours along the edge.
constexpr const char* SmoothSource = R"(
uniform sampler2D picture;
uniform vec2 pixel;
in vec2 at;
out vec4 result;

// Against a transparent ground edges count as well.
float Brightness(vec4 color) { return dot(color, vec4(0.3, 0.59, 0.11, 0.5)); }

void main() {
    vec4 middle = texture(picture, at);
    float up = Brightness(textureOffset(picture, at, ivec2(0, 1)));
    float down = Brightness(textureOffset(picture, at, ivec2(0, -1)));
    float right = Brightness(textureOffset(picture, at, ivec2(1, 0)));
    float left = Brightness(textureOffset(picture, at, ivec2(-1, 0)));
    float own = Brightness(middle);
    float brightest = max(max(max(up, down), max(left, right)), own);
    float darkest = min(min(min(up, down), min(left, right)), own);
    if (brightest - darkest > 0.07) {
        vec2 along = vec2(up - down, left - right);
        along /= max(min(abs(along.x), abs(along.y)), (brightest - darkest) * 0.125 + 0.004);
        along = clamp(along, -3.0, 3.0) * pixel;
        middle = 0.5 * (texture(picture, at + along * 0.17) + texture(picture, at - along * 0.17));
        vec4 wider = 0.5 * middle + 0.25 * (texture(picture, at + along * 0.5) + texture(picture, at - along * 0.5));
        float brightness = Brightness(wider);
        if (brightness >= darkest && brightness <= brightest) middle = wider;
    }
    result = middle;
}
)";

// Depth is turned back into distance, as it isn't spread evenly: with planes at 1 and 100, depth 0
// gives 1 and depth 1 gives 100. Only neighbours nearer than the pixel itself count, so the line
// falls on what is behind. Dividing by the own distance makes the threshold a share of it: at
// 0.04, a pixel at 10 beside one at 9 has a jump of 0.1, beyond 0.08, and gets the full line.
constexpr const char* OutlineSource = R"(
uniform sampler2D picture;
uniform sampler2D depths;
uniform vec2 reach;
uniform vec4 lineColor;
uniform float threshold;
uniform vec2 planes;  // near and far
in vec2 at;
out vec4 result;

float DistanceAt(vec2 point) {
    float depth = texture(depths, point).r * 2.0 - 1.0;
    return 2.0 * planes.x * planes.y / (planes.y + planes.x - depth * (planes.y - planes.x));
}

void main() {
    float own = DistanceAt(at);
    float jump = 0.0;
    for (int i = 0; i < 4; ++i) {
        vec2 way = i < 2 ? vec2(float(i) * 2.0 - 1.0, 0.0) : vec2(0.0, float(i) * 2.0 - 5.0);
        jump = max(jump, own - DistanceAt(at + way * reach));
    }
    float line = smoothstep(threshold, threshold * 2.0, jump / own) * lineColor.a;
    result = vec4(mix(texture(picture, at).rgb, lineColor.rgb, line), 1.0);
}
)";

// Needs its program in use already. Depth test, blending and culling stay off afterwards, so later
// drawing has to switch on what it needs.
void Cover(unsigned picture) {
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, picture);
    // No attributes are read: the vertex shader makes the corners from gl_VertexID.
    glBindVertexArray(0);
    glDrawArrays(GL_TRIANGLES, 0, 3);
}

}

ScreenPasses::ScreenPasses()
    : copy("Copy", "", VertexSource, CopySource),
      smooth("Smooth edges", "", VertexSource, SmoothSource),
      outline("Outlines", "", VertexSource, OutlineSource) {}

void ScreenPasses::Copy(unsigned picture) const {
    copy.Use();
    Cover(picture);
}

void ScreenPasses::CopySmoothly(unsigned picture, int width, int height) const {
    smooth.Use();
    glUniform2f(smooth.Find("pixel"), 1.0f / static_cast<float>(width), 1.0f / static_cast<float>(height));
    Cover(picture);
}

void ScreenPasses::AddOutlines(Framebuffer& picture, const Material& material, bool atHalfSize, float nearPlane,
                               float farPlane) {
    // Halves are rounded down but never get below 8: 1281 becomes 640, and 10 becomes 8.
    int width = picture.Width(), height = picture.Height();
    if (atHalfSize) {
        width = std::max(width / 2, 8);
        height = std::max(height / 2, 8);
    }
    // A picture can't be read while it is being drawn to, so the result is made in the second
    // framebuffer.
    second.Bind(width, height);
    outline.Use();
    glUniform1i(outline.Find("depths"), 1);
    // The depth goes to unit 1 because Cover uses unit 0 for the colours.
    glActiveTexture(GL_TEXTURE1);
    glBindTexture(GL_TEXTURE_2D, picture.DepthTexture());
    float reach = material.FloatOf("_OutlineWidth");
    // The width counts pixels of the second picture. At half size a width of 1 therefore reaches
    // two pixels of the full one.
    glUniform2f(outline.Find("reach"), reach / static_cast<float>(width), reach / static_cast<float>(height));
    glUniform1f(outline.Find("threshold"), material.FloatOf("_DepthThreshold"));
    glUniform2f(outline.Find("planes"), nearPlane, farPlane);
    ShaderProgram::Set(outline.Find("lineColor"), material.ColorOf("_OutlineColor"));
    Cover(picture.ColorTexture());
    // Without binding the picture again, the copy would read and write the second one. As Cover
    // turns the depth test off, no depth is written, and the picture's own depth stays as it was
    // for what is drawn later.
    picture.Bind(picture.Width(), picture.Height());
    Copy(second.ColorTexture());
}

}
