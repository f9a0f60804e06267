#include "engine/scene/Cloner.h"

#include "engine/scene/ComponentType.h"
#include "engine/scene/Lifecycle.h"

namespace Engine {

std::unique_ptr<SceneObject> Cloner::Copy(const SceneObject& original, bool asTemplate) {
    std::unique_ptr<SceneObject> copy = CopyTree(original, asTemplate);
    for (Component* component : copiedComponents)
        for (const Field& field : component->Type().fields) field.retarget(dynamic_cast<void*>(component), *this);
    return copy;
}

std::unique_ptr<SceneObject> Cloner::CopyTree(const SceneObject& original, bool asTemplate) {
    std::unique_ptr<SceneObject> copy(new SceneObject(original.name));
    copy->tag = original.tag;
    copy->layer = original.layer;
    copy->isActiveSelf = original.isActiveSelf;
    copy->isTemplate = asTemplate;
    copy->localPosition = original.LocalPosition();
    copy->localRotation = original.localRotation;
    copy->localScale = original.localScale;
    twins.emplace(&original, copy.get());
    for (const auto& component : original.components) {
        std::unique_ptr<Component> twin = component->Type().make();
        twin->object = copy.get();
        twin->type = &component->Type();
        const void* from = dynamic_cast<const void*>(component.get());
        for (const Field& field : component->Type().fields) field.copy(dynamic_cast<void*>(twin.get()), from);
        twins.emplace(component.get(), twin.get());
        copiedComponents.push_back(twin.get());
        copy->components.push_back(std::move(twin));
    }
    for (const auto& component : copy->components) component->OnAttached();
    for (const auto& child : original.children) {
        copy->children.push_back(CopyTree(*child, asTemplate));
        copy->children.back()->parent = copy.get();
    }
    return copy;
}

Referable* Cloner::TwinOf(const Referable* original) const {
    auto twin = twins.find(original);
    return twin == twins.end() ? nullptr : twin->second;
}

SceneObject& Cloner::PutIntoScene(std::unique_ptr<SceneObject> copy, SceneObject* parent) {
    SceneObject& object = *copy;
    object.parent = parent;
    object.Siblings().push_back(std::move(copy));
    Lifecycle::Refresh(object);
    if (parent) parent->TellChildrenChanged();
    return object;
}

SceneObject& Clone(const SceneObject& original, SceneObject* parent) {
    return Cloner::PutIntoScene(Cloner().Copy(original, false), parent);
}

SceneObject& Clone(const SceneObject& original, Vector3 position, Quaternion rotation, SceneObject* parent) {
    std::unique_ptr<SceneObject> copy = Cloner().Copy(original, false);
    copy->SetLocalPosition(parent ? parent->WorldToLocal(position) : position);
    copy->SetLocalRotation(parent ? parent->Rotation().Inverse() * rotation : rotation);
    return Cloner::PutIntoScene(std::move(copy), parent);
}

void Destroy(SceneObject* object) {
    if (object) Lifecycle::Destroy(*object);
}

void Destroy(Component* component) {
    if (component) Lifecycle::Destroy(*component);
}

}
