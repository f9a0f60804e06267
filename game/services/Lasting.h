#pragma once

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// A component on an object of its own, which is made when first needed and outlives the scenes.
template <class T>
class Lasting {
public:
    explicit Lasting(const char* name) : name(name) {}

    T& Get() {
        if (!component) {
            SceneObject& object = SceneObject::Create(name);
            object.SurviveSceneLoads();
            component = &object.AddComponent<T>();
        }
        return *component;
    }

private:
    const char* name;
    Ref<T> component;
};

}
