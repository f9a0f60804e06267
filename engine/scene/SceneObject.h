#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Matrix.h"
#include "engine/scene/Component.h"

namespace Engine {

// Decides an object's local position in its place, as rects of the interface do. Only they do it.
class IPlacement {
public:
    virtual ~IPlacement() = default;
    virtual Vector3 PlacedPosition() const = 0;
    virtual Vector3 PlacedScale(Vector3 authored) const = 0;
    virtual void Place(Vector3 localPosition) = 0;
    virtual void OnMoved() = 0;  // as a listener below
};

// Is told when an object has moved in the world. It is told again only after somebody has asked for the new place.
class IPlaceListener {
public:
    virtual ~IPlaceListener() = default;
    virtual void OnMoved() = 0;
};

// A named thing in the scene: a place in space, children, and the components that make it do something.
class SceneObject final : public Referable {
public:
    // Creates an active, empty object in the present scene.
    static SceneObject& Create(std::string name, SceneObject* parent = nullptr);

    const std::string& Name() const { return name; }
    void SetName(std::string newName) { name = std::move(newName); }
    int Layer() const { return layer; }
    void SetLayer(int number);
    const std::string& Tag() const { return tag; }
    void SetTag(std::string newTag) { tag = std::move(newTag); }

    // Activity. Reactions of the components run inside the call.
    bool IsActiveSelf() const { return isActiveSelf; }
    bool IsActive() const { return isActive; }  // itself and all its parents
    void SetActive(bool active);

    // Scene loads leave it and everything below it alone.
    void SurviveSceneLoads();
    bool SurvivesSceneLoads() const;
    // True for stored trees that copies are made of.
    bool IsTemplate() const { return isTemplate; }

    // Tree
    SceneObject* Parent() const { return parent; }
    void SetParent(SceneObject* newParent);              // keeps its place in the world
    void SetParentKeepingLocal(SceneObject* newParent);  // keeps its place in the parent
    int ChildCount() const { return static_cast<int>(children.size()); }
    SceneObject& Child(int index) const { return *children[static_cast<std::size_t>(index)]; }
    std::vector<SceneObject*> Children() const;  // a copy, safe to destroy from
    int SiblingIndex() const;
    void SetSiblingIndex(int index);
    void MoveToFront() { SetSiblingIndex(0); }
    void MoveToBack();
    bool IsBelow(const SceneObject& ancestor) const;  // itself counts
    SceneObject& Root();

    // By "/"-path below this object; empty when there is none.
    SceneObject* FindChild(std::string_view path) const;
    // Anywhere below, not itself; each child comes before its own children.
    SceneObject* FindDeep(std::string_view name) const;

    // Components. T may also be an interface.
    template <class T>
    T* GetComponent() const;
    template <class T>
    std::vector<T*> GetComponents() const;
    template <class T>
    T* GetComponentInChildren(Include include = Include::Active) const;  // itself first, then deep
    template <class T>
    std::vector<T*> GetComponentsInChildren(Include include = Include::Active) const;
    template <class T>
    T* GetComponentInParents(Include include = Include::Active) const;  // itself first
    template <class T>
    T& AddComponent();
    template <class T>
    T& GetOrAddComponent();
    Component& AddComponent(const ComponentType& type);
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }

    // Place in the parent
    Vector3 LocalPosition() const { return placement ? placement->PlacedPosition() : localPosition; }
    Quaternion LocalRotation() const { return localRotation; }
    Vector3 LocalScale() const { return placement ? placement->PlacedScale(localScale) : localScale; }
    Vector3 LocalEulerAngles() const { return localRotation.EulerAngles(); }
    void SetLocalPosition(Vector3 position);
    void SetLocalRotation(Quaternion rotation);
    void SetLocalScale(Vector3 scale);
    void SetLocalScale(float scale) { SetLocalScale(Vector3::One * scale); }
    void SetLocalEulerAngles(Vector3 degrees) { SetLocalRotation(Quaternion::Euler(degrees)); }

    // Place in the world
    Vector3 Position() const { return ToWorld().Position(); }
    Quaternion Rotation() const;
    Vector3 AccumulatedScale() const;
    Vector3 EulerAngles() const { return Rotation().EulerAngles(); }
    Vector3 Forward() const { return Rotation() * Vector3::Forward; }
    Vector3 Right() const { return Rotation() * Vector3::Right; }
    Vector3 Up() const { return Rotation() * Vector3::Up; }
    void SetPosition(Vector3 position);
    void SetRotation(Quaternion rotation);
    void SetEulerAngles(Vector3 degrees) { SetRotation(Quaternion::Euler(degrees)); }
    void SetForward(Vector3 direction) { SetRotation(Quaternion::LookRotation(direction)); }
    void SetPositionAndRotation(Vector3 position, Quaternion rotation);
    void LookAt(Vector3 point, Vector3 up = Vector3::Up);

    const Matrix4& ToWorld() const;
    Matrix4 ToLocal() const { return ToWorld().AffineInverse(); }
    Vector3 LocalToWorld(Vector3 point) const { return ToWorld().TransformPoint(point); }
    Vector3 WorldToLocal(Vector3 point) const { return ToLocal().TransformPoint(point); }

    // For the engine's own components.
    void SetPlacement(IPlacement* decider);
    IPlacement* Placement() const { return placement; }
    void SetPlaceListener(IPlaceListener* newListener) { placeListener = newListener; }
    void MarkMoved();

private:
    friend class Cloner;
    friend class Lifecycle;
    friend class Scenes;
    friend class TemplateBuilder;
    friend class TemplateReader;

    explicit SceneObject(std::string name) : name(std::move(name)) {}
    // The list that owns this object: its parent's children or the roots of the scene.
    std::vector<std::unique_ptr<SceneObject>>& Siblings() const;
    void MoveTo(SceneObject* newParent);
    void TellChildrenChanged();
    void UpdateWorld() const;

    std::string name;
    std::string tag;
    int layer = 0;
    bool isActiveSelf = true;
    bool isActive = false;
    bool isTemplate = false;
    bool survivesSceneLoads = false;

    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;

    IPlacement* placement = nullptr;
    Vector3 localPosition;
    Quaternion localRotation;
    Vector3 localScale = Vector3::One;
    mutable Matrix4 toWorld;
    mutable Quaternion worldRotation;
    mutable bool isPlaceStale = true;
    IPlaceListener* placeListener = nullptr;
};

// Takes effect inside the call: reactions run, references read as empty, searches no longer find it.
// The memory lives until the end of the frame, so code that is running finishes normally.
void Destroy(SceneObject* object);
void Destroy(Component* component);

// Copies a template or a living object with the present values of its authored fields. References inside the tree
// point into the copy. The copy keeps its local place; the variants below place it before it wakes.
SceneObject& Clone(const SceneObject& original, SceneObject* parent = nullptr);
SceneObject& Clone(const SceneObject& original, Vector3 position, Quaternion rotation, SceneObject* parent = nullptr);
template <class T>
T& Clone(const T& original, SceneObject* parent = nullptr) {
    return *Clone(original.Object(), parent).template GetComponent<T>();
}

// ---- searches ----

template <class T>
T* SceneObject::GetComponent() const {
    for (const auto& component : components)
        if (T* found = dynamic_cast<T*>(component.get()); found && component->Exists()) return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetComponents() const {
    std::vector<T*> all;
    for (const auto& component : components)
        if (T* found = dynamic_cast<T*>(component.get()); found && component->Exists()) all.push_back(found);
    return all;
}

template <class T>
T* SceneObject::GetComponentInChildren(Include include) const {
    if (include == Include::Active && !isActive) return nullptr;
    if (T* found = GetComponent<T>()) return found;
    for (const auto& child : children)
        if (T* found = child->GetComponentInChildren<T>(include)) return found;
    return nullptr;
}

template <class T>
std::vector<T*> SceneObject::GetComponentsInChildren(Include include) const {
    std::vector<T*> all;
    auto collect = [&](auto& self, const SceneObject& object) -> void {
        if (include == Include::Active && !object.isActive) return;
        for (T* found : object.GetComponents<T>()) all.push_back(found);
        for (const auto& child : object.children) self(self, *child);
    };
    collect(collect, *this);
    return all;
}

template <class T>
T* SceneObject::GetComponentInParents(Include include) const {
    for (const SceneObject* object = this; object; object = object->parent)
        if (include == Include::Inactive || object->isActive)
            if (T* found = object->GetComponent<T>()) return found;
    return nullptr;
}

const ComponentType& FindComponentType(const std::type_info& type);

template <class T>
T& SceneObject::AddComponent() {
    return static_cast<T&>(AddComponent(FindComponentType(typeid(T))));
}

template <class T>
T& SceneObject::GetOrAddComponent() {
    T* present = GetComponent<T>();
    return present ? *present : AddComponent<T>();
}

template <class T>
T* Component::GetComponent() const {
    return object->GetComponent<T>();
}
template <class T>
T* Component::GetComponentInChildren(Include include) const {
    return object->GetComponentInChildren<T>(include);
}
template <class T>
T* Component::GetComponentInParents(Include include) const {
    return object->GetComponentInParents<T>(include);
}
template <class T>
std::vector<T*> Component::GetComponentsInChildren(Include include) const {
    return object->GetComponentsInChildren<T>(include);
}

}
