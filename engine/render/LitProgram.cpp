/*
 * Builds a lit shader program from a shared vertex beginning, the caller's vertex source and a
 * shared fragment stage, and fills its uniforms before drawing. The vertex stage works out haze
 * and both colours; the fragment stage only adds the sun's part, scaled by the shadow map. The
 * number of shadow taps is fixed when the program is built, through the definition TAPS. The
 * constructor looks up the locations once, and Use sets them for a view and its lighting.
 */
#include "engine/render/LitProgram.h"

#include <GLES3/gl3.h>

#include "engine/render/Light.h"
#include "engine/render/ShadowMap.h"
#include "engine/render/View.h"
#include "engine/render/WorldLight.h"

namespace Engine {

namespace {

// Joined in front of the caller's source, which can therefore use these uniforms and call Finish.
// With haze from 20 to 60 and at most 0.8, a point 40 away gets a veil of 0.5 * 0.8 = 0.4: shade
// moves that far to the haze colour, and the sun keeps 0.6.
constexpr const char* VertexStart = R"(
uniform mat4 toClip;
uniform mat4 toShadow;
uniform vec3 eye;
uniform vec4 haze;       // its colour and how much of it there is at most
uniform vec2 hazeRange;  // where it starts, and 1 by its length
out mediump vec3 shade;
out mediump vec3 sunshine;
#if TAPS > 0
out vec3 onShadow;
#endif

void Finish(vec3 point, vec3 inShade, vec3 addedBySun) {
    float veil = clamp((distance(point, eye) - hazeRange.x) * hazeRange.y, 0.0, 1.0) * haze.a;
    shade = mix(inShade, haze.rgb, veil);
    sunshine = addedBySun * (1.0 - veil);
}
)";

// The offsets of the three taps add up to zero, so the softened edge stays centred on the true
// one.
constexpr const char* FragmentSource = R"(
in mediump vec3 shade;
in mediump vec3 sunshine;
out mediump vec4 result;
#if TAPS > 0
in vec3 onShadow;
uniform sampler2DShadow shadows;
#endif
#if TAPS > 1
uniform vec2 tap;
#endif

void main() {
#if TAPS == 0
    float sun = 1.0;
#elif TAPS == 1
    float sun = texture(shadows, onShadow);
#else
    float sun = (texture(shadows, onShadow + vec3(-tap.x, -tap.y * 0.5, 0.0)) +
                 texture(shadows, onShadow + vec3(tap.x, -tap.y * 0.5, 0.0)) +
                 texture(shadows, onShadow + vec3(0.0, tap.y, 0.0))) * (1.0 / 3.0);
#endif
    result = vec4(shade + sunshine * sun, 1.0);
}
)";

}

LitProgram::LitProgram(const char* name, const std::string& definitions, const char* vertexSource, int shadowTaps)
    : program(name, definitions + "#define TAPS " + std::to_string(shadowTaps) + "\n",
              (std::string(VertexStart) + vertexSource).c_str(), FragmentSource) {
    toClip = Find("toClip");
    toShadow = Find("toShadow");
    tap = Find("tap");
    eye = Find("eye");
    haze = Find("haze");
    hazeRange = Find("hazeRange");
    sun = Find("sun");
    toSun = Find("toSun");
    above = Find("above");
    side = Find("side");
    below = Find("below");
    fill = Find("fill");
    toFill = Find("toFill");
    lineDepth = Find("lineDepth");
}

void LitProgram::Use(const View& view, const Lighting& lighting) const {
    // First, because GL sets uniforms in the program that is in use.
    program.Use();
    const WorldLight& world = lighting.world;
    ShaderProgram::Set(toClip, view.toClip);
    ShaderProgram::Set(eye, view.eye);
    ShaderProgram::Set(haze, world.haze.WithAlpha(world.hazeMost));
    // The lower limit avoids a division by zero when haze starts and ends at the same distance.
    glUniform2f(hazeRange, world.hazeStart, 1 / std::max(world.hazeEnd - world.hazeStart, 0.01f));
    ShaderProgram::Set(sun, world.sun);
    ShaderProgram::Set(toSun, -world.sunDirection.Normalized());
    ShaderProgram::Set(above, world.above);
    ShaderProgram::Set(side, world.side);
    ShaderProgram::Set(below, world.below);
    if (const Light* light = lighting.fill) {
        const Color& color = light->LightColor();
        ShaderProgram::Set(fill, Vector3{color.r, color.g, color.b} * light->Intensity());
        // Like the sun's, the direction is turned round to point at the light.
        ShaderProgram::Set(toFill, -light->Object().Forward());
    } else ShaderProgram::Set(fill, Vector3::Zero);
    // Lines lie a little behind their skin, or they show on noses and studs.
    constexpr float Behind = 0.045f;
    // The factor is the term by which projected depth changes with 1 / distance, the same as m[14]
    // in Camera::WorldToClip without its sign. Planes at 0.1 and 100 give 0.045 * 20 / 99.9, about
    // 0.009.
    glUniform1f(lineDepth, Behind * 2 * view.farPlane * view.nearPlane / (view.farPlane - view.nearPlane));
    // A program built with 0 taps reads nothing of what follows.
    if (!lighting.shadows) return;
    ShaderProgram::Set(toShadow, lighting.shadows->FromWorld());
    glUniform2f(tap, lighting.shadows->TapDistance().x, lighting.shadows->TapDistance().y);
    glActiveTexture(GL_TEXTURE0);
    glBindTexture(GL_TEXTURE_2D, lighting.shadows->Texture());
}

}
