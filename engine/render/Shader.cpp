/*
 * Holds the fixed table of shaders that materials can name, with the kind of drawing and the
 * starting values of each. Find looks a name up exactly and answers null for an unknown one; Knows
 * tells whether a shader has a property, by the hash of its name. The table is built at the first
 * lookup and not changed afterwards, so pointers from Find stay valid while the program runs.
 */
#include "engine/render/Shader.h"

#include <algorithm>

namespace Engine {

namespace {

// Properties that are a single number use the red channel, so this is the number 1 and not a
// colour.
constexpr Color One{1, 0, 0, 0};
constexpr Color Zero{0, 0, 0, 0};

std::vector<Shader::Property> Surface() {
    return {{"_BaseColor", Color::White}, {"_EmissionColor", Color::Black}, {"_MaskPercent", Zero}};
}

std::vector<Shader::Property> SurfaceWithOutline() {
    std::vector<Shader::Property> properties = Surface();
    properties.push_back({"_OutlineOn", One});
    return properties;
}

const std::vector<Shader>& All() {
    using enum Shader::Kind;
    static const std::vector<Shader> shaders{
        {"Tolv/Universal", Lit, false, Surface()},
        {"Tolv/UniversalWithOutline", Lit, true, SurfaceWithOutline()},
        {"Tolv/Universal Inventory Preview", Lit, false, Surface()},
        {"Tolv/Unlit Color", Plain, true, {{"_BaseColor", Color::White}}},
        {"Tolv/See Through", SeeThrough, false, {{"_BaseColor", Color::White}, {"_Alpha", One}}},
        {"Sprites/Default", SeeThrough, false, {{"_Color", Color::White}}},
        {"Tolv/AimRing Radial Fade", SeeThrough, false, {{"_Color", Color::White}}},
        {"Tolv/Grenade Sphere FX", SeeThrough, false, {{"_BaseColor", Color::White}}},
        {"Hidden/FPS/OutlinePostDepth",
         Screen,
         false,
         {{"_OutlineColor", Color::Black}, {"_OutlineWidth", One}, {"_DepthThreshold", {0.04f, 0, 0, 0}}}},
    };
    return shaders;
}

}

const Shader* Shader::Find(std::string_view name) {
    auto found = std::ranges::find(All(), name, &Shader::name);
    return found == All().end() ? nullptr : &*found;
}

bool Shader::Knows(NameHash property) const {
    return std::ranges::any_of(properties, [=](const Property& known) { return NameHash(known.name) == property; });
}

}
