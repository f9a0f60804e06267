#pragma once

#include "engine/render/Renderer.h"

namespace Engine {

class RoomMesh;
class WorldLight;

// Stands on the root of a room's template, above the pieces that the room is made of:
//
//     <Object name="Room">
//         <StillRoom light="Light/Meadows"/>
//         <Object name="Ground"><GroundPlate size="14 20" color="#C9BE82"/></Object>
//         <Object from="model:pieces/meadows/wall-1" position="-7.36 0 1" rotation="0 90 0"/>
//     </Object>
//
// Loaded as "room:Rooms/Hay Ring" instead of "Rooms/Hay Ring", all that never moves is one mesh with its light baked
// in, and only colliders and what moves are left as objects. Whatever has a component of its own, or is below something
// that has, moves.
class StillRoom final : public Renderer {
public:
    WorldLight* Light() const { return light.Get(); }
    RoomMesh* CurrentMesh() const { return mesh.Get(); }
    void SetMesh(RoomMesh* newMesh);

    Bounds WorldBounds() const override;
    Bounds ShadowBounds() const;  // around what throws shadows
    bool IsSeeThrough() const override { return false; }
    void OnEnabled() override;  // its light becomes that of the world

private:
    Ref<WorldLight> light;
    Ref<RoomMesh> mesh;
    BOOST_DESCRIBE_CLASS(StillRoom, (Renderer), (), (), (light, mesh))
};

}
