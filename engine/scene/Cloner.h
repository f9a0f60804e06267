#pragma once

#include <memory>
#include <unordered_map>

#include "engine/core/Fields.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// Copies a tree: objects, components and the present values of their authored fields, with references inside the tree
// turned to the copy. Nothing wakes before the copy is put into the scene.
class Cloner : public Twins {
public:
    std::unique_ptr<SceneObject> Copy(const SceneObject& original, bool asTemplate);
    static SceneObject& PutIntoScene(std::unique_ptr<SceneObject> copy, SceneObject* parent);

    Referable* TwinOf(const Referable* original) const override;

private:
    std::unique_ptr<SceneObject> CopyTree(const SceneObject& original, bool asTemplate);
    std::unordered_map<const Referable*, Referable*> twins;
    std::vector<Component*> copiedComponents;
};

}
