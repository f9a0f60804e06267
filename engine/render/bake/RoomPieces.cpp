#include "engine/render/bake/RoomPieces.h"

#include <algorithm>

#include "engine/physics/Collider.h"
#include "engine/render/GroundPlate.h"
#include "engine/render/StillRoom.h"

namespace Engine {

namespace {

constexpr float HighestTile = 0.15f;

using Kind = RoomPieces::Kind;

class Collector {
public:
    explicit Collector(const SceneObject& root) : toRoom(root.ToLocal()) {}

    void Add(const SceneObject& object) {
        if (!object.IsActiveSelf() || !RoomPieces::IsStill(object)) return;
        Matrix4 place = toRoom * object.ToWorld();
        ++piece;
        for (const auto& component : object.Components()) {
            if (auto* plate = dynamic_cast<const GroundPlate*>(component.get())) AddPlate(*plate, place);
            if (auto* shown = dynamic_cast<const MeshRenderer*>(component.get()); shown && shown->CurrentMesh())
                AddMesh(shown->CurrentMesh()->Shape(), place);
        }
        for (int i = 0; i < object.ChildCount(); ++i) Add(object.Child(i));
    }

    std::vector<RoomPieces::Triangle> triangles;

private:
    void AddPlate(const GroundPlate& plate, const Matrix4& place) {
        Vector2 half = plate.Size() / 2;
        Vector3 color = plate.PlateColor().ToLinear();
        auto corner = [&](float x, float z) {
            return RoomPieces::Corner{place.TransformPoint({half.x * x, 0, half.y * z}), Vector3::Up, color};
        };
        triangles.push_back({{corner(-1, -1), corner(-1, 1), corner(1, 1)}, false, Kind::Ground, piece});
        triangles.push_back({{corner(-1, -1), corner(1, 1), corner(1, -1)}, false, Kind::Ground, piece});
    }

    void AddMesh(const Model::Mesh& shape, const Matrix4& place) {
        Kind kind = shape.bounds.Transformed(place).High().y < HighestTile ? Kind::Tile : Kind::Standing;
        auto corner = [&](std::uint32_t i) {
            const auto& color = shape.colors[i];
            return RoomPieces::Corner{place.TransformPoint(shape.positions[i]),
                                      place.TransformDirection(shape.normals[i]).Normalized(),
                                      Color{color[0] / 255.0f, color[1] / 255.0f, color[2] / 255.0f}.ToLinear()};
        };
        for (std::size_t i = 0; i + 2 < shape.indices.size(); i += 3) {
            std::uint32_t a = shape.indices[i], b = shape.indices[i + 1], c = shape.indices[i + 2];
            bool isGlowing = !shape.outlines.empty() && shape.outlines[a][3] > 114;
            triangles.push_back({{corner(a), corner(b), corner(c)}, isGlowing, kind, piece});
            Vector3 p = triangles.back().corners[0].position;
            Vector3 side = triangles.back().corners[1].position - p, other = triangles.back().corners[2].position - p;
            if (Cross(side, other).SquaredLength() < 1e-13f) triangles.pop_back();
        }
    }

    Matrix4 toRoom;
    int piece = 0;
};

}

Vector3 RoomPieces::Triangle::Normal() const {
    const auto& [a, b, c] = corners;
    return Cross(b.position - a.position, c.position - a.position).Normalized();
}

bool RoomPieces::IsStill(const SceneObject& object) {
    return std::ranges::all_of(object.Components(), [](const auto& component) {
        return typeid(*component) == typeid(MeshRenderer) || typeid(*component) == typeid(GroundPlate) ||
               typeid(*component) == typeid(StillRoom) || dynamic_cast<const Collider*>(component.get());
    });
}

std::vector<RoomPieces::Triangle> RoomPieces::Of(const SceneObject& root) {
    Collector collector(root);
    collector.Add(root);
    return std::move(collector.triangles);
}

}
