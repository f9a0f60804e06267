/*
 * Turns a binary glTF file into a Model and looks up nodes and clips by name. ReadModel loads the
 * file and hands it to Reader, which takes the numbers of accessors through Numbers and mirrors
 * them on the way in, so that users of the Model needn't deal with the file's space. Nodes get new
 * numbers in the order they are visited, and the skin and clips are translated to these.
 * Exceptions raised on the way end in ReadModel, which logs them and returns no model, never half
 * of one.
 */
#include "engine/render/Model.h"

#define TINYGLTF_NO_STB_IMAGE
#define TINYGLTF_NO_STB_IMAGE_WRITE
#define TINYGLTF_NO_EXTERNAL_IMAGE
#include <tiny_gltf.h>

#include <algorithm>
#include <filesystem>
#include <nlohmann/json.hpp>
#include <stdexcept>

#include "engine/core/Log.h"
#include "engine/scene/Resources.h"

namespace Engine {

namespace {

using Json = nlohmann::json;

// The file's space is right-handed. Ours is its mirror image: x changes its sign.
Vector3 Mirrored(Vector3 v) { return {-v.x, v.y, v.z}; }
// A mirror turns rotations round. A quarter turn about y, (0, 0.71, 0, 0.71), becomes (0, -0.71,
// 0, 0.71), while one about x stays as it is.
Quaternion Mirrored(Quaternion q) { return {q.x, -q.y, -q.z, q.w}; }
// Mirrors before and after the matrix: what lies in the row or the column of x changes its sign,
// and element 0, lying in both, changes it twice and stays. Number 12 is the shift along x.
Matrix4 Mirrored(Matrix4 matrix) {
    for (int i : {1, 2, 3, 4, 8, 12}) matrix.m[i] = -matrix.m[i];
    return matrix;
}

// Numbers of an accessor in groups, whatever they are stored as; normalised integers become 0 to 1 or -1 to 1.
class Numbers {
public:
    // Converts everything at once. A missing index is -1, which becomes a huge number here and
    // makes at() throw.
    Numbers(const tinygltf::Model& file, int index) {
        const tinygltf::Accessor& accessor = file.accessors.at(static_cast<std::size_t>(index));
        const tinygltf::BufferView& view = file.bufferViews.at(static_cast<std::size_t>(accessor.bufferView));
        const std::vector<unsigned char>& bytes = file.buffers.at(static_cast<std::size_t>(view.buffer)).data;
        // Huge offsets are turned away before they are added up below, where the sum could wrap
        // around and look small.
        if (view.byteOffset > bytes.size() || accessor.byteOffset > bytes.size() || accessor.count > bytes.size())
            throw std::runtime_error("an accessor reaches beyond its buffer");
        int components = tinygltf::GetNumComponentsInType(static_cast<std::uint32_t>(accessor.type));
        int size = tinygltf::GetComponentSizeInBytes(static_cast<std::uint32_t>(accessor.componentType));
        int stride = accessor.ByteStride(view);
        if (components <= 0 || size <= 0 || stride <= 0) throw std::runtime_error("an accessor of an unknown kind");
        perGroup = static_cast<std::size_t>(components);
        std::size_t start = view.byteOffset + accessor.byteOffset, step = static_cast<std::size_t>(stride);
        std::size_t groupSize = perGroup * static_cast<std::size_t>(size);
        // The last group needs its own bytes, not a whole stride: 10 groups of 12 bytes, 32 apart,
        // end at 9 * 32 + 12 = 300. With a count of 0, count - 1 would wrap around.
        if (accessor.count > 0 && start + (accessor.count - 1) * step + groupSize > bytes.size())
            throw std::runtime_error("an accessor reaches beyond its buffer");
        values.reserve(accessor.count * perGroup);
        for (std::size_t i = 0; i < accessor.count; ++i)
            for (std::size_t c = 0; c < perGroup; ++c)
                values.push_back(Read(&bytes[start + i * step + c * static_cast<std::size_t>(size)],
                                      accessor.componentType, accessor.normalized));
    }

    std::size_t Count() const { return values.size() / perGroup; }
    float At(std::size_t group, std::size_t component) const { return values.at(group * perGroup + component); }
    Vector3 VectorAt(std::size_t i) const { return {At(i, 0), At(i, 1), At(i, 2)}; }
    Quaternion QuaternionAt(std::size_t i) const { return {At(i, 0), At(i, 1), At(i, 2), At(i, 3)}; }
    // Scales by the factor and rounds. Components the accessor lacks count as 1: a colour of three
    // parts gets alpha 255.
    template <class Byte>
    std::array<Byte, 4> BytesAt(std::size_t i, float factor) const {
        std::array<Byte, 4> bytes;
        for (std::size_t c = 0; c < 4; ++c)
            bytes[c] = static_cast<Byte>(std::lround(c < perGroup ? At(i, c) * factor : factor));
        return bytes;
    }
    std::vector<float> values;

private:
    // Copied with memcpy because the bytes needn't be aligned for Number. Signed types reach one
    // step further down than up, so -128 / 127 = -1.008 is held at -1.
    template <class Number>
    static float ReadAs(const unsigned char* bytes, bool isNormalized) {
        Number number;
        std::memcpy(&number, bytes, sizeof number);
        auto value = static_cast<float>(number);
        return isNormalized ? std::max(value / static_cast<float>(std::numeric_limits<Number>::max()), -1.0f) : value;
    }
    static float Read(const unsigned char* bytes, int type, bool isNormalized) {
        switch (type) {
            case TINYGLTF_COMPONENT_TYPE_BYTE: return ReadAs<std::int8_t>(bytes, isNormalized);
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_BYTE: return ReadAs<std::uint8_t>(bytes, isNormalized);
            case TINYGLTF_COMPONENT_TYPE_SHORT: return ReadAs<std::int16_t>(bytes, isNormalized);
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_SHORT: return ReadAs<std::uint16_t>(bytes, isNormalized);
            case TINYGLTF_COMPONENT_TYPE_UNSIGNED_INT: return ReadAs<std::uint32_t>(bytes, isNormalized);
            // Floats hold their value already; dividing by the largest float would leave next to
            // nothing.
            case TINYGLTF_COMPONENT_TYPE_FLOAT: return ReadAs<float>(bytes, false);
            default: throw std::runtime_error("numbers of an unknown kind");
        }
    }

    std::size_t perGroup = 1;
};

// No text becomes an empty object, so callers can ask for keys without a test. Broken JSON throws.
Json ExtrasOf(const std::string& text) { return text.empty() ? Json::object() : Json::parse(text); }

class Reader {
public:
    Reader(const tinygltf::Model& file, Model& model) : file(file), model(model) {}

    // The order matters: ReadNodes fills places, which ReadSkin and ReadClip look up, and
    // CheckShown compares with finished meshes and a finished skin. Only the first skin is read.
    void Read() {
        for (const tinygltf::Mesh& mesh : file.meshes) model.meshes.push_back(ReadMesh(mesh));
        ReadNodes();
        if (!file.skins.empty()) ReadSkin(file.skins.front());
        for (const Model::Node& node : model.nodes) CheckShown(node);
        for (const tinygltf::Animation& animation : file.animations) model.clips.push_back(ReadClip(animation));
    }

private:
    Model::Mesh ReadMesh(const tinygltf::Mesh& source) const {
        Model::Mesh mesh;
        mesh.name = source.name;
        for (const tinygltf::Primitive& part : source.primitives) AddPart(mesh, part);
        // The totals show gaps between parts: 100 points with normals and 50 without give 100
        // normals for 150 points. A kind that no part has is fine.
        for (std::size_t count : {mesh.normals.size(), mesh.colors.size(), mesh.outlines.size(), mesh.joints.size()})
            if (count > 0 && count != mesh.positions.size())
                throw std::runtime_error("points of \"" + mesh.name + "\" lack a part of theirs");
        if (mesh.weights.size() != mesh.joints.size())
            throw std::runtime_error("joints of \"" + mesh.name + "\" lack their weights");
        if (mesh.positions.empty()) return mesh;
        Vector3 low = mesh.positions.front(), high = low;
        for (Vector3 position : mesh.positions) {
            low = Min(low, position);
            high = Max(high, position);
        }
        mesh.bounds = Bounds::FromCorners(low, high);
        return mesh;
    }

    void AddPart(Model::Mesh& mesh, const tinygltf::Primitive& part) const {
        auto firstVertex = static_cast<std::uint32_t>(mesh.positions.size());
        // Runs add for every group of an attribute; one the part lacks adds nothing, and ReadMesh
        // judges the totals.
        auto forEach = [&](const char* attribute, const auto& add) {
            auto found = part.attributes.find(attribute);
            if (found == part.attributes.end()) return;
            Numbers numbers(file, found->second);
            for (std::size_t i = 0; i < numbers.Count(); ++i) add(numbers, i);
        };
        forEach("POSITION", [&](auto& n, auto i) { mesh.positions.push_back(Mirrored(n.VectorAt(i))); });
        forEach("NORMAL", [&](auto& n, auto i) { mesh.normals.push_back(Mirrored(n.VectorAt(i))); });
        forEach("COLOR_0", [&](auto& n, auto i) { mesh.colors.push_back(n.template BytesAt<std::uint8_t>(i, 255)); });
        forEach("_OUTLINE", [&](auto& n, auto i) {
            auto outline = n.template BytesAt<std::int8_t>(i, 127);
            // Flipped after rounding: values from -1 to 1 lie between -127 and 127 by then, so the
            // negation fits the type.
            outline[0] = static_cast<std::int8_t>(-outline[0]);
            mesh.outlines.push_back(outline);
        });
        forEach("JOINTS_0", [&](auto& n, auto i) { mesh.joints.push_back(n.template BytesAt<std::uint8_t>(i, 1)); });
        forEach("WEIGHTS_0",
                [&](auto& n, auto i) { mesh.weights.push_back(n.template BytesAt<std::uint8_t>(i, 255)); });

        std::size_t count = mesh.positions.size() - firstVertex;
        // Without an index list the points are taken in their order, three to a triangle.
        std::vector<std::uint32_t> indices(count);
        for (std::size_t i = 0; i < count; ++i) indices[i] = static_cast<std::uint32_t>(i);
        if (part.indices >= 0) {
            Numbers numbers(file, part.indices);
            indices.assign(numbers.values.begin(), numbers.values.end());
        }
        // Second and third corner swap, since glTF's front faces run counterclockwise and ours
        // clockwise: 0 1 2 becomes 0 2 1. One or two corners left over at the end are dropped.
        for (std::size_t i = 0; i + 2 < indices.size(); i += 3)
            for (std::uint32_t corner : {indices[i], indices[i + 2], indices[i + 1]}) {
                // Checked against this part's points only, before the offset is added; otherwise a
                // wrong index could pick a point of another part.
                if (corner >= count) throw std::runtime_error("a triangle of \"" + mesh.name + "\" lacks its points");
                mesh.indices.push_back(firstVertex + corner);
            }
    }

    // One tree: further nodes at the top of the file hang below the first one.
    void ReadNodes() {
        places.assign(file.nodes.size(), -1);
        if (file.scenes.empty()) throw std::runtime_error("no scene");
        // A file that names no default scene has -1 there and gets its first.
        const std::vector<int>& tops = file.scenes.at(static_cast<std::size_t>(std::max(file.defaultScene, 0))).nodes;
        for (int top : tops) ReadNode(top, model.nodes.empty() ? -1 : 0);
    }

    void ReadNode(int index, int parent) {
        const tinygltf::Node& source = file.nodes.at(static_cast<std::size_t>(index));
        int& place = places[static_cast<std::size_t>(index)];
        // A set place means the node was visited. This also ends a circle of nodes, which would
        // recurse forever.
        if (place >= 0) throw std::runtime_error("the node \"" + source.name + "\" has two parents");
        place = static_cast<int>(model.nodes.size());
        int ownPlace = place;
        Model::Node node;
        node.name = source.name;
        node.parent = parent;
        auto number = [](const std::vector<double>& values, std::size_t i) { return static_cast<float>(values.at(i)); };
        // tinygltf leaves these lists empty when the file says nothing, and the defaults of Node
        // stay.
        if (const auto& t = source.translation; !t.empty())
            node.position = Mirrored(Vector3{number(t, 0), number(t, 1), number(t, 2)});
        if (const auto& r = source.rotation; !r.empty())
            node.rotation = Mirrored(Quaternion{number(r, 0), number(r, 1), number(r, 2), number(r, 3)}).Normalized();
        // Scale has no side, so mirroring leaves it alone.
        if (const auto& s = source.scale; !s.empty()) node.scale = {number(s, 0), number(s, 1), number(s, 2)};
        node.mesh = source.mesh;
        node.isSkinned = source.skin >= 0;
        Json extras = ExtrasOf(source.extras_json_string);
        // dump keeps the quotes of strings; whoever reads such a text has to cut them off.
        for (const auto& [name, value] : extras.items()) node.extras[name] = value.dump();
        if (extras.contains("box")) node.body = ReadBox(extras["box"]);
        // Stored before its children, which puts parents first in the list; ModelTemplate relies
        // on it.
        model.nodes.push_back(std::move(node));
        for (int child : source.children) ReadNode(child, ownPlace);
    }

    void CheckShown(const Model::Node& node) const {
        if (node.mesh < 0) return;
        if (node.mesh >= static_cast<int>(model.meshes.size()))
            throw std::runtime_error("the node \"" + node.name + "\" shows a mesh that isn't there");
        if (!node.isSkinned) return;
        for (const auto& joints : model.meshes[static_cast<std::size_t>(node.mesh)].joints)
            if (std::ranges::max(joints) >= model.skin.joints.size())
                throw std::runtime_error("the skin \"" + node.name + "\" hangs on a bone that isn't there");
    }

    static Bounds ReadBox(const Json& box) {
        auto center = box.at("centre").get<std::array<float, 3>>(), size = box.at("size").get<std::array<float, 3>>();
        // Bounds takes half the size: a box 2 wide reaches 1 to each side of its centre.
        return {Mirrored(Vector3{center[0], center[1], center[2]}), Vector3{size[0], size[1], size[2]} / 2};
    }

    void ReadSkin(const tinygltf::Skin& skin) {
        // The joint bytes of points index this list, so its order has to stay the file's.
        for (int joint : skin.joints) model.skin.joints.push_back(PlaceOf(joint));
        model.skin.inverseBind.resize(skin.joints.size());
        if (skin.inverseBindMatrices < 0) return;
        Numbers numbers(file, skin.inverseBindMatrices);
        for (std::size_t joint = 0; joint < skin.joints.size(); ++joint) {
            Matrix4& matrix = model.skin.inverseBind[joint];
            for (std::size_t i = 0; i < 16; ++i) matrix.m[i] = numbers.At(joint, i);
            matrix = Mirrored(matrix);
        }
    }

    Model::Clip ReadClip(const tinygltf::Animation& animation) const {
        Model::Clip clip;
        clip.name = animation.name;
        for (const tinygltf::AnimationChannel& channel : animation.channels) {
            const auto& sampler = animation.samplers.at(static_cast<std::size_t>(channel.sampler));
            clip.channels.push_back(ReadChannel(channel, sampler));
            // back() is there, as ReadChannel refuses a channel without keys. The last key is
            // taken for the latest.
            clip.length = std::max(clip.length, clip.channels.back().times.back());
        }
        Json extras = ExtrasOf(animation.extras_json_string);
        clip.length = extras.value("length", clip.length);
        clip.isLoop = extras.value("loop", false);
        clip.layer = extras.value("layer", "");
        if (clip.layer == "full") clip.layer.clear();
        clip.speed = extras.value("speed", 0.0f);
        for (const Json& event : extras.value("events", Json::array()))
            clip.events.push_back({event.at("name"), event.at("time")});
        for (float time : extras.value("flash", std::vector<float>())) clip.events.push_back({"Flash", time});
        // Flashes were added behind the other events. Sorted, an event at 0.5 and a flash at 0.2
        // come as 0.2, 0.5; at equal times the flash stays behind.
        std::ranges::stable_sort(clip.events, {}, &Model::ClipEvent::time);
        return clip;
    }

    Model::Channel ReadChannel(const tinygltf::AnimationChannel& source,
                               const tinygltf::AnimationSampler& sampler) const {
        Model::Channel channel;
        channel.node = PlaceOf(source.target_node);
        // Whatever isn't a rotation or scale passes as a position at first; "weights" is turned
        // away just below.
        channel.path = source.target_path == "rotation" ? Model::Path::Rotation
                       : source.target_path == "scale"  ? Model::Path::Scale
                                                        : Model::Path::Position;
        if (sampler.interpolation == "CUBICSPLINE" || source.target_path == "weights")
            throw std::runtime_error("only straight and stepped keys of moves, turns and scales are supported");
        Numbers times(file, sampler.input), values(file, sampler.output);
        if (times.Count() == 0 || values.Count() != times.Count())
            throw std::runtime_error("a clip's keys lack values");
        // Takes time and value from separate keys so that a step can pair a new time with the old
        // value.
        auto addKey = [&](std::size_t time, std::size_t value) {
            channel.times.push_back(times.At(time, 0));
            if (channel.path == Model::Path::Rotation) {
                Quaternion q = Mirrored(values.QuaternionAt(value)).Normalized();
                channel.values.insert(channel.values.end(), {q.x, q.y, q.z, q.w});
            } else {
                Vector3 v = values.VectorAt(value);
                if (channel.path == Model::Path::Position) v = Mirrored(v);
                channel.values.insert(channel.values.end(), {v.x, v.y, v.z});
            }
        };
        bool isStepped = sampler.interpolation == "STEP";
        // Stepped keys A at 0 and B at 1 become A at 0, A at 1, B at 1: straight blending then
        // holds A and jumps.
        for (std::size_t key = 0; key < times.Count(); ++key) {
            // A step is two keys at one time.
            if (isStepped && key > 0) addKey(key, key - 1);
            addKey(key, key);
        }
        return channel;
    }

    // Translates a node number of the file. It works only after ReadNodes; nodes that the scene
    // doesn't reach still have -1.
    int PlaceOf(int node) const {
        int place = places.at(static_cast<std::size_t>(node));
        if (place < 0) throw std::runtime_error("a bone or clip uses a node outside the scene");
        return place;
    }

    const tinygltf::Model& file;
    Model& model;
    std::vector<int> places;  // where the file's nodes stand in the model
};

std::unique_ptr<Asset> ReadModel(const std::filesystem::path& path, std::string_view) {
    tinygltf::TinyGLTF loader;
    // Without this the text of the extras stays empty and ExtrasOf finds nothing.
    loader.SetStoreOriginalJSONForExtrasAndExtensions(true);
    tinygltf::Model file;
    std::string error, warning;
    auto model = std::make_unique<Model>();
    try {
        if (!loader.LoadBinaryFromFile(&file, &error, &warning, path.string())) throw std::runtime_error(error);
        Reader(file, *model).Read();
    } catch (const std::exception& failure) {
        Log::Error("[Content] {}: {}", path.string(), failure.what());
        return nullptr;
    }
    return model;
}

ENGINE_ASSET(Model, "models", ".glb", &ReadModel)

}

float Model::Node::Number(const char* extra, float otherwise) const {
    auto found = extras.find(extra);
    float value = otherwise;
    // A failed parse may have touched value, so the fallback itself is returned.
    return found != extras.end() && ParseText(found->second, value) ? value : otherwise;
}

int Model::FindNode(std::string_view name) const {
    auto found = std::ranges::find(nodes, name, &Node::name);
    return found == nodes.end() ? -1 : static_cast<int>(found - nodes.begin());
}

// Points into clips, so it holds until that list changes. Of equal names the first wins.
const Model::Clip* Model::FindClip(std::string_view name) const {
    auto found = std::ranges::find(clips, name, &Clip::name);
    return found == clips.end() ? nullptr : &*found;
}

}
