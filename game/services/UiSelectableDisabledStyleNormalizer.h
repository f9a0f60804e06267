#pragma once

namespace Engine {
class SceneObject;
}

namespace Tolvane {

using namespace Engine;

// What can't be used is dull but never see-through: the disabled colour of every control below an object is made solid.
// Pages and pooled copies pass through here by themselves.
class UiSelectableDisabledStyleNormalizer {
public:
    static void ApplyToSubtree(const SceneObject& root);
};

}
