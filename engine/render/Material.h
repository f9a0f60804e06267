#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/NameHash.h"
#include "engine/scene/Asset.h"

namespace Engine {

class Shader;

// Values by name, such as "_BaseColor". A renderer lays its own over those of its materials.
class MaterialProperties {
public:
    bool Has(NameHash name) const { return Find(name) != nullptr; }
    void Clear() { values.clear(); }

    // White and 0 for names that nobody has set.
    Color ColorOf(NameHash name) const;
    float FloatOf(NameHash name) const;
    void SetColor(NameHash name, const Color& color);
    void SetFloat(NameHash name, float value) { SetColor(name, {value, 0, 0, 0}); }

private:
    struct Value {
        NameHash name;
        Color color;
    };
    const Value* Find(NameHash name) const;
    std::vector<Value> values;
};

// How a surface looks: a shader and its values. Those of content/materials are shared by all who use them:
//
//     <Material shader="Tolv/Universal" _BaseColor="#FFFFFF" _EmissionColor="#000000"/>
//
// One made by code belongs to whoever made it, and renderers forget it when it is gone.
class Material final : public Asset {
public:
    // Empty when there is no shader of that name.
    static std::unique_ptr<Material> Create(std::string_view shaderName);
    static bool HasShader(std::string_view shaderName);
    std::unique_ptr<Material> Copy() const;

    const std::string& ShaderName() const;
    // Another shader with all values that it knows too. False, and no change, when there is none of that name.
    bool SetShader(std::string_view shaderName);

    // Setting what the shader doesn't know is harmless.
    bool HasProperty(NameHash name) const;
    Color ColorOf(NameHash name) const { return properties.ColorOf(name); }
    float FloatOf(NameHash name) const { return properties.FloatOf(name); }
    void SetColor(NameHash name, const Color& color);
    void SetFloat(NameHash name, float value) { SetColor(name, {value, 0, 0, 0}); }

    // Parts of a shader that can be switched: the keyword "OUTLINE_ON", the pass "Outline".
    void SetKeyword(std::string_view name, bool isOn);
    bool HasPass(std::string_view name) const;
    bool IsPassOn(std::string_view name) const;
    void SetPass(std::string_view name, bool isOn);

    // For the renderer.
    const Shader& CurrentShader() const { return *shader; }
    bool DrawsOutline() const;

private:
    explicit Material(const Shader& shader);
    bool IsOn(std::string_view part) const;
    void Switch(std::string_view part, bool isOn);

    const Shader* shader;
    MaterialProperties properties;
    std::vector<std::string> switchedOff;  // keywords and passes
};

}
