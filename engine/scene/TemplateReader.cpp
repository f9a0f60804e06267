/*
 * Reads an XML element into an object tree. Read starts from an empty object or a copy of an
 * included template, lays the element's attributes, components and children over it, and ends with
 * Complete, which runs the operations that WhenComplete put aside. Meanwhile line says where
 * reports point, current is the object that relative references start from, and top is where those
 * from the root begin. TemplateBuilder joins children to parents.
 */
#include "engine/scene/TemplateReader.h"

#include <map>

#include "engine/core/Log.h"
#include "engine/scene/Cloner.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

// A static inside the function exists by the first call, so attributes can be registered while
// other files' statics are still being set up.
std::map<std::string, TemplateReader::ObjectAttribute, std::less<>>& ObjectAttributes() {
    static std::map<std::string, TemplateReader::ObjectAttribute, std::less<>> attributes;
    return attributes;
}

}

// The first registration of a name stays; a second one changes nothing and answers false.
bool TemplateReader::AddObjectAttribute(std::string name, ObjectAttribute read) {
    return ObjectAttributes().emplace(std::move(name), read).second;
}

std::unique_ptr<SceneObject> TemplateBuilder::Begin(std::string name) {
    std::unique_ptr<SceneObject> object(new SceneObject(std::move(name)));
    object->isTemplate = true;
    return object;
}

SceneObject& TemplateBuilder::AddChild(SceneObject& parent, std::string name) {
    std::unique_ptr<SceneObject> child = Begin(std::move(name));
    // Only a start value: a layer attribute read later replaces it.
    child->layer = parent.layer;
    return Adopt(parent, std::move(child));
}

SceneObject& TemplateBuilder::AddCopy(SceneObject& parent, const SceneObject& original) {
    return Adopt(parent, Cloner().Copy(original, true));
}

// Takes ownership. The returned reference outlasts growth of the children list, since only the
// pointers move.
SceneObject& TemplateBuilder::Adopt(SceneObject& parent, std::unique_ptr<SceneObject> child) {
    child->parent = &parent;
    parent.children.push_back(std::move(child));
    return *parent.children.back();
}

// The child needs a parent, and its reference is dead afterwards, as the list owned it.
void TemplateBuilder::Remove(SceneObject& child) {
    std::erase_if(child.parent->children, [&](const auto& sibling) { return sibling.get() == &child; });
}

void TemplateBuilder::Remove(Component& component) {
    std::erase_if(component.Object().components, [&](const auto& other) { return other.get() == &component; });
}

std::unique_ptr<SceneObject> TemplateReader::Read(const XmlElement& element) {
    std::unique_ptr<SceneObject> tree = TemplateBuilder::Begin(element.Attribute("name"));
    line = element.Line();
    if (std::unique_ptr<SceneObject> included = Include(element)) tree = std::move(included);
    // Set only once an included copy has taken the place of the first tree, which is gone by then.
    top = tree.get();
    ReadObject(*tree, element);
    Complete();
    return tree;
}

void TemplateReader::Complete() {
    // An operation may call WhenComplete and make pending grow, hence the index and the entry
    // moved out first; additions run in the same loop. Without all parts nothing runs and the
    // entries are dropped.
    for (std::size_t i = 0; i < pending.size() && HasAllParts(); ++i) {
        Pending next = std::move(pending[i]);
        // Reports and relative references need the line and object of the moment the operation was
        // put aside.
        line = next.line;
        current = next.object;
        next.operation();
    }
    pending.clear();
}

// Null means no from attribute or an unknown template; callers then go on with a plain object.
std::unique_ptr<SceneObject> TemplateReader::Include(const XmlElement& element) {
    if (!element.Has("from")) return nullptr;
    line = element.Line();
    SceneObject* included = FindTemplate(element.Attribute("from"));
    if (!included) {
        Report("no template \"" + element.Attribute("from") + "\"");
        return nullptr;
    }
    std::unique_ptr<SceneObject> copy = Cloner().Copy(*included, true);
    if (element.Has("name")) copy->SetName(element.Attribute("name"));
    return copy;
}

void TemplateReader::ReadObject(SceneObject& object, const XmlElement& element) {
    ReadPlace(object, element);
    // Counts per class: two Gate elements get the ordinals 0 and 1.
    std::map<std::string, int> seen;
    for (const XmlElement& child : element.Children()) {
        if (child.Name() == "Object") ReadObject(ChildFor(object, child), child);
        else ReadComponent(object, child, seen[child.Name()]++);
    }
}

void TemplateReader::ReadPlace(SceneObject& object, const XmlElement& element) {
    line = element.Line();
    bool isRead = true;
    // The type of value picks what the text is parsed as. A text that fails leaves the object as
    // it was.
    auto read = [&](const std::string& text, auto value, auto set) {
        isRead = ParseText(text, value);
        if (isRead) set(value);
    };
    for (const auto& [name, text] : element.Attributes()) {
        if (name == "name" || name == "from") continue;
        else if (name == "active") read(text, true, [&](bool value) { object.isActiveSelf = value; });
        else if (name == "tag") object.SetTag(text);
        else if (name == "position") read(text, Vector3(), [&](Vector3 value) { object.SetLocalPosition(value); });
        else if (name == "rotation") read(text, Vector3(), [&](Vector3 value) { object.SetLocalEulerAngles(value); });
        else if (name == "scale") {
            float one = 1;
            if (ParseText(text, one)) object.SetLocalScale(one);
            else read(text, Vector3(), [&](Vector3 value) { object.SetLocalScale(value); });
        } else if (name == "layer") {
            isRead = Layers::Number(text) >= 0;
            if (isRead) object.SetLayer(Layers::Number(text));
        } else if (auto other = ObjectAttributes().find(name); other != ObjectAttributes().end())
            isRead = other->second(object, text);
        else Report("an object has no attribute \"" + name + "\"");
        if (!isRead) Report("\"" + text + "\" is no " + name);
        // Not every branch sets isRead, so an earlier failure must not carry over to the next
        // attribute.
        isRead = true;
    }
}

SceneObject& TemplateReader::ChildFor(SceneObject& parent, const XmlElement& element) {
    line = element.Line();
    const std::string& name = element.Attribute("name");
    if (!element.Has("from")) {
        bool isAnywhere = name.starts_with('#');
        SceneObject* present = isAnywhere ? parent.FindDeep(std::string_view(name).substr(1)) : parent.FindChild(name);
        // Without from, a repeated name leads to the same child again, while an empty name or one
        // with a slash makes a new object each time.
        if (present && !name.empty() && name.find('/') == std::string::npos) return *present;
        if (isAnywhere && HasAllParts()) Report("no \"" + name + "\" below this object");
    }
    std::unique_ptr<SceneObject> child = Include(element);
    if (!child) return TemplateBuilder::AddChild(parent, name);
    return TemplateBuilder::Adopt(parent, std::move(child));
}

void TemplateReader::ReadComponent(SceneObject& object, const XmlElement& element, int ordinal) {
    line = element.Line();
    const ComponentType* type = ComponentType::Find(element.Name());
    if (!type) return Report("no component is called \"" + element.Name() + "\"");
    // The n-th element of a class means the n-th such component that an included template brought along.
    Component* component = nullptr;
    // ordinal drops only at components of this very class. With ordinal 1 the first match takes it
    // to 0, the second is chosen, and below zero nothing matches again.
    for (const auto& present : object.Components())
        if (&present->Type() == type && ordinal-- == 0) component = present.get();
    if (!component) component = &object.AddComponent(*type);
    current = &object;
    ReadFields(dynamic_cast<void*>(component), type->fields, element, *this);
}

std::string TemplateReader::Place() const { return fileName + ":" + std::to_string(line); }

void TemplateReader::Report(std::string_view message) { Log::Error("[Content] {}: {}", Place(), message); }

void TemplateReader::WhenComplete(std::function<void()> operation) {
    pending.push_back({line, current, std::move(operation)});
}

SceneObject* TemplateReader::FindTemplate(std::string_view path) { return Resources::LoadTemplate(path); }

Found<SceneObject> TemplateReader::FindNode(std::string_view reference) {
    constexpr std::string_view templateMark = "template:";
    if (reference.starts_with(templateMark)) return {FindTemplate(reference.substr(templateMark.size()))};
    if (!top) return {};
    if (reference.starts_with('#')) {
        reference.remove_prefix(1);
        std::size_t end = std::min(reference.find('/'), reference.size());
        // "#Leaf/Edge" gives the name Leaf and the path Edge; for "#Leaf" both bounds stop at the
        // end and path is empty.
        std::string_view name = reference.substr(0, end), path = reference.substr(std::min(end + 1, reference.size()));
        SceneObject* found = top->Name() == name ? top : top->FindDeep(name);
        return {!found || path.empty() ? found : found->FindChild(path)};
    }
    SceneObject* node = current;
    if (reference.starts_with('/')) {
        reference.remove_prefix(1);
        node = top;
    }
    // Takes off one step per round: "../../Model" becomes "../Model", then "Model", two parents
    // up. Climbing past the root makes node null and ends in an empty result.
    while (node &&
           (reference == "." || reference == ".." || reference.starts_with("./") || reference.starts_with("../"))) {
        if (reference.starts_with("..")) node = node->Parent();
        reference.remove_prefix(std::min(
            reference.size(), reference.find('/') == reference.npos ? reference.size() : reference.find('/') + 1));
    }
    return {!node || reference.empty() ? node : node->FindChild(reference)};
}

Found<Asset> TemplateReader::FindAsset(const std::type_info& type, std::string_view name) {
    return {Resources::LoadAsset(type, name)};
}

}
