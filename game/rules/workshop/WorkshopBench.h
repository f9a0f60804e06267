#pragma once

#include <cstdint>
#include <map>
#include <vector>

#include "game/rules/workshop/WorkshopRecipes.h"

namespace Tolvane {

// A material that the player has put on the bench. It stays in his inventory until something is made of it.
struct WorkshopCommittedSlot {
    int ItemId = 0;
    int Count = 0;
    std::int64_t InstanceId = 0;  // of a single piece
    int NeedType1LineIndex = -1;  // the line of NeedItems that it fills

    bool IsInstanced() const { return InstanceId != 0; }
    bool operator==(const WorkshopCommittedSlot&) const = default;
};

// What lies on the bench, in the order in which it was put there, and how often the recipe can be made of it.
struct WorkshopBench {
    std::vector<WorkshopCommittedSlot> Slots;

    int GetVirtuallyCommittedStackTotal(int itemId) const;
    bool IsInstanceVirtuallyCommitted(std::int64_t instanceId) const;
    int GetCraftCommittedTotalUnitCount() const;
    int CountOnLine(int lineIndex) const;

    // Whole batches. 0 while something is missing or left over: of listed materials every line must hold its own share,
    // and gear is merged with gear of the same quality only.
    int ResolveBatchCount(const WorkShopFunctionRow& recipe) const;
    // The number the player is shown to count towards.
    int CountTowards(const WorkShopFunctionRow& recipe) const;

    // Gear that is to be merged: each quality makes batches of its own.
    struct Merge {
        std::map<int, int> PiecesByQuality;
        int Batches = 0;
        bool HasOrphans = false;
    };
    Merge GroupByQuality(int perBatch) const;

    // For one batch; 0 for a recipe that can't be made.
    static int GetCraftRequiredTotalUnitCount(const WorkShopFunctionRow& recipe);
};

}
