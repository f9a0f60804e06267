/*
 * Turns a table row of a tower floor into level data. TryBuildLevelData checks the row and its
 * world, converts both paths with ToResourcesSubPath, loads the layout and the encounter, and
 * joins them in one room. A failed check or load ends it with an empty pointer and a message.
 */
#include "game/world/level/TrialLevelRuntimeLoader.h"

#include <fmt/format.h>

#include "engine/core/IgnoreCase.h"
#include "engine/scene/Resources.h"
#include "game/rules/tables/ResourceCell.h"

namespace Tolvane {

using namespace Engine;

std::string TrialLevelRuntimeLoader::ToResourcesSubPath(std::string_view authoringPath) {
    constexpr std::string_view Folder = "Assets/Resources/";
    std::string path = ReadResourceName(authoringPath, ".asset");
    // "assets/resources/Trial/A" becomes "Trial/A", in whatever case the folder is written. A path
    // shorter than the folder compares unequal and stays as it is.
    if (EqualsIgnoringCase(std::string_view(path).substr(0, Folder.size()), Folder)) path.erase(0, Folder.size());
    return path;
}

std::shared_ptr<LevelData> TrialLevelRuntimeLoader::TryBuildLevelData(const TrialLevelTableRow* row,
                                                                      const LevelsDatabase* levelsDatabase,
                                                                      std::string& errorMessage) {
    auto fail = [&](std::string message) {
        // Written only on failure; after success the caller's string keeps its old content.
        errorMessage = std::move(message);
        return nullptr;
    };
    if (!row) return fail("Trial row is null.");
    WorldData* world = levelsDatabase ? levelsDatabase->GetWorldStrict(row->WorldIndex) : nullptr;
    // No database at all is accepted and gives a level without a world; only an index that a given
    // database lacks is an error.
    if (levelsDatabase && !world) {
        // Without worlds the range would read 0 to -1, hence the separate text for that case.
        int worlds = levelsDatabase->GetWorldsAmount();
        std::string hint = worlds == 0
                               ? "（当前世界列表为空）"
                               : fmt::format("（有效下标 0~{}；1 表示第二项 worlds[1]，通常为 World_02）", worlds - 1);
        return fail(
            fmt::format("TrialLevel Id={}: WorldIndex={} 超出 LevelsDatabase 世界数量={}{}。若曾用 GetWorld "
                        "且库中世界数不足，越界会取模落到 worlds[0]，看起来像 World_01。请补足 worlds 或改表内下标。",
                        row->Id, row->WorldIndex, worlds, hint));
    }
    std::string layout = ToResourcesSubPath(row->LevelData), encounter = ToResourcesSubPath(row->EnemyData);
    if (layout.empty() || encounter.empty())
        return fail(fmt::format("LevelData or EnemyData path is empty for trial id {}", row->Id));
    auto* sceneTemplate = Resources::Load<RoomSceneTemplate>(layout);
    if (!sceneTemplate) return fail("Failed to load room layout: " + layout);
    auto* encounterTemplate = Resources::Load<RoomEncounterTemplate>(encounter);
    if (!encounterTemplate) return fail("Failed to load encounter: " + encounter);
    auto level =
        LevelData::CreateRuntimeSingleRoomTrial(sceneTemplate, encounterTemplate, row->Exp, row->EnemyLevel, 0);
    if (world) level->Init(world);
    return level;
}

}
