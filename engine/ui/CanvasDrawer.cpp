#include "engine/ui/CanvasDrawer.h"

#include <GLES3/gl3.h>

#include <cstddef>
#include <unordered_map>

#include "engine/device/Window.h"
#include "engine/render/Texture.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/CanvasShader.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Screen.h"
#include "engine/ui/SpritePages.h"
#include "engine/ui/text/GlyphPages.h"

namespace Engine {

namespace {

// What the graphics card holds of one canvas.
struct Copy {
    Ref<Canvas> canvas;
    std::int64_t version = -1;
    GLuint vertices = 0, layout = 0;
};

struct State {
    int context = 0;
    CanvasShader plain, masked;
    GLuint indices = 0;
    std::uint32_t indexedQuads = 0;
    std::unordered_map<std::int64_t, Copy> copies;  // by the canvas's instance id
};
State state;

void Start() {
    if (state.context == Window::ContextNumber()) return;
    state = {};
    state.context = Window::ContextNumber();
    state.plain = CanvasShader::Build(false);
    state.masked = CanvasShader::Build(true);
    glGenBuffers(1, &state.indices);
}

void DropCopiesOfTheDead() {
    std::erase_if(state.copies, [](const auto& entry) {
        if (entry.second.canvas) return false;
        glDeleteVertexArrays(1, &entry.second.layout);
        glDeleteBuffers(1, &entry.second.vertices);
        return true;
    });
}

// Two triangles a quad. The same numbers serve every canvas, so they grow and stay.
void IndexQuads(std::uint32_t count) {
    if (count <= state.indexedQuads) return;
    state.indexedQuads = std::max(count, state.indexedQuads * 2);
    std::vector<std::uint32_t> indices;
    for (std::uint32_t first = 0; first < state.indexedQuads * 4; first += 4)
        for (std::uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indices.push_back(first + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(std::uint32_t)),
                 indices.data(), GL_STATIC_DRAW);
}

void DescribeVertices() {
    auto field = [](GLuint place, GLint count, GLenum type, bool isFraction, std::size_t offset) {
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, isFraction, sizeof(UiVertex), reinterpret_cast<const void*>(offset));
    };
    field(0, 3, GL_FLOAT, false, offsetof(UiVertex, x));
    field(1, 2, GL_FLOAT, false, offsetof(UiVertex, u));
    field(2, 4, GL_UNSIGNED_BYTE, true, offsetof(UiVertex, color));
    field(3, 4, GL_UNSIGNED_BYTE, false, offsetof(UiVertex, edge));
}

void Send(Canvas& canvas) {
    Copy& copy = state.copies[canvas.InstanceId()];
    if (!copy.layout) {
        copy.canvas = &canvas;
        DropCopiesOfTheDead();
        glGenVertexArrays(1, &copy.layout);
        glGenBuffers(1, &copy.vertices);
        glBindVertexArray(copy.layout);
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, state.indices);
        glBindBuffer(GL_ARRAY_BUFFER, copy.vertices);
        DescribeVertices();
    }
    glBindVertexArray(copy.layout);
    const CanvasPicture& picture = canvas.Picture();
    if (copy.version == picture.Version()) return;
    copy.version = picture.Version();
    const std::vector<UiVertex>& vertices = picture.Vertices();
    glBindBuffer(GL_ARRAY_BUFFER, copy.vertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size() * sizeof(UiVertex)), vertices.data(),
                 GL_DYNAMIC_DRAW);
    IndexQuads(static_cast<std::uint32_t>(vertices.size() / 4));
}

void BindTexture(int unit, Texture& texture) {
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));  // first: sending pixels binds the texture as well
    glBindTexture(GL_TEXTURE_2D, texture.Handle());
}

}

namespace {

Matrix4 ScreenToClip() {
    // Cells that turn come towards the viewer and go away from him, by up to the width of the screen.
    float width = Screen::Width(), height = Screen::Height(), depth = std::max(width, height);
    Matrix4 toClip;
    toClip.m[0] = 2 / width;
    toClip.m[5] = 2 / height;
    toClip.m[10] = 1 / depth;
    toClip.m[12] = toClip.m[13] = -1;
    return toClip;
}

// Without the quads before that one.
CanvasPicture::Draw Rest(CanvasPicture::Draw draw, std::uint32_t firstQuad) {
    std::uint32_t left = std::min(firstQuad > draw.firstQuad ? firstQuad - draw.firstQuad : 0, draw.quadCount);
    draw.firstQuad += left;
    draw.quadCount -= left;
    return draw;
}

}

bool CanvasDrawer::HidesAllBehind(Canvas& canvas) {
    canvas.Picture().Update();
    const std::optional<CanvasPicture::Ground>& ground = canvas.Picture().SolidGround();
    if (!ground || canvas.CurrentCamera()) return false;
    Matrix4 toClip = ScreenToClip() * canvas.Object().ToWorld();
    auto onScreen = [&](Vector2 corner) { return toClip.TransformPoint({corner.x, corner.y, 0}); };
    Vector3 low = onScreen(ground->place.Low()), high = onScreen(ground->place.High());
    constexpr float Edge = 0.999f;  // sums of fractions
    return low.x <= -Edge && low.y <= -Edge && high.x >= Edge && high.y >= Edge;
}

void CanvasDrawer::Prepare() {
    Start();
    SpritePages::Prepare();
    GlyphPages::Prepare();
}

void CanvasDrawer::DrawOnScreen(Canvas& canvas) {
    const Camera* camera = canvas.CurrentCamera();
    Draw(canvas, camera ? camera->WorldToClip() : ScreenToClip());
}

void CanvasDrawer::Draw(Canvas& canvas, const Matrix4& worldToClip) {
    CanvasPicture& picture = canvas.Picture();
    picture.Update();
    if (picture.Draws().empty()) return;
    Prepare();
    Send(canvas);
    std::uint32_t firstQuad = HidesAllBehind(canvas) ? picture.SolidGround()->firstQuad : 0;

    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    Matrix4 toClip = worldToClip * canvas.Object().ToWorld();
    for (const CanvasPicture::Draw& whole : picture.Draws()) {
        CanvasPicture::Draw draw = Rest(whole, firstQuad);
        if (draw.quadCount == 0) continue;
        if (Texture* texture = draw.texture.Get()) BindTexture(CanvasShader::PictureUnit, *texture);
        const CanvasPicture::Region& region = picture.Regions()[draw.region];
        const Image* shape = region.mask ? region.mask->Shape() : nullptr;
        const CanvasShader& shader = shape ? state.masked : state.plain;
        shader.Use(toClip, region.bounds);
        if (shape) {
            shader.UseMask(*shape, shape->Object().ToLocal() * canvas.Object().ToWorld());
            if (Sprite* sprite = shape->CurrentSprite()) BindTexture(CanvasShader::MaskUnit, *sprite->Page());
        }
        glDrawElements(
            GL_TRIANGLES, static_cast<GLsizei>(draw.quadCount * 6), GL_UNSIGNED_INT,
            reinterpret_cast<const void*>(static_cast<std::size_t>(draw.firstQuad) * 6 * sizeof(std::uint32_t)));
    }
    glBindVertexArray(0);
}

}
