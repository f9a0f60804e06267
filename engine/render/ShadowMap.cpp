/*
 * Draws the depth that the sun sees, in two layers that share their pixel size and depth range.
 * Draw builds toLight first, then Seen and Fit choose the pixel size, the corners of both maps and
 * the depth range, which ToMap turns into matrices. DrawStill fills the large map of the rooms
 * only when its key changes; a window of it is copied into the frame's map, and DrawMoving adds
 * the moving casters on top. Fit has to run after the frame's map has its size and before both
 * draws, because ToMap reads what they set.
 */
#include "engine/render/ShadowMap.h"

#include <GLES3/gl3.h>

#include <algorithm>

#include "engine/render/RoomMesh.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/StillRoom.h"
#include "engine/render/Texture.h"
#include "engine/render/View.h"
#include "engine/render/WorldLight.h"

namespace Engine {

namespace {

constexpr const char* VertexSource = R"(
layout(location = 0) in vec3 position;
uniform mat4 toMap;
void main() { gl_Position = toMap * vec4(position, 1.0); }
)";

// Empty because the framebuffers have no colour attachment: depth is written without any help from
// the shader.
constexpr const char* FragmentSource = "void main() {}";

constexpr float Tallest = 2.7f;       // what throws shadows on the screen from outside it
constexpr float DepthOffset = 0.09f;  // in metres: steep surfaces and shallow carvings throw no shadows on themselves
constexpr float TapSpread = 0.014f;
// Keeps the division by along.y in Draw bounded: at -0.1 a point one metre up moves at most 10
// metres across the floor.
constexpr float FlattestSun = -0.1f;
constexpr int Rim = 2;  // pixels at the edge that stay empty: what lies beyond the map counts as lit
constexpr int LargestMap = 4096;

}

void ShadowMap::Map::Make(int newWidth, int newHeight) {
    // The same size keeps the texture and its contents, which is what lets the room map live on
    // from frame to frame.
    if (texture && newWidth == width && newHeight == height) return;
    Release();
    width = newWidth;
    height = newHeight;
    texture = Texture::Make(width, height, GL_DEPTH_COMPONENT16, GL_LINEAR);
    // With a comparison set, a lookup answers how much of the spot is lit instead of a depth, and
    // linear filtering blends neighbouring answers. Both calls act on the bound texture, so
    // Texture::Make has to leave the new one bound.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture, 0);
}

void ShadowMap::Map::Release() {
    if (framebuffer) glDeleteFramebuffers(1, &framebuffer);
    if (texture) glDeleteTextures(1, &texture);
    // The zeros make a second Release do nothing and force the next Make to build anew, even at
    // the old size.
    framebuffer = texture = 0;
}

ShadowMap::ShadowMap(int size)
    : size(size), program("Shadow", "", VertexSource, FragmentSource), toMapUniform(program.Find("toMap")) {
    glGenVertexArrays(1, &layout);
    // The layout records the attribute's source buffer and the index buffer, so it must be unbound
    // before anything else binds an index buffer.
    glBindVertexArray(layout);
    glGenBuffers(1, &points);
    glGenBuffers(1, &indices);
    glBindBuffer(GL_ARRAY_BUFFER, points);
    glEnableVertexAttribArray(0);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vector3), nullptr);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
    glBindVertexArray(0);
}

ShadowMap::~ShadowMap() {
    if (program.IsLost()) return;
    still.Release();
    frame.Release();
    glDeleteVertexArrays(1, &layout);
    glDeleteBuffers(1, &points);
    glDeleteBuffers(1, &indices);
}

int ShadowMap::Draw(const View& view, const WorldLight& light) {
    frame.Make(size, size);
    Vector3 along = light.sunDirection.Normalized();
    // Each point goes to where its ray meets the floor. So the shadows of walls lie along the map's pixels, and their
    // edges have no steps.
    along.y = std::min(along.y, FlattestSun);
    // Stored column by column: x' = x - y * along.x / along.y, y' = z - y * along.z / along.y, and
    // z' is the distance along the ray. With along (0.6, -0.8, 0) the point (1, 2, 3) goes to
    // (2.5, 3, -1).
    toLight = {{1, 0, along.x, 0, -along.x / along.y, -along.z / along.y, along.y, 0, 0, 1, along.z, 0, 0, 0, 0, 1}};

    rooms.clear();
    for (Renderer* renderer : Renderer::All())
        if (auto* room = dynamic_cast<StillRoom*>(renderer))
            if (room->CurrentMesh() && view.layers >> room->Object().Layer() & 1) rooms.push_back(room);
    Bounds seen = Seen(view), whole = seen;
    // Starting from a room instead of the seen area keeps the room map from growing with the
    // camera's view. Without rooms the seen area stands in for the whole.
    if (!rooms.empty()) whole = rooms.front()->ShadowBounds().Transformed(toLight);
    for (StillRoom* room : rooms) whole.Include(room->ShadowBounds().Transformed(toLight));
    Fit(seen, whole);

    glEnable(GL_DEPTH_TEST);
    // Clearing depth obeys this mask too, so it must be on before either map is cleared.
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    glDisable(GL_CULL_FACE);
    program.Use();
    int calls = DrawStill();

    glBindFramebuffer(GL_FRAMEBUFFER, frame.framebuffer);
    glViewport(0, 0, size, size);
    // The scissor test is turned on only further down, so that this empties the rim as well.
    glClear(GL_DEPTH_BUFFER_BIT);
    if (!rooms.empty()) {
        // Both corners are whole multiples of texel, so rounding only removes float error: corners
        // 1.5 and -0.5 with pixels of 0.01 give 200.
        int x = static_cast<int>(std::lround((frameCorner.x - stillCorner.x) / texel.x));
        int y = static_cast<int>(std::lround((frameCorner.y - stillCorner.y) / texel.y));
        glBindFramebuffer(GL_READ_FRAMEBUFFER, still.framebuffer);
        int end = size - Rim;
        // Pixels are copied one to one, and depth allows no other filter than nearest. Only the
        // read binding was changed above, so the frame's map is still the target.
        glBlitFramebuffer(x + Rim, y + Rim, x + end, y + end, Rim, Rim, end, end, GL_DEPTH_BUFFER_BIT, GL_NEAREST);
    }
    glEnable(GL_SCISSOR_TEST);
    glScissor(Rim, Rim, size - 2 * Rim, size - 2 * Rim);
    calls += DrawMoving(view);
    glDisable(GL_SCISSOR_TEST);
    glBindVertexArray(0);
    return calls;
}

// Where the view meets the floor, and the space above it that throws shadows there.
Bounds ShadowMap::Seen(const View& view) const {
    std::optional<Bounds> seen;
    for (float x : {-1.0f, 1.0f})
        for (float y : {-1.0f, 1.0f})
            for (float height : {0.0f, Tallest}) {
                Vector3 ray = view.forward + view.right * (x * view.reach.x) + view.up * (y * view.reach.y);
                float farthestSeen = std::min(view.farPlane, 40.0f);
                // A ray advances one unit forward per unit of distance. From an eye 10 up with
                // ray.y = -0.5, the floor is at 20 and the height of 2.7 at 14.6. Level or rising
                // rays take the farthest distance, and a height above the eye clamps to 0.
                float distance = ray.y < 0 ? (height - view.eye.y) / ray.y : farthestSeen;
                Vector3 point = toLight.TransformPoint(view.eye + ray * Clamp(distance, 0, farthestSeen));
                if (seen) seen->Include(point);
                else seen = Bounds{point, {}};
            }
    return *seen;
}

// The map's pixels keep their size and lie on a fixed grid, or edges of shadows would crawl as the camera moves.
void ShadowMap::Fit(const Bounds& seen, const Bounds& whole) {
    constexpr float Step = 1.0f / 4096;  // hides what little the seen area changes by rounding
    auto pixelFor = [&](float seenSize, float wholeSize) {
        // The first term spreads the seen area over the usable pixels; the second keeps the whole
        // room within LargestMap, and needs size to be below half of that. For size 1024, 20 seen
        // and 30 whole, 20 / 1018 wins and is rounded up to 81 / 4096.
        float pixel = std::max(std::min(seenSize, wholeSize) / static_cast<float>(size - 2 * Rim - 2),
                               wholeSize / static_cast<float>(LargestMap - 2 * size));
        return std::ceil(pixel / Step) * Step;
    };
    texel = {pixelFor(seen.Size().x, whole.Size().x), pixelFor(seen.Size().y, whole.Size().y)};
    auto cornerFor = [&](float pixel, float seenLow, float seenHigh, float wholeLow, float wholeHigh) {
        float covered = pixel * static_cast<float>(size - 2 * Rim - 1);
        // Centres the window on the seen area, then pushes it back inside the whole: seen 18 to
        // 34, whole 0 to 30 and covered 20 give 16, clamped to 10. A whole smaller than the window
        // starts at its own low end.
        float low = Clamp((seenLow + seenHigh - covered) / 2, wholeLow, std::max(wholeLow, wholeHigh - covered));
        // Snaps down to the grid, then steps back by the rim so that the low end lands on the
        // first usable pixel.
        return (std::floor(low / pixel) - Rim) * pixel;
    };
    Vector3 seenLow = seen.Low(), seenHigh = seen.High(), low = whole.Low(), high = whole.High();
    frameCorner = {cornerFor(texel.x, seenLow.x, seenHigh.x, low.x, high.x),
                   cornerFor(texel.y, seenLow.y, seenHigh.y, low.y, high.y)};
    stillCorner = {(std::floor(low.x / texel.x) - Rim) * texel.x, (std::floor(low.y / texel.y) - Rim) * texel.y};
    // Depth grows away from the sun, so this leaves 4 metres in front of the rooms for taller
    // moving casters; anything nearer to the sun is clipped.
    nearest = low.z - 4;
    farthest = high.z + 1;

    Matrix4 toTexture;
    // Halves and shifts clip space from -1..1 to the 0..1 of texture coordinates and depth.
    for (int i : {0, 5, 10, 12, 13, 14}) toTexture.m[i] = 0.5f;
    // Depth 0..1 spans the whole range, so metres are divided by it: over 15 metres the offset is
    // 0.006. Moving the receiver towards the sun lets it pass the comparison with its own depth.
    toTexture.m[14] -= DepthOffset / (farthest - nearest);
    fromWorld = toTexture * ToMap(frameCorner, frame) * toLight;
    // In texture units and never less than one pixel: pixels of 0.01 give 1.4 pixels, pixels of
    // 0.02 give 1.
    auto spread = [&](float pixel) { return std::max(TapSpread / pixel, 1.0f) / static_cast<float>(size); };
    tapDistance = {spread(texel.x), spread(texel.y)};
}

// From the light's space to clip space.
Matrix4 ShadowMap::ToMap(Vector2 corner, const Map& map) const {
    Matrix4 toMap;
    float width = texel.x * static_cast<float>(map.width), height = texel.y * static_cast<float>(map.height);
    // The corner goes to -1 and the corner plus the map's width to 1, and likewise for height and
    // depth. Both maps use the same texel and depth range, so copied depths compare directly with
    // new ones.
    toMap.m[0] = 2 / width;
    toMap.m[5] = 2 / height;
    toMap.m[10] = 2 / (farthest - nearest);
    toMap.m[12] = -1 - corner.x * toMap.m[0];
    toMap.m[13] = -1 - corner.y * toMap.m[5];
    toMap.m[14] = -1 - nearest * toMap.m[10];
    return toMap;
}

int ShadowMap::DrawStill() {
    std::vector<std::pair<std::int64_t, Matrix4>> wanted;
    Bounds whole;
    for (StillRoom* room : rooms) {
        wanted.emplace_back(room->CurrentMesh()->InstanceId(), room->Object().ToWorld());
        Bounds bounds = room->ShadowBounds().Transformed(toLight);
        // The first room replaces the default box, which would otherwise pull the origin into the
        // bounds.
        if (wanted.size() == 1) whole = bounds;
        else whole.Include(bounds);
    }
    // Axis 1 of toLight holds both floor shifts and along.y, so it stands for the whole sun
    // direction. Without rooms the old map and its key stay, and the same rooms can come back
    // without a redraw.
    if (wanted.empty() || (wanted == drawnRooms && texel == drawnTexel && drawnDirection == toLight.Axis(1))) return 0;
    drawnRooms = std::move(wanted);
    drawnTexel = texel;
    drawnDirection = toLight.Axis(1);

    // A whole frame's map may be cut out of it wherever the camera stands.
    auto pixels = [&](float high, float corner, float pixel) {
        // At least a frame's window plus its rims, even for a tiny room. For size 1024, a span of
        // 20.05 at 0.02 needs 1003 pixels, and the spare eighth makes it 1131.
        return std::max(static_cast<int>(std::ceil((high - corner) / pixel)) + size / 8, size + 2 * Rim);
    };
    still.Make(pixels(whole.High().x, stillCorner.x, texel.x), pixels(whole.High().y, stillCorner.y, texel.y));
    glBindFramebuffer(GL_FRAMEBUFFER, still.framebuffer);
    glViewport(0, 0, still.width, still.height);
    glClear(GL_DEPTH_BUFFER_BIT);
    for (StillRoom* room : rooms) {
        Matrix4 toWorld = room->Object().ToWorld() * room->CurrentMesh()->FromPlace();
        ShaderProgram::Set(toMapUniform, ToMap(stillCorner, still) * toLight * toWorld);
        room->CurrentMesh()->DrawCaster();
    }
    return static_cast<int>(rooms.size());
}

int ShadowMap::DrawMoving(const View& view) {
    movingPoints.clear();
    movingTriangles.clear();
    Matrix4 toMap = ToMap(frameCorner, frame) * toLight;
    for (Renderer* renderer : Renderer::All()) {
        auto* shown = dynamic_cast<MeshRenderer*>(renderer);
        if (!shown || !shown->CastsShadow() || !shown->CurrentMesh() || !shown->IsSolid()) continue;
        if (!(view.layers >> shown->Object().Layer() & 1)) continue;
        Bounds reach = shown->WorldBounds();
        // A thing beside the picture can still throw its shadow into it, so its box is widened on
        // the floor before the test.
        reach.extents += {Tallest, 0, Tallest};
        if (view.Sees(reach)) AddCaster(*shown, toMap);
    }
    if (movingTriangles.empty()) return 0;
    glBindVertexArray(layout);
    // The layout brings back the index buffer but not this binding, which the upload below needs.
    glBindBuffer(GL_ARRAY_BUFFER, points);
    auto bytes = [](const auto& data) { return static_cast<GLsizeiptr>(data.size() * sizeof(data[0])); };
    glBufferData(GL_ARRAY_BUFFER, bytes(movingPoints), movingPoints.data(), GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, bytes(movingTriangles), movingTriangles.data(), GL_STREAM_DRAW);
    // The points were already taken to clip space in AddCaster, so the shader must leave them as
    // they are.
    ShaderProgram::Set(toMapUniform, Matrix4());
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(movingTriangles.size()), GL_UNSIGNED_INT, nullptr);
    return 1;
}

// Shadows are thrown by few triangles: bending them here lets all of them share one draw call.
void ShadowMap::AddCaster(const MeshRenderer& renderer, const Matrix4& toMap) {
    Mesh& mesh = renderer.ShadowMesh() ? *renderer.ShadowMesh() : *renderer.CurrentMesh();
    const Mesh::Caster& caster = mesh.ShadowCaster();
    // Taken before any point is added: with 100 points in the list, the caster's corner 3 becomes
    // 103.
    auto first = static_cast<std::uint32_t>(movingPoints.size());
    for (std::uint32_t corner : caster.triangles) movingTriangles.push_back(first + corner);
    auto* bent = dynamic_cast<const SkinnedMeshRenderer*>(&renderer);
    if (!bent || caster.bones.empty()) {
        Matrix4 toClip = toMap * renderer.Object().ToWorld();
        for (Vector3 point : caster.points) movingPoints.push_back(toClip.TransformPoint(point));
        return;
    }
    std::vector<Matrix4> matrices = bent->BoneMatrices();
    // Putting toMap in front once for each bone saves a second transform for each point. It has no
    // perspective, so blending afterwards gives the same point as long as the two weights sum to
    // one.
    for (Matrix4& matrix : matrices) matrix = toMap * matrix;
    for (std::size_t i = 0; i < caster.points.size(); ++i) {
        const Mesh::TwoBones& bones = caster.bones[i];
        Vector3 point = matrices[bones.joints[0]].TransformPoint(caster.points[i]);
        if (bones.weights[1] > 0)
            point = point * bones.weights[0] +
                    matrices[bones.joints[1]].TransformPoint(caster.points[i]) * bones.weights[1];
        movingPoints.push_back(point);
    }
}

}
