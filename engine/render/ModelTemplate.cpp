/*
 * Builds a tree of scene objects from a loaded model, in two rounds. The first makes the objects
 * with their places, colliders and bodies; the second adds renderers, since a skinned one needs
 * its bones as objects and these may stand later in the list. The list of objects runs parallel to
 * the model's nodes, so a node's number finds its object in both rounds. The prefix "model:" is
 * registered with Resources when the program starts.
 */
#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/physics/RigidBody.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"

namespace Engine {

namespace {

// Makes "model:figures/hero": an object for every node of the model, with what it shows. What a figure can wear instead
// ("Skin Elite") and the higher qualities of a gun are there and switched off.
class ModelTemplate {
public:
    ModelTemplate(Model& model, std::string_view path) : model(model), path(path), objects(model.nodes.size()) {}

    std::unique_ptr<SceneObject> Build() {
        std::unique_ptr<SceneObject> root = TemplateBuilder::Begin(model.nodes.front().name);
        for (std::size_t i = 0; i < model.nodes.size(); ++i) AddObject(i, *root);
        // The root takes neither place nor turn from its node; its size comes from the extra
        // "scale" alone.
        root->SetLocalScale(model.nodes.front().Number("scale", 1));
        for (std::size_t i = 0; i < model.nodes.size(); ++i)
            if (model.nodes[i].mesh >= 0 && model.nodes[i].name != ShadowName) AddRenderer(i);
        return root;
    }

private:
    static constexpr const char* ShadowName = "Shadow";

    void AddObject(std::size_t index, SceneObject& root) {
        const Model::Node& node = model.nodes[index];
        if (node.parent < 0) {
            objects[index] = &root;
            return;
        }
        // Parents stand before their children in nodes, so this entry is filled already.
        SceneObject& object = TemplateBuilder::AddChild(*objects[static_cast<std::size_t>(node.parent)], node.name);
        objects[index] = &object;
        object.SetLocalPosition(node.position);
        object.SetLocalRotation(node.rotation);
        object.SetLocalScale(node.scale);
        if (node.name == "Skin Elite" || (node.name.starts_with("Quality ") && node.name != "Quality 1"))
            object.SetActive(false);
        if (node.name.starts_with("collider")) AddCollider(object);
        if (node.body) AddBody(object, *node.body);
    }

    // Figures fall by the boxes of their bones. Until then these are switched off.
    static void AddBody(SceneObject& bone, const Bounds& box) {
        constexpr float Mass = 30;
        bone.SetLayer(std::max(Layers::Number("Ragdoll"), 0));
        auto& collider = bone.AddComponent<BoxCollider>();
        collider.SetBox(box.center, box.Size());
        collider.SetEnabled(false);
        auto& body = bone.AddComponent<RigidBody>();
        body.SetMass(Mass);
        // The search starts at the parent, as the bone itself has a body by now. Bodies further up
        // exist already, because parents are built first, and are switched off.
        body.JoinTo(bone.Parent()->GetComponentInParents<RigidBody>(Include::Inactive));
        body.SetEnabled(false);
    }

    // The node is a box of one metre, placed and scaled.
    static void AddCollider(SceneObject& object) {
        object.SetLayer(std::max(Layers::Number("Obstacle"), 0));
        object.AddComponent<BoxCollider>();
    }

    void AddRenderer(std::size_t index) {
        const Model::Node& node = model.nodes[index];
        auto& renderer = node.isSkinned ? objects[index]->AddComponent<SkinnedMeshRenderer>()
                                        : objects[index]->AddComponent<MeshRenderer>();
        // Goes by the path, not the node's number, so with equal names the first node's mesh is
        // shown.
        renderer.SetMesh(Resources::Load<Mesh>(path + "/" + node.name));
        renderer.SetShadowMesh(Resources::Load<Mesh>(path + "/" + ShadowName));
        Color lineColor = renderer.OutlineColor();
        // The extra is JSON text: of "#2B1838" with its quotes, 9 characters, the middle 7 are
        // left.
        if (auto own = node.extras.find("lineColour"); own != node.extras.end())
            Color::TryParse(std::string_view(own->second).substr(1, own->second.size() - 2), lineColor);
        // The root's line goes for the whole model and picks the material too: Figure with one,
        // Scenery without.
        float line = model.nodes.front().Number("line", 0);
        renderer.SetOutline(line, lineColor);
        renderer.SetMaterials({Resources::Load<Material>(line > 0 ? "Figure" : "Scenery")});
        if (!node.isSkinned) return;
        std::vector<Ref<SceneObject>> bones;
        // In the order of the skin, as the joints of points are places in this list.
        for (int joint : model.skin.joints) bones.push_back(objects[static_cast<std::size_t>(joint)]);
        static_cast<SkinnedMeshRenderer&>(renderer).SetBones(std::move(bones), model);
    }

    Model& model;
    std::string path;
    std::vector<SceneObject*> objects;
};

std::unique_ptr<SceneObject> MakeModelTemplate(std::string_view path) {
    Model* model = Resources::Load<Model>(path);
    // Build takes the first node as root, so a model without nodes gives nothing.
    return model && !model->nodes.empty() ? ModelTemplate(*model, path).Build() : nullptr;
}

[[maybe_unused]] const bool isKnown = Resources::AddTemplateSource("model:", &MakeModelTemplate);

}

}
