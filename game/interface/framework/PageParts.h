#pragma once

#include <string_view>

#include "engine/core/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"

namespace Tolvane {

using namespace Engine;

// The parts of a page that code speaks to, found by name anywhere below it. What is missing is told once in the log,
// and the page works without it.
class PageParts {
public:
    explicit PageParts(const Component& page) : root(page.Object()) {}
    explicit PageParts(const SceneObject& root) : root(root) {}

    SceneObject* Object(std::string_view name) const {
        SceneObject* object = root.FindDeep(name);
        if (!object) Log::Warning("[{}] has no part \"{}\"", root.Name(), name);
        return object;
    }
    template <class T>
    T* Get(std::string_view name) const {
        SceneObject* object = Object(name);
        return object ? object->GetComponent<T>() : nullptr;
    }
    template <class Owner, class Operation>
    void OnClick(std::string_view name, Owner* owner, Operation operation) const {
        if (auto* button = Get<Button>(name)) button->Clicked.Add(owner, operation);
    }

private:
    const SceneObject& root;
};

}
