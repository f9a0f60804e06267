#include "engine/ui/CanvasShader.h"

#include <GLES3/gl3.h>
#include <fmt/format.h>

#include "engine/render/ShaderProgram.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiMesh.h"
#include "engine/ui/text/GlyphPages.h"

namespace Engine {

namespace {

constexpr const char* VertexSource = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 source;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 style;  // outer and inner edge of the letter, saturation, kind

uniform mat4 toClip;
out vec2 onCanvas;
out vec2 at;
out vec4 fillColor;
out vec3 look;     // outer and inner edge of the letter, saturation
flat out int kind;
#ifdef MASKED
uniform mat4 toMask;
out vec2 onMask;
#endif

void main() {
    gl_Position = toClip * vec4(place, 1.0);
    onCanvas = place.xy;
    at = source;
    fillColor = color;
    look = style.xyz / 255.0;
    kind = int(style.w);
#ifdef MASKED
    onMask = (toMask * vec4(place, 1.0)).xy;
#endif
}
)";

constexpr const char* FragmentSource = R"(
uniform sampler2D picture;
uniform vec4 bounds;
in vec2 onCanvas;
in vec2 at;
in vec4 fillColor;
in vec3 look;
flat in int kind;
out vec4 result;

// How much of the pixel lies between the edges of the letter. Outlines begin a pixel farther inside, so that no gap is
// seen between them and the letter.
float Cover(float field, float pixel) {
    return clamp((field - look.x) / pixel + 0.5, 0.0, 1.0) * clamp((look.y - field) / pixel + 1.5, 0.0, 1.0);
}

#ifdef MASKED
uniform sampler2D maskPicture;
uniform bool hasMaskPicture;
uniform vec4 maskPlace;          // x, y, width, height
uniform vec4 maskBorders;        // left, bottom, right, top
uniform vec4 maskSource;
uniform vec4 maskSourceBorders;
in vec2 onMask;

float Along(float p, float length, vec2 border, vec2 source, vec2 sourceBorder) {
    if (p < border.x) return source.x + sourceBorder.x * p / border.x;
    if (p > length - border.y) return source.y - sourceBorder.y * (length - p) / border.y;
    return mix(source.x + sourceBorder.x, source.y - sourceBorder.y, (p - border.x) / max(length - border.x - border.y, 0.001));
}

float Mask() {
    vec2 p = onMask - maskPlace.xy;
    if (any(lessThan(p, vec2(0.0))) || any(greaterThan(p, maskPlace.zw))) return 0.0;
    if (!hasMaskPicture) return 1.0;
    return texture(maskPicture, vec2(Along(p.x, maskPlace.z, maskBorders.xz, maskSource.xz, maskSourceBorders.xz),
                                     Along(p.y, maskPlace.w, maskBorders.yw, maskSource.yw, maskSourceBorders.yw))).a;
}
#else
float Mask() { return 1.0; }
#endif

void main() {
    // Over one pixel of the screen the field changes by this.
    float pixel = max(length(dFdx(at)), length(dFdy(at))) * FIELD_CHANGE;
    vec4 texel = texture(picture, at);
    if (kind == FILLED) texel = vec4(1.0);
    if (kind == LETTER) texel = vec4(Cover(texel.r, pixel));
    result = texel * vec4(fillColor.rgb, 1.0) * fillColor.a;
    result.rgb = mix(vec3(dot(result.rgb, vec3(0.299, 0.587, 0.114))), result.rgb, look.z);
    bool isInside = all(greaterThanEqual(onCanvas, bounds.xy)) && all(lessThanEqual(onCanvas, bounds.zw));
    result *= isInside ? Mask() : 0.0;
}
)";

// Left, bottom, right, top.
void Set(int place, const Insets& sides) { glUniform4f(place, sides.left, sides.bottom, sides.right, sides.top); }

}

CanvasShader CanvasShader::Build(bool isMasked) {
    CanvasShader shader;
    std::string definitions =
        fmt::format("#define FIELD_CHANGE {:f}\n#define FILLED {:d}\n#define LETTER {:d}\n{}", GlyphPages::FieldChange,
                    UiVertex::Filled, UiVertex::Letter, isMasked ? "#define MASKED\n" : "");
    shader.program = ShaderProgram::Link("Canvas", definitions, VertexSource, FragmentSource);
    auto find = [&](const char* name) { return glGetUniformLocation(shader.program, name); };
    shader.toClip = find("toClip");
    shader.bounds = find("bounds");
    shader.toMask = find("toMask");
    shader.maskPlace = find("maskPlace");
    shader.maskBorders = find("maskBorders");
    shader.maskSource = find("maskSource");
    shader.maskSourceBorders = find("maskSourceBorders");
    shader.hasMaskPicture = find("hasMaskPicture");
    glUseProgram(shader.program);
    glUniform1i(find("picture"), PictureUnit);
    glUniform1i(find("maskPicture"), MaskUnit);
    return shader;
}

void CanvasShader::Use(const Matrix4& canvasToClip, const Rect& area) const {
    glUseProgram(program);
    glUniformMatrix4fv(toClip, 1, GL_FALSE, canvasToClip.m);
    glUniform4f(bounds, area.x, area.y, area.Right(), area.Top());
}

void CanvasShader::UseMask(const Image& shape, const Matrix4& canvasToShape) const {
    Rect place = shape.PictureRect();
    glUniformMatrix4fv(toMask, 1, GL_FALSE, canvasToShape.m);
    glUniform4f(maskPlace, place.x, place.y, place.width, place.height);
    Sprite* sprite = shape.CurrentSprite();
    glUniform1i(hasMaskPicture, sprite != nullptr);
    if (!sprite) return;
    const Insets& borders = sprite->Borders();
    const TextureArea& area = sprite->Area();
    float stepX = (area.right - area.left) * sprite->PixelsPerUnit() / sprite->PixelSize().x;
    float stepY = (area.top - area.bottom) * sprite->PixelsPerUnit() / sprite->PixelSize().y;
    Set(maskBorders, borders);
    glUniform4f(maskSource, area.left, area.bottom, area.right, area.top);
    Set(maskSourceBorders, {borders.left * stepX, borders.top * stepY, borders.right * stepX, borders.bottom * stepY});
}

}
