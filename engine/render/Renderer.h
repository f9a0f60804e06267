#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "engine/scene/Component.h"

namespace Engine {

class SeeThroughList;

// Base of all that cameras see: meshes, lines, trails, particles.
class Renderer : public Component {
public:
    ~Renderer() override;

    // The box around it in the world: right at once after any change, for inactive objects too.
    virtual Bounds WorldBounds() const = 0;
    // Whether a camera drew it in the last frame.
    bool IsVisible() const;

    // One for each part of what it shows; an empty one leaves its part to the look it was made with. Materials are
    // shared: a change to one shows on every object that has it.
    const std::vector<Ref<Material>>& Materials() const { return materials; }
    void SetMaterials(std::vector<Ref<Material>> newMaterials);
    // A copy of the material for this object alone, made at the first call. Empty when there is nothing to copy.
    Material* OwnMaterial(int index = 0);

    // Values for this object alone, laid over its materials. Read them, change them, write them back.
    const MaterialProperties& Properties() const { return properties; }
    void SetProperties(MaterialProperties newProperties) { properties = std::move(newProperties); }
    void ClearProperties() { properties.Clear(); }
    // What counts in the end: the object's own value, else that of its first material, else the given one.
    Color ValueOf(NameHash property, const Color& otherwise) const;

    void OnEnabled() override;
    void OnDisabled() override;

    // For the engine: those that are on.
    static const std::vector<Renderer*>& All();
    void MarkDrawn();
    virtual bool IsSeeThrough() const { return true; }
    virtual void AddTo(SeeThroughList&) const {}

protected:
    std::vector<Ref<Material>> materials;

private:
    std::vector<std::unique_ptr<Material>> ownMaterials;
    MaterialProperties properties;
    std::int64_t lastDrawn = -1;
    BOOST_DESCRIBE_CLASS(Renderer, (Component), (), (materials), ())
};

}
