#pragma once

#include "engine/render/MeshRenderer.h"

namespace Engine {

// A plain, level piece of ground in one colour, with its object in the middle: what shows in the joints between tiles,
// or the land around a room.
class GroundPlate final : public Component {
public:
    Vector2 Size() const { return size; }  // along the object's x and z
    const Color& PlateColor() const { return color; }

    void OnCreated() override;

private:
    Vector2 size{2, 2};
    Color color;
    std::unique_ptr<Mesh> mesh;
    BOOST_DESCRIBE_CLASS(GroundPlate, (Component), (), (), (size, color))
};

}
