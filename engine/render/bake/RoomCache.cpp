#include "engine/render/bake/RoomCache.h"

#include <algorithm>
#include <cstring>
#include <thread>

#include "engine/core/Log.h"
#include "engine/core/Parallel.h"
#include "engine/device/BackgroundWriter.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/render/WorldLight.h"
#include "engine/render/bake/RoomBaker.h"

namespace Engine {

namespace {

// Another number whenever rooms are baked in another way.
constexpr std::uint64_t Edition = 5;

class Fingerprint {
public:
    template <class Value>
    void Add(const Value& value) {
        static_assert(sizeof(Value) % 4 == 0);
        std::uint32_t words[sizeof(Value) / 4];
        std::memcpy(words, &value, sizeof(Value));
        for (std::uint32_t word : words) sum = (sum ^ word) * 1099511628211u;
    }
    std::uint64_t sum = 14695981039346656037u + Edition;
};

std::uint64_t FingerprintOf(const std::vector<RoomPieces::Triangle>& pieces, const WorldLight& light) {
    Fingerprint print;
    for (const RoomPieces::Triangle& piece : pieces) {
        print.Add(piece.corners);
        print.Add(int(piece.kind) * 2 + piece.isGlowing);
    }
    for (Vector3 value : {light.sunDirection, light.sun}) print.Add(value);
    for (const Color& color : {light.skyAbove, light.skySide, light.skyBelow}) print.Add(color);
    print.Add(light.skyStrength);
    return print.sum;
}

// Numbers one after the other, lists with their length before them.
class Writer {
public:
    template <class Value>
    void Add(const Value& value) {
        text.append(reinterpret_cast<const char*>(&value), sizeof value);
    }
    template <class Value>
    void Add(const std::vector<Value>& list) {
        Add(static_cast<std::uint64_t>(list.size()));
        text.append(reinterpret_cast<const char*>(list.data()), list.size() * sizeof(Value));
    }
    std::string text;
};

class Reader {
public:
    explicit Reader(std::string_view text) : text(text) {}

    template <class Value>
    void Read(Value& value) {
        Take(&value, sizeof value);
    }
    template <class Value>
    void Read(std::vector<Value>& list) {
        std::uint64_t size = 0;
        Read(size);
        if (size > text.size() / sizeof(Value)) isWhole = false;
        if (!isWhole) return;
        list.resize(size);
        Take(list.data(), size * sizeof(Value));
    }
    bool IsWhole() const { return isWhole && text.empty(); }

private:
    void Take(void* target, std::size_t size) {
        if (text.size() < size) isWhole = false;
        if (!isWhole || size == 0) return;
        std::memcpy(target, text.data(), size);
        text.remove_prefix(size);
    }

    std::string_view text;
    bool isWhole = true;
};

template <class Stream, class Mesh, class Operation>
void ForEachPart(Stream& stream, Mesh& mesh, const Operation& operation) {
    operation(stream, mesh.bounds);
    operation(stream, mesh.casterBounds);
    operation(stream, mesh.points);
    operation(stream, mesh.triangles);
    operation(stream, mesh.casterPoints);
    operation(stream, mesh.casterTriangles);
}

bool HasItsPoints(const RoomMesh& mesh) {
    auto lie = [](const std::vector<std::uint32_t>& corners, std::size_t count) {
        return std::ranges::all_of(corners, [=](std::uint32_t point) { return point < count; });
    };
    return lie(mesh.triangles, mesh.points.size()) && lie(mesh.casterTriangles, mesh.casterPoints.size());
}

std::unique_ptr<RoomMesh> ReadBaked(const std::filesystem::path& file, std::uint64_t fingerprint) {
    try {
        std::optional<std::string> text = Files::Read(file);
        if (!text) return nullptr;
        Reader reader(*text);
        std::uint64_t known = 0;
        reader.Read(known);
        if (known != fingerprint) return nullptr;
        auto mesh = std::make_unique<RoomMesh>();
        ForEachPart(reader, *mesh, [](Reader& from, auto& part) { from.Read(part); });
        return reader.IsWhole() && HasItsPoints(*mesh) ? std::move(mesh) : nullptr;
    } catch (const FileError& error) {
        Log::Warning("[Rendering] a baked room can't be read: {}", error.what());
        return nullptr;
    }
}

std::filesystem::path FileOf(std::string_view name) {
    std::string fileName(name);
    std::ranges::replace(fileName, ':', '-');
    return Device::DataFolder() / "cache" / "rooms" / (fileName + ".room");
}

void Keep(std::string_view name, std::uint64_t fingerprint, const RoomMesh& baked) {
    Writer writer;
    writer.Add(fingerprint);
    ForEachPart(writer, baked, [](Writer& to, const auto& part) { to.Add(part); });
    BackgroundWriter::Write(FileOf(name), [text = std::move(writer.text)] { return text; });
}

// A room that is baked while another one is played.
struct Job {
    std::string name;
    std::uint64_t fingerprint = 0;
    std::vector<RoomPieces::Triangle> pieces;
    std::unique_ptr<WorldLight> light;
    std::unique_ptr<RoomMesh> mesh;
    std::jthread worker;

    void Begin() {
        worker = std::jthread([this] {
            worksAlone = true;
            RoomBaker::BakeInto(*mesh, pieces, *light);
        });
    }
    std::unique_ptr<RoomMesh> Finish() {
        worker.join();
        Keep(name, fingerprint, *mesh);
        return std::move(mesh);
    }
};
std::unique_ptr<Job> job;

}

std::unique_ptr<RoomMesh> RoomCache::BakedOf(std::string_view name, const std::vector<RoomPieces::Triangle>& pieces,
                                             const WorldLight& light) {
    std::uint64_t fingerprint = FingerprintOf(pieces, light);
    if (job && job->fingerprint == fingerprint) return std::exchange(job, nullptr)->Finish();
    if (std::unique_ptr<RoomMesh> known = ReadBaked(FileOf(name), fingerprint)) return known;
    std::unique_ptr<RoomMesh> baked = RoomBaker::Bake(pieces, light);
    Keep(name, fingerprint, *baked);
    return baked;
}

void RoomCache::Prepare(std::string_view name, std::vector<RoomPieces::Triangle> pieces, const WorldLight& light) {
    std::uint64_t fingerprint = FingerprintOf(pieces, light);
    if ((job && job->fingerprint == fingerprint) || ReadBaked(FileOf(name), fingerprint)) return;
    if (job) std::exchange(job, nullptr)->Finish();
    job = std::make_unique<Job>();
    job->name = name;
    job->fingerprint = fingerprint;
    job->pieces = std::move(pieces);
    // Assets may be read anew while it works.
    job->light = std::make_unique<WorldLight>();
    for (const Field& field : FieldsOf<WorldLight>()) field.copy(job->light.get(), &light);
    job->mesh = std::make_unique<RoomMesh>();
    job->Begin();
}

}
