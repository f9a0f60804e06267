#pragma once

#include <memory>
#include <string_view>

#include "engine/render/RoomMesh.h"
#include "engine/render/bake/RoomPieces.h"

namespace Engine {

class WorldLight;

// Baking a room takes a while, so what came out is kept on the device. It counts for as long as the room's pieces and
// its light are the same; otherwise it is baked anew.
class RoomCache {
public:
    static std::unique_ptr<RoomMesh> BakedOf(std::string_view name, const std::vector<RoomPieces::Triangle>& pieces,
                                             const WorldLight& light);
    // Bakes in the background, if need be, so that the call above finds it done.
    static void Prepare(std::string_view name, std::vector<RoomPieces::Triangle> pieces, const WorldLight& light);
};

}
