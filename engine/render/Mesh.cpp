/*
 * Serves the points and triangles of a surface, borrowed from a loaded model until the first
 * change turns them into a copy of its own. Three results are worked out from them on first demand
 * and kept: the boxes of the bones, the surface for the shadow and the graphics card's copy. Every
 * setter goes through Changing, which throws these results away, so references to them mustn't be
 * held across a setter.
 */
#include "engine/render/Mesh.h"

#include <algorithm>
#include <map>
#include <tuple>

#include "engine/render/GpuMesh.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

// Cuts at the last slash only, so folders stay in the model's path. The Mesh points into the
// loaded model and copies nothing, so the model has to stay.
std::unique_ptr<Asset> FindMesh(const std::filesystem::path&, std::string_view path) {
    std::size_t end = path.rfind('/');
    Model* model = end == path.npos ? nullptr : Resources::Load<Model>(path.substr(0, end));
    if (!model) return nullptr;
    int node = model->FindNode(path.substr(end + 1));
    int mesh = node < 0 ? -1 : model->nodes[static_cast<std::size_t>(node)].mesh;
    return mesh < 0 ? nullptr : std::make_unique<Mesh>(model->meshes[static_cast<std::size_t>(mesh)]);
}

ENGINE_ASSET(Mesh, "models", "", &FindMesh)

}

Mesh::Mesh() = default;
Mesh::Mesh(const Model::Mesh& shape) : shared(&shape) {}
Mesh::~Mesh() = default;

Model::Mesh& Mesh::Changing() {
    // Copies the model's shape once, so that a change never reaches the other users of the model.
    if (shared) own = *std::exchange(shared, nullptr);
    boundsOfBones.clear();
    caster.reset();
    gpu.reset();
    return own;
}

void Mesh::Clear() {
    Changing() = {};
    textureCoordinates.clear();
}

void Mesh::SetVertices(std::vector<Vector3> positions) {
    Model::Mesh& mesh = Changing();
    mesh.positions = std::move(positions);
    mesh.bounds = {};
    if (mesh.positions.empty()) return;
    Vector3 low = mesh.positions.front(), high = low;
    for (Vector3 position : mesh.positions) {
        low = Min(low, position);
        high = Max(high, position);
    }
    mesh.bounds = Bounds::FromCorners(low, high);
}

void Mesh::SetTriangles(std::vector<std::uint32_t> indices) { Changing().indices = std::move(indices); }

void Mesh::SetColors(std::vector<Color> colors) {
    std::vector<std::array<std::uint8_t, 4>> bytes;
    // Clamping comes first, as a float far outside a byte's range has no defined result. Half is
    // added to round: 0.5 gives 127.5 + 0.5 = 128.
    auto byte = [](float value) { return static_cast<std::uint8_t>(Clamp01(value) * 255 + 0.5f); };
    for (const Color& color : colors) bytes.push_back({byte(color.r), byte(color.g), byte(color.b), byte(color.a)});
    Changing().colors = std::move(bytes);
}

void Mesh::SetTextureCoordinates(std::vector<Vector2> coordinates) {
    // Coordinates lie outside the shape; the call is there to drop what was worked out before,
    // such as the graphics card's copy.
    Changing();
    textureCoordinates = std::move(coordinates);
}

const std::vector<std::optional<Bounds>>& Mesh::BoundsOfBones() {
    const Model::Mesh& shape = Shape();
    if (!boundsOfBones.empty() || shape.joints.empty()) return boundsOfBones;
    constexpr int Noticeable = 64;  // of 255; less doesn't carry a point out of the other bone's box
    for (std::size_t i = 0; i < shape.positions.size(); ++i)
        for (std::size_t slot = 0; slot < 4; ++slot) {
            if (shape.weights[i][slot] < Noticeable) continue;
            std::size_t bone = shape.joints[i][slot];
            if (bone >= boundsOfBones.size()) boundsOfBones.resize(bone + 1);
            if (boundsOfBones[bone]) boundsOfBones[bone]->Include(shape.positions[i]);
            else boundsOfBones[bone] = Bounds{shape.positions[i], {}};
        }
    return boundsOfBones;
}

Mesh::TwoBones Mesh::BonesOf(const Model::Mesh& shape, std::size_t point) {
    std::array<std::size_t, 4> slots{0, 1, 2, 3};
    const auto &joints = shape.joints[point], &weights = shape.weights[point];
    std::ranges::stable_sort(slots, std::greater(), [&](std::size_t slot) { return weights[slot]; });
    // Weights 128, 64, 63 and 0 keep 128 and 64: 64 / 192 gives the second bone a third, the first
    // the rest. With all weights 0 the sum is held at 1, and the first bone gets everything.
    float first = weights[slots[0]], second = weights[slots[1]], sum = std::max(first + second, 1.0f);
    return {{joints[slots[0]], joints[slots[1]]}, {1 - second / sum, second / sum}};
}

const Mesh::Caster& Mesh::ShadowCaster() {
    if (caster) return *caster;
    caster.emplace();
    const Model::Mesh& shape = Shape();
    std::map<std::tuple<float, float, float, int>, std::uint32_t> known;
    for (std::uint32_t corner : shape.indices) {
        Vector3 point = shape.positions[corner];
        TwoBones bones = shape.joints.empty() ? TwoBones() : BonesOf(shape, corner);
        auto place = static_cast<std::uint32_t>(caster->points.size());
        // emplace leaves an existing entry alone, so a corner at a known place with the same main
        // bone reuses its number. A cube of 24 corners without bones shrinks to 8 points.
        auto [entry, isNew] = known.emplace(std::tuple(point.x, point.y, point.z, bones.joints[0]), place);
        caster->triangles.push_back(entry->second);
        if (!isNew) continue;
        caster->points.push_back(point);
        if (!shape.joints.empty()) caster->bones.push_back(bones);
    }
    return *caster;
}

GpuMesh& Mesh::OnGraphicsCard() {
    if (!gpu || gpu->IsLost()) gpu = std::make_unique<GpuMesh>(*this);
    return *gpu;
}

}
