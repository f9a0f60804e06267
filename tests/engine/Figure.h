/*
 * Rebuilds a model's tree of nodes as scene objects, so that animation can be tested on bones
 * without drawing anything.
 */
#pragma once

#include <string>

#include "engine/animation/Animator.h"
#include "engine/render/Model.h"
#include "engine/scene/Resources.h"

namespace Engine {

// A figure's bones without its meshes, with an animator on the topmost object.
inline SceneObject& MakeFigure(const std::string& name, const std::string& controller) {
    const Model& model = *Resources::Load<Model>(name);
    std::vector<SceneObject*> objects;
    for (const Model::Node& node : model.nodes) {
        // A parent must come before its children in the list, since it is looked up among the
        // objects made so far; a negative index means none.
        SceneObject* parent = node.parent < 0 ? nullptr : objects[static_cast<std::size_t>(node.parent)];
        SceneObject& object = SceneObject::Create(node.name, parent);
        object.SetLocalPosition(node.position);
        object.SetLocalRotation(node.rotation);
        object.SetLocalScale(node.scale);
        objects.push_back(&object);
    }
    // Takes the first node for the topmost, so the model must have at least one.
    Animator& animator = objects[0]->AddComponent<Animator>();
    animator.SetModel(name);
    animator.SetController(Resources::Load<AnimatorController>(controller));
    return *objects[0];
}

}
