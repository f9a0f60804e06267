#pragma once

#include <string>
#include <vector>

#include "engine/scene/Asset.h"

namespace Tolvane {

using namespace Engine;

// Things strewn in and around a room. Each room gets its own pattern, always the same one.
struct RoomScatter {
    std::vector<std::string> pieces;  // one is drawn for each spot; name a piece twice to see it more often
    float perTile = 0.2f;             // how many on four square metres
    Vector2 distance{1.7f, 10};       // from the wall
    float aside = 5;                  // behind the gate and before the entrance: how far beyond the side walls
    Vector2 scale{0.9f, 1.5f};
    float height = -0.06f;
    float turn = 180;  // at most, to either side
    BOOST_DESCRIBE_CLASS(RoomScatter, (), (pieces, perTile, distance, aside, scale, height, turn), (), ())
};

// What the rooms of one world are built of: content/settings/Rooms/Harbour.xml. In the evening little changes, so a kit
// can be like another one and say only that.
class RoomKit : public SettingsAsset {
public:
    void OnLoaded() override;

    Ref<RoomKit> like;          // has what this one leaves out
    std::string pieces;         // folder below content/models/pieces; what it lacks is taken from "common"
    std::string ground;         // template with the light, the land around and the floor's joints, fitted to the room
    std::string gate;           // template of the way out
    std::string post = "post";  // piece that stands where walls meet, and now and then along them
    // Inside: what leans on the walls, and what grows or lies on soft ground (nothing that one bumps into).
    std::vector<RoomScatter> alongWalls, onSoftGround;
    std::vector<RoomScatter> behindGate, besideWalls, beforeEntrance;
    std::string shore;  // a piece in a row along the water's edge, to both sides of the far wall
    float shoreHeight = 0;
    bool hasNearShore = false;  // another bank before the entrance
    BOOST_DESCRIBE_CLASS(RoomKit, (SettingsAsset),
                         (like, pieces, ground, gate, post, alongWalls, onSoftGround, behindGate, besideWalls,
                          beforeEntrance, shore, shoreHeight, hasNearShore),
                         (), ())

    // The template of one of its pieces; empty when neither folder has it.
    SceneObject* Piece(const std::string& name) const;
};

}
