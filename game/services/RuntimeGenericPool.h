#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

// A Pool for one kind of component, below a parent of its owner's, with the first copies made at once.
template <class T>
class RuntimeGenericPool {
public:
    RuntimeGenericPool(const Engine::SceneObject& templateObject, int count, Engine::SceneObject& parent)
        : templateObject(const_cast<Engine::SceneObject*>(&templateObject)), parent(&parent) {
        for (int i = 0; i < count; ++i) InstantiateComponent();
    }

    // The oldest that is switched off, switched on; else a new one.
    T* GetComponent() {
        std::erase_if(pooledComponents, [](const Engine::Ref<T>& component) { return !component; });
        for (const Engine::Ref<T>& component : pooledComponents)
            if (!component->Object().IsActiveSelf()) {
                component->Object().SetActive(true);
                return component.Get();
            }
        return InstantiateComponent(false);
    }

    // Empty when the template has no such component, or is gone.
    T* InstantiateComponent(bool isSwitchedOff = true) {
        if (!templateObject || !parent) return nullptr;
        Engine::SceneObject& copy = Engine::Clone(*templateObject, parent.Get());
        if (isSwitchedOff) copy.SetActive(false);
        T* component = copy.GetComponent<T>();
        if (component) pooledComponents.push_back(component);
        return component;
    }

private:
    Engine::Ref<Engine::SceneObject> templateObject, parent;
    std::vector<Engine::Ref<T>> pooledComponents;
};

}
