/*
 * Paints everything solid in a view: bending figures, plain things and rooms. Collect sorts the
 * visible renderers into three lists and works out each one's look, then each list is drawn with
 * its own program. Matrices and colours travel as rows of four floats through the shared buffer
 * values, so one set must be sent before the next is built. The lists are drawn in a set order,
 * because the shapes of hidden figures depend on what is already in the depth buffer.
 */
#include "engine/render/SolidPainter.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <tuple>

#include "engine/render/GpuMesh.h"
#include "engine/render/RoomMesh.h"
#include "engine/render/Shader.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/StillRoom.h"
#include "engine/render/View.h"

namespace Engine {

namespace {

// Both fill the 192 rows of the shader's arrays: 32 things of six rows, or 64 bones of three. The
// numbers have to change together with the arrays.
constexpr std::size_t MostTogether = 32, MostBones = 64;

// Colours are squared, summed and rooted: nearly the curve of a screen, and it keeps the painted colours exact.
constexpr const char* SurfaceSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec4 color;   // alpha: how open the point is to the sky
layout(location = 2) in vec4 normal;  // last: 0 matt, 0.5 shiny, 1 glow, -1 a point of the line around the skin
uniform vec3 sun, toSun, above, side, below, fill, toFill;
uniform float lineDepth;
#ifdef BENT
layout(location = 3) in vec2 joints;
layout(location = 4) in vec2 weights;
uniform vec4 bones[192];
uniform vec4 look[3];
#define TINT look[0]
#define COVER look[1]
#define LINE look[2]
#else
uniform vec4 things[192];  // three rows of a matrix and three of a look each
#define TINT things[first + 3]
#define COVER things[first + 4]
#define LINE things[first + 5]
#endif

void main() {
#ifdef BENT
    int a = int(joints.x) * 3, b = int(joints.y) * 3;
    vec4 rowX = bones[a] * weights.x + bones[b] * weights.y;
    vec4 rowY = bones[a + 1] * weights.x + bones[b + 1] * weights.y;
    vec4 rowZ = bones[a + 2] * weights.x + bones[b + 2] * weights.y;
#else
    int first = gl_InstanceID * 6;
    vec4 rowX = things[first], rowY = things[first + 1], rowZ = things[first + 2];
#endif
    bool isLine = normal.w < -0.5;
    vec4 own = vec4(position, 1.0);
    if (isLine) own.xyz += normal.xyz * (1.5 * LINE.w);
    vec3 point = vec3(dot(rowX, own), dot(rowY, own), dot(rowZ, own));
    gl_Position = toClip * vec4(point, 1.0);
#if TAPS > 0
    onShadow = (toShadow * vec4(point + toSun * 0.07, 1.0)).xyz;  // what throws their shadows is coarser than they are
#endif
    if (isLine) {
        gl_Position.z += lineDepth / gl_Position.w;
        Finish(point, LINE.rgb, vec3(0.0));
        return;
    }
    vec3 paint = color.rgb * TINT.rgb;
    paint *= paint;
    vec3 shaded, sunny;
    if (normal.w > 0.9) {
        shaded = min(sqrt(paint * 1.25), 1.0);
        sunny = vec3(0.0);
    } else {
        vec3 n = normalize(vec3(dot(rowX.xyz, normal.xyz), dot(rowY.xyz, normal.xyz), dot(rowZ.xyz, normal.xyz)));
        vec3 toEye = normalize(eye - point);
        shaded = paint * (n.y > 0.0 ? mix(side, above, n.y) : mix(side, below, -n.y)) * color.a;
        shaded += paint * fill * max(dot(n, toFill), 0.0);
        float rim = 1.0 - abs(dot(n, toEye));
        rim *= rim;
        shaded += vec3(0.55, 0.8, 1.0) * (0.3 * rim * rim * color.a);
        sunny = paint * sun * max(dot(n, toSun), 0.0);
        if (normal.w > 0.3) {
            float shine = max(dot(n, normalize(toEye + toSun)), 0.0);
            shine *= shine;
            shine *= shine;
            shine *= shine;
            shine *= shine;
            sunny += sun * (shine * 0.22);
        }
        sunny = sqrt(min(shaded + sunny, 1.0));
        shaded = sqrt(min(shaded, 1.0));
        sunny -= shaded;
    }
    Finish(point, shaded * (1.0 - COVER.a) + COVER.rgb, sunny * (1.0 - COVER.a));
}
)";

// The lighting comes with the points as two colours. Finish gets the shaded one and what the sun
// adds as separate parts.
constexpr const char* RoomSource = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 inShade;
layout(location = 2) in vec3 inSun;
uniform mat4 toWorld;

void main() {
    vec3 point = (toWorld * vec4(position, 1.0)).xyz;
    gl_Position = toClip * vec4(point, 1.0);
#if TAPS > 0
    onShadow = (toShadow * vec4(point, 1.0)).xyz;
#endif
    Finish(point, inShade, inSun - inShade);
}
)";

void Append(std::vector<float>& values, const Matrix4& matrix) {
    // The matrix is stored by columns but sent by rows, so the shift along x, m[12], ends the
    // first row. The fourth row is left out, as the shader only needs three dot products for a
    // point.
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 4; ++column) values.push_back(matrix.m[column * 4 + row]);
}

void Append(std::vector<float>& values, const Color& color) {
    values.insert(values.end(), {color.r, color.g, color.b, color.a});
}

void Send(int uniform, const std::vector<float>& values) {
    // Counts rows, not floats: 32 things of 24 floats make 192. It writes to the program in use,
    // so Use must come first.
    glUniform4fv(uniform, static_cast<GLsizei>(values.size() / 4), values.data());
}

}

SolidPainter::SolidPainter(int shadowTaps)
    : plain("Surface", "", SurfaceSource, shadowTaps),
      bent("Bent surface", "#define BENT\n", SurfaceSource, shadowTaps),
      room("Room", "", RoomSource, shadowTaps),
      things(plain.Find("things")),
      bones(bent.Find("bones")),
      look(bent.Find("look")) {}

int SolidPainter::Draw(const View& view, const Lighting& lighting) {
    drawCalls = 0;
    Collect(view);
    glEnable(GL_DEPTH_TEST);
    glDepthMask(GL_TRUE);
    glDisable(GL_BLEND);
    glEnable(GL_CULL_FACE);
    // An upside-down picture mirrors the winding of the triangles, and culling would otherwise
    // remove the front sides.
    glFrontFace(view.isUpsideDown ? GL_CCW : GL_CW);
    // Figures go first, while the depth buffer holds nothing else. After walls or furniture, the
    // shape of a hidden figure would show through those as well.
    DrawBent(view, lighting);
    DrawPlain(view, lighting);
    DrawRooms(view, lighting);
    glBindVertexArray(0);
    return drawCalls;
}

void SolidPainter::Collect(const View& view) {
    plainThings.clear();
    bentThings.clear();
    rooms.clear();
    for (Renderer* renderer : Renderer::All()) {
        if (!(view.layers >> renderer->Object().Layer() & 1)) continue;
        // Rooms skip the test against the view and are drawn whenever their layer is shown.
        if (auto* still = dynamic_cast<StillRoom*>(renderer)) {
            if (still->CurrentMesh()) rooms.push_back(still);
            continue;
        }
        auto* shown = dynamic_cast<MeshRenderer*>(renderer);
        if (!shown || !shown->CurrentMesh() || !shown->IsSolid() || !view.Sees(shown->WorldBounds())) continue;
        shown->MarkDrawn();
        GpuMesh& mesh = shown->CurrentMesh()->OnGraphicsCard();
        Thing thing{shown, &mesh, shown->HasOutline(), LookOf(*shown, view)};
        (mesh.IsSkinned() ? bentThings : plainThings).push_back(thing);
    }
    auto isHidden = [](const Thing& thing) { return thing.renderer->ShapeBehindFigures().a <= 0; };
    // Figures without a shape of their own come first, so that their depth is there when the
    // others look for what hides them.
    std::ranges::stable_partition(bentThings, isHidden);
    // Brings equal meshes with equal outlines next to each other, which is what DrawPlain needs to
    // draw them together.
    std::ranges::stable_sort(plainThings, {}, [](const Thing& thing) { return std::tuple(thing.mesh, thing.hasLine); });
}

SolidPainter::Look SolidPainter::LookOf(const MeshRenderer& renderer, const View& view) {
    static constexpr NameHash BaseColor = "_BaseColor", Emission = "_EmissionColor", Mask = "_MaskPercent";
    Look look;
    look.tint = renderer.ValueOf(BaseColor, Color::White);
    Color emission = renderer.ValueOf(Emission, Color::Black);
    float mask = Clamp01(renderer.ValueOf(Mask, Color::Clear).r);
    // The shader scales the lit colour by 1 - alpha and adds the rest. Emission 0.1 and mask 0.25
    // turn 0.6 into 0.6 * 0.75 + 0.35 = 0.8.
    look.cover = {emission.r + mask, emission.g + mask, emission.b + mask, mask};
    const Material* material = renderer.Materials().empty() ? nullptr : renderer.Materials().front().Get();
    // Alpha 1 wipes out all lighting in the shader, which leaves the bare tint. Only the first
    // material decides this.
    if (material && material->CurrentShader().kind == Shader::Kind::Plain) look.cover = look.tint.WithAlpha(1);

    // Thinner than two pixels it would break into dots, and close to the camera it would be a bar. On the picture of a
    // page it is drawn as it was made.
    Vector3 place = renderer.Object().Position(), scale = renderer.Object().AccumulatedScale();
    float pixel = view.PixelAt(view.DistanceTo(place));
    float widest = view.isUpsideDown ? renderer.OutlineWidth() : std::max(4 * pixel, renderer.OutlineWidth() / 4);
    // With a pixel of 0.01, an outline of 0.01 grows to 0.022, 0.03 stays, and 0.2 shrinks to
    // 0.05. The upper limit is never below the lower one.
    float width = Clamp(renderer.OutlineWidth(), 2.2f * pixel, std::max(widest, 2.2f * pixel));
    // The shader widens the line before the object's matrix scales it, so the width is divided by
    // the mean scale: 0.03 at scale 2 is sent as 0.015.
    float size = std::max((std::fabs(scale.x) + std::fabs(scale.y) + std::fabs(scale.z)) / 3, 1e-4f);
    look.line = renderer.OutlineColor().WithAlpha(width / size);
    return look;
}

void SolidPainter::DrawBent(const View& view, const Lighting& lighting) {
    if (bentThings.empty()) return;
    bent.Use(view, lighting);
    for (const Thing& thing : bentThings) {
        values.clear();
        // The cast is unchecked: a skinned mesh has to belong to a SkinnedMeshRenderer.
        std::vector<Matrix4> matrices = static_cast<const SkinnedMeshRenderer*>(thing.renderer)->BoneMatrices();
        // More bones than this would not fit the uniform array, so points must not refer to any
        // beyond it.
        matrices.resize(std::min(matrices.size(), MostBones));
        for (const Matrix4& matrix : matrices) Append(values, matrix);
        // Sent once for both the hidden shape and the figure, and before SendLook empties the
        // shared buffer.
        Send(bones, values);
        if (thing.renderer->ShapeBehindFigures().a > 0) DrawShapeBehindFigures(thing);
        SendLook(thing.look);
        thing.mesh->Draw(thing.hasLine);
        ++drawCalls;
    }
}

// So far only other figures are in the picture, and not yet he himself.
void SolidPainter::DrawShapeBehindFigures(const Thing& thing) {
    // Passes only where something nearer has already been drawn. Depth is not written, or the
    // shape would disturb the figure's own draw that follows.
    glDepthFunc(GL_GREATER);
    glDepthMask(GL_FALSE);
    // A cover with alpha 1 gives one flat colour without light.
    SendLook({thing.look.tint, thing.renderer->ShapeBehindFigures().WithAlpha(1), thing.look.line});
    thing.mesh->Draw(false);
    glDepthMask(GL_TRUE);
    // Draw never sets the comparison itself, so everything after this relies on it being put back.
    glDepthFunc(GL_LESS);
    ++drawCalls;
}

void SolidPainter::SendLook(const Look& shown) {
    values.clear();
    // The order must match TINT, COVER and LINE in the shader.
    for (const Color& part : {shown.tint, shown.cover, shown.line}) Append(values, part);
    Send(look, values);
}

void SolidPainter::DrawPlain(const View& view, const Lighting& lighting) {
    if (plainThings.empty()) return;
    plain.Use(view, lighting);
    for (std::size_t start = 0; start < plainThings.size();) {
        const Thing& first = plainThings[start];
        std::size_t end = start;
        values.clear();
        // The first thing always matches itself, so each round moves on by at least one. Seventy
        // equal things take three calls, of 32, 32 and 6.
        for (; end < plainThings.size() && end - start < MostTogether; ++end) {
            const Thing& thing = plainThings[end];
            if (thing.mesh != first.mesh || thing.hasLine != first.hasLine) break;
            Append(values, thing.renderer->Object().ToWorld());
            for (const Color& part : {thing.look.tint, thing.look.cover, thing.look.line}) Append(values, part);
        }
        Send(things, values);
        // The count must equal the things just sent, since the shader finds its rows at six times
        // the instance number.
        first.mesh->Draw(first.hasLine, static_cast<int>(end - start));
        ++drawCalls;
        start = end;
    }
}

void SolidPainter::DrawRooms(const View& view, const Lighting& lighting) {
    if (rooms.empty()) return;
    room.Use(view, lighting);
    for (StillRoom* still : rooms) {
        // The mesh's own placement applies first, then the room's. ShadowMap builds the same
        // product, and the two must agree or shadows would shift against the walls.
        ShaderProgram::Set(room.Find("toWorld"), still->Object().ToWorld() * still->CurrentMesh()->FromPlace());
        still->CurrentMesh()->Draw();
        still->MarkDrawn();
        ++drawCalls;
    }
}

}
