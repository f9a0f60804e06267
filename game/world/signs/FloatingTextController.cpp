/*
 * Shows a text in the world on a pooled object: SpawnFloatingText finds the pool for the kind,
 * falls back to the one for "Hit", sets the object's place and activates the behaviour on it.
 * Places of the kinds "Hit" and "PlayerHit" pass through Stacked first, which remembers the last
 * hit of each kind to move quick hits in one spot apart. The caller must be ready for null.
 */
#include "game/world/signs/FloatingTextController.h"

#include <algorithm>
#include <map>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/Resources.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"
#include "game/services/Pool.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int MostOfAKind = 12;
constexpr float OverlapRadius = 0.28f, StackSeconds = 0.18f, StepX = 0.07f, StepY = 0.22f;
constexpr int HighestStack = 6;

struct LastHit {
    Vector3 position;
    float time;
    int stack;
};

// Moves a hit up and to alternating sides when the last one has just been shown there.
Vector3 Stacked(const std::string& kind, Vector3 position) {
    static std::map<std::string, LastHit> lastHits;
    float now = Time::UnscaledNow();
    auto [entry, isFirst] = lastHits.try_emplace(kind, LastHit{position, now, 0});
    LastHit& last = entry->second;
    // A clock that has gone back, or an entry just made from this very hit, does not count as
    // overlapping.
    bool overlaps = !isFirst && now - last.time <= StackSeconds && now >= last.time &&
                    (position - last.position).SquaredLength() <= OverlapRadius * OverlapRadius;
    int stack = overlaps ? std::min(last.stack + 1, HighestStack) : 0;
    // Stack 1 goes 0.07 to the negative side and 0.22 up, stack 2 goes 0.07 to the positive side
    // and 0.44 up.
    float side = static_cast<float>((stack + 1) / 2) * (stack % 2 == 1 ? -StepX : StepX);
    position += {stack == 0 ? 0 : side, static_cast<float>(stack) * StepY, 0};
    last = {position, now, stack};
    return position;
}

Pool* PoolOfKind(const std::string& kind) {
    const SceneObject* stored = Resources::LoadTemplate("FloatingTexts/" + kind);
    return stored ? &PoolManager::PoolOf(*stored, MostOfAKind) : nullptr;
}

}

FloatingTextBaseBehavior* FloatingTextController::SpawnFloatingText(std::string_view kindName, const std::string& text,
                                                                    Vector3 position, Quaternion rotation,
                                                                    float scaleMultiplier, Color color,
                                                                    bool criticalHit) {
    std::string kind(kindName);
    Pool* pool = PoolOfKind(kind);
    if (!pool) pool = PoolOfKind("Hit");
    SceneObject* object = pool ? pool->GetPooledObject() : nullptr;
    if (!object) {
        Log::Warning("[FloatingText] no template for \"{}\"", kind);
        return nullptr;
    }
    // The kind asked for decides, even when the template of "Hit" is used in its place: such a
    // text is not moved.
    bool isHit = kind == "Hit" || kind == "PlayerHit";
    object->SetPositionAndRotation(isHit ? Stacked(kind, position) : position, rotation);
    auto* shown = object->GetComponentInChildren<FloatingTextBaseBehavior>();
    if (shown) shown->Activate(text, scaleMultiplier, color, criticalHit);
    return shown;
}

std::string FloatingTextController::TextOfDamage(double damage) {
    // Damage below one still shows as one, so that no hit reads as zero: 0.3 gives "-1".
    return "-" + LocalizedNumberFormatter::Format(std::max(Numbers::ToInteger(damage), 1));
}

}
