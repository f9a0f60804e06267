#include "engine/render/bake/BackgroundBaker.h"

#include <algorithm>
#include <atomic>
#include <thread>

#include "engine/core/Parallel.h"
#include "engine/render/WorldLight.h"
#include "engine/render/bake/RoomBaker.h"

namespace Engine {

namespace {

class Job {
public:
    Job(const SceneObject& authored, const WorldLight& world) : room(&authored), pieces(RoomPieces::Of(authored)) {
        // Assets may be read anew while it works.
        for (const Field& field : FieldsOf<WorldLight>()) field.copy(&light, &world);
        worker = std::jthread([this] {
            isAwaited = &isWanted;
            RoomBaker::BakeInto(*mesh, pieces, light);
            isDone = true;
        });
    }

    bool IsFor(const SceneObject& authored) const { return room == &authored; }
    bool IsDone() const { return isDone; }
    std::unique_ptr<RoomMesh> Finish() {
        isWanted = true;
        worker.join();
        return std::move(mesh);
    }

private:
    Ref<const SceneObject> room;  // empty once the template is read anew
    std::vector<RoomPieces::Triangle> pieces;
    WorldLight light;
    std::unique_ptr<RoomMesh> mesh = std::make_unique<RoomMesh>();
    std::atomic<bool> isWanted = false, isDone = false;
    std::jthread worker;
};
std::vector<std::unique_ptr<Job>> jobs;

auto Find(const SceneObject& authored) {
    return std::ranges::find_if(jobs, [&](const auto& job) { return job->IsFor(authored); });
}

}

void BackgroundBaker::Begin(const SceneObject& authored, const WorldLight& light) {
    if (Find(authored) != jobs.end()) return;
    // Rooms that nobody has entered after all.
    std::erase_if(jobs, [](const auto& job) { return job->IsDone(); });
    jobs.push_back(std::make_unique<Job>(authored, light));
}

std::unique_ptr<RoomMesh> BackgroundBaker::Finish(const SceneObject& authored, const WorldLight& light) {
    auto job = Find(authored);
    if (job == jobs.end()) return RoomBaker::Bake(RoomPieces::Of(authored), light);
    std::unique_ptr<RoomMesh> mesh = (*job)->Finish();
    jobs.erase(job);
    return mesh;
}

}
