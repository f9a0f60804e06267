#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// A Pool for one kind of component, below a parent of its owner's, with the first copies made at once.
template <class T>
class RuntimeGenericPool {
public:
    RuntimeGenericPool(const SceneObject& templateObject, int count, SceneObject& parent)
        : templateObject(const_cast<SceneObject*>(&templateObject)), parent(&parent) {
        for (int i = 0; i < count; ++i) InstantiateComponent();
    }

    // The oldest that is switched off, switched on; else a new one.
    T* GetComponent() {
        std::erase_if(pooledComponents, [](const Ref<T>& component) { return !component; });
        for (const Ref<T>& component : pooledComponents)
            if (!component->Object().IsActiveSelf()) {
                component->Object().SetActive(true);
                return component.Get();
            }
        return InstantiateComponent(false);
    }

    // Empty when the template has no such component, or is gone.
    T* InstantiateComponent(bool isSwitchedOff = true) {
        if (!templateObject || !parent) return nullptr;
        SceneObject& copy = Clone(*templateObject, parent.Get());
        if (isSwitchedOff) copy.SetActive(false);
        T* component = copy.GetComponent<T>();
        if (component) pooledComponents.push_back(component);
        return component;
    }

private:
    Ref<SceneObject> templateObject, parent;
    std::vector<Ref<T>> pooledComponents;
};

}
