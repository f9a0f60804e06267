#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Fields.h"
#include "engine/core/XmlElement.h"
#include "engine/scene/Component.h"

namespace Engine {

// Builds template trees by code. Their components never wake; only copies do.
class TemplateBuilder {
public:
    static std::unique_ptr<SceneObject> Begin(std::string name);
    static SceneObject& AddChild(SceneObject& parent, std::string name);
    static SceneObject& AddCopy(SceneObject& parent, const SceneObject& original);
    static void Remove(SceneObject& child);
    static void Remove(Component& component);
    // Gives back what Resources keeps under that name. Whoever asks for it again gets a new one.
    static void Forget(std::string_view path);

private:
    friend class TemplateReader;
    static SceneObject& Adopt(SceneObject& parent, std::unique_ptr<SceneObject> child);
};

// Builds object trees from XML:
//
//     <Object name="Gate" layer="Obstacle" position="0 0 8">
//         <Gate animator="Model" openSeconds="0.6"/>             a component with its fields
//         <Object name="Model" from="Pieces/Harbour Gate"/>      another template, included
//     </Object>
//
// An included template's parts can be changed in place: attributes, components and children of the same name are
// laid over it; <Object name="#Hand R"> means the first of that name anywhere below. References are paths from the
// component's object ("Model/Leaf", "..", "."), from the top of the file
// ("/Model"), the first object of a name anywhere in the file ("#Leaf", "#Leaf/Edge"), or other templates
// ("template:Coin").
class TemplateReader : public FieldSource {
public:
    explicit TemplateReader(std::string fileName) : fileName(std::move(fileName)) {}

    // Whatever is wrong is logged and left out; the tree is never empty.
    std::unique_ptr<SceneObject> Read(const XmlElement& element);

    void At(int newLine) override { line = newLine; }
    void Report(std::string_view message) override;
    void WhenComplete(std::function<void()> operation) override;
    Found<SceneObject> FindNode(std::string_view reference) override;
    Found<Asset> FindAsset(const std::type_info& type, std::string_view name) override;

    // What else an <Object> can say, such as the interface's "rect". The operation answers false for a wrong text.
    using ObjectAttribute = bool (*)(SceneObject& object, std::string_view text);
    static bool AddObjectAttribute(std::string name, ObjectAttribute read);

protected:
    virtual SceneObject* FindTemplate(std::string_view path);
    // A reader that leaves parts out can't tell what is missing.
    virtual bool HasAllParts() const { return true; }
    void Complete();            // what waits for the whole file
    std::string Place() const;  // file and line

private:
    std::unique_ptr<SceneObject> Include(const XmlElement& element);
    void ReadObject(SceneObject& object, const XmlElement& element);
    void ReadPlace(SceneObject& object, const XmlElement& element);
    void ReadComponent(SceneObject& object, const XmlElement& element, int ordinal);
    SceneObject& ChildFor(SceneObject& parent, const XmlElement& element);

    struct Pending {
        int line;
        SceneObject* object;
        std::function<void()> operation;
    };
    std::string fileName;
    int line = 0;
    SceneObject* top = nullptr;
    SceneObject* current = nullptr;
    std::vector<Pending> pending;
};

}
