/*
 * Holds a shader with its values and switches, read from XML or made by code. Values live in a
 * short list searched by name, where a single number is stored as the red of a colour, so one kind
 * of entry serves both. A new material starts with the defaults of its shader, and later settings
 * pass through HasProperty, which drops names the shader doesn't know. Keywords and passes are on
 * until they are switched off, and DrawsOutline combines them into the answer for the renderer.
 */
#include "engine/render/Material.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/WholeFile.h"
#include "engine/render/Shader.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

constexpr const char* OutlineKeyword = "OUTLINE_ON";
constexpr const char* OutlinePass = "Outline";

// Without a known shader the result is null. A bad attribute is reported with file and line and
// skipped, while the others still apply.
std::unique_ptr<Asset> ReadMaterial(const std::filesystem::path& file, std::string_view) {
    XmlElement element = XmlElement::Read(ReadWholeFile(file).value_or(""), file.string());
    auto report = [&](const std::string& problem) {
        Log::Error("[Content] {}:{}: {}", file.string(), element.Line(), problem);
    };
    std::unique_ptr<Material> material = Material::Create(element.Attribute("shader"));
    if (!material) report("no shader \"" + element.Attribute("shader") + "\"");
    else
        for (const auto& [name, value] : element.Attributes()) {
            Color color = Color::Clear;
            if (name == "shader") continue;
            if (!material->HasProperty(name)) report("the shader has no \"" + name + "\"");
            else if (ParseText(value, color.r) || Color::TryParse(value, color)) material->SetColor(name, color);
            else report("\"" + value + "\" is no number or colour");
        }
    return material;
}

ENGINE_ASSET(Material, "materials", ".xml", &ReadMaterial)

}

const MaterialProperties::Value* MaterialProperties::Find(NameHash name) const {
    auto found = std::ranges::find(values, name, &Value::name);
    return found == values.end() ? nullptr : &*found;
}

Color MaterialProperties::ColorOf(NameHash name) const {
    const Value* value = Find(name);
    return value ? value->color : Color::White;
}

float MaterialProperties::FloatOf(NameHash name) const {
    const Value* value = Find(name);
    return value ? value->color.r : 0;
}

// Replaces an existing entry, so each name occurs once and Find's first hit is the right one.
void MaterialProperties::SetColor(NameHash name, const Color& color) {
    if (const Value* value = Find(name)) const_cast<Value*>(value)->color = color;
    else values.push_back({name, color});
}

Material::Material(const Shader& shader) : shader(&shader) {
    for (const Shader::Property& property : shader.properties) properties.SetColor(property.name, property.value);
}

std::unique_ptr<Material> Material::Create(std::string_view shaderName) {
    const Shader* shader = Shader::Find(shaderName);
    return shader ? std::unique_ptr<Material>(new Material(*shader)) : nullptr;
}

bool Material::HasShader(std::string_view shaderName) { return Shader::Find(shaderName) != nullptr; }

std::unique_ptr<Material> Material::Copy() const {
    std::unique_ptr<Material> copy(new Material(*shader));
    copy->properties = properties;
    copy->switchedOff = switchedOff;
    // The copy keeps the path of its source, so it can still be traced to the same asset.
    copy->SetPath(Path());
    return copy;
}

const std::string& Material::ShaderName() const { return shader->name; }

// The new material is completed first, so a failure leaves this one untouched. It starts with the
// new shader's defaults, then takes over the old values; SetColor ignores those the new shader
// lacks. The switches are not replaced, so an outline switched off stays off.
bool Material::SetShader(std::string_view shaderName) {
    std::unique_ptr<Material> changed = Create(shaderName);
    if (!changed) return false;
    for (const Shader::Property& property : shader->properties)
        changed->SetColor(property.name, ColorOf(property.name));
    shader = changed->shader;
    properties = std::move(changed->properties);
    return true;
}

bool Material::HasProperty(NameHash name) const { return shader->Knows(name); }

void Material::SetColor(NameHash name, const Color& color) {
    if (HasProperty(name)) properties.SetColor(name, color);
}

bool Material::HasPass(std::string_view name) const { return shader->hasOutline && name == OutlinePass; }
// Looks at the pass alone: it can be true while DrawsOutline is false because of the keyword or
// "_OutlineOn".
bool Material::IsPassOn(std::string_view name) const { return HasPass(name) && IsOn(name); }
void Material::SetKeyword(std::string_view name, bool isOn) { Switch(name, isOn); }
void Material::SetPass(std::string_view name, bool isOn) { Switch(name, isOn); }

bool Material::IsOn(std::string_view part) const { return std::ranges::find(switchedOff, part) == switchedOff.end(); }

// Erasing first keeps a name from being listed twice. Keywords and passes share the list, so they
// need different names.
void Material::Switch(std::string_view part, bool isOn) {
    std::erase(switchedOff, part);
    if (!isOn) switchedOff.emplace_back(part);
}

// Every switch has to agree. "_OutlineOn" counts only if the shader has it: a value of 0 then
// hides the line, while a shader without it isn't held back.
bool Material::DrawsOutline() const {
    return shader->hasOutline && IsOn(OutlinePass) && IsOn(OutlineKeyword) &&
           (!HasProperty("_OutlineOn") || FloatOf("_OutlineOn") != 0);
}

}
