#include "engine/animation/AnimationClip.h"

#include <algorithm>

#include "engine/core/WholeFile.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"

namespace Engine {

namespace {

// How a clip stands in its XML file.
struct WrittenKey {
    float time = 0;
    Vector3 value;
};

bool ParseText(std::string_view text, WrittenKey& key) {
    std::size_t end = std::min(text.find(' '), text.size());
    return Engine::ParseText(text.substr(0, end), key.time) && Engine::ParseText(text.substr(end), key.value);
}

struct WrittenPart {
    std::string name;
    std::vector<WrittenKey> position, rotation, scale;
    BOOST_DESCRIBE_CLASS(WrittenPart, (), (name, position, rotation, scale), (), ())
};

}

class ClipBuilder {
public:
    static std::unique_ptr<AnimationClip> FromModel(const Model& model, const Model::Clip& source) {
        ClipBuilder builder;
        AnimationClip& clip = *builder.clip;
        clip.length = source.length;
        clip.isLoop = source.isLoop;
        clip.groundSpeed = source.speed / model.nodes.front().Number("scale", 1);  // told for its size in the game
        clip.events = source.events;
        std::vector<int> places(model.nodes.size(), -1);
        auto partOf = [&](int node) {
            int& place = places[static_cast<std::size_t>(node)];
            if (place < 0) {
                const Model::Node& from = model.nodes[static_cast<std::size_t>(node)];
                place = builder.Add(from.name, {from.position, from.rotation, from.scale}, true);
            }
            return place;
        };
        // Bones are always posed, so that nothing of an earlier clip stays on them.
        for (int joint : model.skin.joints)
            if (Poses(model, source, joint)) {
                AnimationClip::Part& part = clip.parts[static_cast<std::size_t>(partOf(joint))];
                part.moves = part.turns = part.grows = true;
            }
        for (const Model::Channel& channel : source.channels)
            builder.SetKeys(partOf(channel.node), channel.path, channel.times, channel.values);
        return std::move(builder.clip);
    }

    static std::unique_ptr<AnimationClip> FromFile(const std::filesystem::path& file) {
        std::optional<std::string> text = ReadWholeFile(file);
        if (!text) return nullptr;
        XmlElement element = XmlElement::Read(*text, file.string());
        if (element.IsEmpty()) return nullptr;
        ClipBuilder builder;
        AnimationClip& clip = *builder.clip;
        clip.isSmooth = true;
        TemplateReader source(file.string());
        source.At(element.Line());
        for (const auto& [name, text] : element.Attributes())
            if (name == "loop") ReadValue(clip.isLoop, text, source);
            else source.Report("a clip has no attribute \"" + name + "\"");
        for (const XmlElement& child : element.Children()) {
            WrittenPart part;
            ReadElement(part, child, source);
            int place = builder.Add(part.name, {}, false);
            builder.SetKeys(place, Model::Path::Position, part.position);
            builder.SetKeys(place, Model::Path::Rotation, part.rotation);
            builder.SetKeys(place, Model::Path::Scale, part.scale);
        }
        for (const auto& times : clip.timelines) clip.length = std::max(clip.length, times.back());
        return std::move(builder.clip);
    }

private:
    // A clip for the upper body leaves everything below the spine alone, an additive one whatever it has no keys for.
    static bool Poses(const Model& model, const Model::Clip& clip, int joint) {
        if (clip.layer == "additive") return false;
        if (clip.layer != "upper") return true;
        for (int node = joint; node >= 0; node = model.nodes[static_cast<std::size_t>(node)].parent)
            if (model.nodes[static_cast<std::size_t>(node)].name == "Spine") return true;
        return false;
    }

    int Add(std::string name, PartPose rest, bool isRestKnown) {
        clip->parts.push_back({std::move(name), rest, isRestKnown});
        clip->tracks.emplace_back();
        return static_cast<int>(clip->parts.size()) - 1;
    }

    void SetKeys(int place, Model::Path path, const std::vector<WrittenKey>& keys) {
        if (keys.empty()) return;
        std::vector<float> times, values;
        for (const WrittenKey& key : keys) {
            times.push_back(key.time);
            Quaternion turn = Quaternion::Euler(key.value);
            if (path == Model::Path::Rotation) values.insert(values.end(), {turn.x, turn.y, turn.z, turn.w});
            else values.insert(values.end(), {key.value.x, key.value.y, key.value.z});
        }
        SetKeys(place, path, times, std::move(values));
    }

    void SetKeys(int place, Model::Path path, const std::vector<float>& times, std::vector<float> values) {
        AnimationClip::Part& part = clip->parts[static_cast<std::size_t>(place)];
        AnimationClip::Tracks& tracks = clip->tracks[static_cast<std::size_t>(place)];
        auto same = std::ranges::find(clip->timelines, times);
        int timeline = static_cast<int>(same - clip->timelines.begin());
        if (same == clip->timelines.end()) clip->timelines.push_back(times);
        if (path == Model::Path::Position) {
            tracks.position = {timeline, std::move(values)};
            part.moves = true;
        } else if (path == Model::Path::Rotation) {
            tracks.rotation = {timeline, std::move(values)};
            part.turns = true;
        } else {
            tracks.scale = {timeline, std::move(values)};
            part.grows = true;
        }
    }

    std::unique_ptr<AnimationClip> clip = std::make_unique<AnimationClip>();
};

namespace {

std::unique_ptr<Asset> ReadClip(const std::filesystem::path& file, std::string_view name) {
    std::size_t slash = name.rfind('/');
    if (const Model* model = slash == name.npos ? nullptr : Resources::Load<Model>(name.substr(0, slash))) {
        const Model::Clip* clip = model->FindClip(name.substr(slash + 1));
        return clip ? ClipBuilder::FromModel(*model, *clip) : nullptr;
    }
    return ClipBuilder::FromFile(file.string() + ".xml");
}

ENGINE_ASSET(AnimationClip, "clips", "", &ReadClip)

Vector3 VectorBetween(const float* a, const float* b, float t) {
    return {a[0] + (b[0] - a[0]) * t, a[1] + (b[1] - a[1]) * t, a[2] + (b[2] - a[2]) * t};
}

}

AnimationClip::Moment AnimationClip::At(const std::vector<float>& times, float time) const {
    auto next = std::upper_bound(times.begin(), times.end(), time);
    if (next == times.begin()) return {0, 0};
    auto key = static_cast<std::size_t>(next - times.begin()) - 1;
    if (next == times.end()) return {key, 0};
    float fraction = (time - times[key]) / (*next - times[key]);
    return {key, isSmooth ? fraction * fraction * (3 - 2 * fraction) : fraction};
}

void AnimationClip::Sample(float time, std::span<PartPose> poses) const {
    static std::vector<Moment> moments;
    moments.resize(timelines.size());
    for (std::size_t i = 0; i < timelines.size(); ++i) moments[i] = At(timelines[i], time);

    // The key's values and those of the next one; the same ones when it is the last.
    auto keysOf = [](const Track& track, std::size_t size, const Moment& moment) {
        const float* key = &track.values[moment.key * size];
        return std::pair(key, moment.fraction > 0 ? key + size : key);
    };
    for (std::size_t i = 0; i < parts.size(); ++i) {
        const Tracks& track = tracks[i];
        PartPose& pose = poses[i];
        pose = parts[i].rest;
        if (track.position.timeline >= 0) {
            const Moment& moment = moments[static_cast<std::size_t>(track.position.timeline)];
            auto [a, b] = keysOf(track.position, 3, moment);
            pose.position = VectorBetween(a, b, moment.fraction);
        }
        if (track.rotation.timeline >= 0) {
            const Moment& moment = moments[static_cast<std::size_t>(track.rotation.timeline)];
            auto [a, b] = keysOf(track.rotation, 4, moment);
            pose.rotation =
                Lerp(Quaternion{a[0], a[1], a[2], a[3]}, Quaternion{b[0], b[1], b[2], b[3]}, moment.fraction);
        }
        if (track.scale.timeline >= 0) {
            const Moment& moment = moments[static_cast<std::size_t>(track.scale.timeline)];
            auto [a, b] = keysOf(track.scale, 3, moment);
            pose.scale = VectorBetween(a, b, moment.fraction);
        }
    }
}

SceneObject* AnimationClip::FindPart(SceneObject& root, const std::string& name) {
    if (name == ".") return &root;
    return name.find('/') == name.npos ? root.FindDeep(name) : root.FindChild(name);
}

void AnimationClip::Write(SceneObject& object, const Part& part, const PartPose& pose) {
    if (part.moves) object.SetLocalPosition(pose.position);
    if (part.turns) object.SetLocalRotation(pose.rotation);
    if (part.grows) object.SetLocalScale(pose.scale);
}

void AnimationClip::PutOn(SceneObject& root, float time) const {
    std::vector<PartPose> poses(parts.size());
    Sample(time, poses);
    for (std::size_t i = 0; i < parts.size(); ++i)
        if (SceneObject* object = FindPart(root, parts[i].name)) Write(*object, parts[i], poses[i]);
}

}
