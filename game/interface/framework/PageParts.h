#pragma once

#include <string_view>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"

namespace Tolvane {

// The parts of a page that code speaks to, found by name anywhere below it. What is missing is told once in the log,
// and the page works without it.
class PageParts {
public:
    explicit PageParts(const Engine::Component& page) : root(page.Object()) {}
    explicit PageParts(const Engine::SceneObject& root) : root(root) {}

    Engine::SceneObject* Object(std::string_view name) const {
        Engine::SceneObject* object = root.FindDeep(name);
        if (!object) Engine::Log::Warning("[{}] has no part \"{}\"", root.Name(), name);
        return object;
    }
    template <class T>
    T* Get(std::string_view name) const {
        Engine::SceneObject* object = Object(name);
        return object ? object->GetComponent<T>() : nullptr;
    }
    template <class Owner, class Operation>
    void OnClick(std::string_view name, Owner* owner, Operation operation) const {
        if (auto* button = Get<Engine::Button>(name)) button->Clicked.Add(owner, operation);
    }

private:
    const Engine::SceneObject& root;
};

}
