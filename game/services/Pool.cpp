/*
 * Lends out copies of a template and takes them back, with the active switch as the sole mark of
 * whether a copy is free. Nobody reports a return: the next request finds the copy switched off.
 * PoolManager shares one pool per template and owns the container for copies without a parent.
 */
#include "game/services/Pool.h"

#include <algorithm>
#include <map>

#include "game/services/UiSelectableDisabledStyleNormalizer.h"

namespace Tolvane {

using namespace Engine;

Pool::Pool(const SceneObject* templateObject, int maxSize, SceneObject* parent)
    : templateObject(const_cast<SceneObject*>(templateObject)), container(parent), maxSize(std::max(maxSize, 0)) {}

Pool::~Pool() {
    for (const Ref<SceneObject>& copy : copies) Destroy(copy.Get());
}

SceneObject* Pool::GetPooledObject() {
    // Copies destroyed elsewhere leave empty references, which would otherwise count towards the
    // maximum.
    std::erase_if(copies, [](const Ref<SceneObject>& copy) { return !copy; });
    for (const Ref<SceneObject>& copy : copies)
        if (!copy->IsActiveSelf()) {
            copy->SetActive(true);
            return copy.Get();
        }
    if (!templateObject) return nullptr;
    if (maxSize > 0 && static_cast<int>(copies.size()) >= maxSize) {
        // With a maximum of 3 and A, B, C all in use, the list becomes B, C, A and A is handed
        // out; the next request takes B.
        std::rotate(copies.begin(), copies.begin() + 1, copies.end());  // it is the newest now
        Ref<SceneObject> oldest = copies.back();
        // Off and on again, so that whatever starts on being switched on starts anew.
        oldest->SetActive(false);
        oldest->SetActive(true);
        return oldest.Get();
    }
    return MakeCopy();
}

void Pool::Prewarm(int count) {
    if (!templateObject) return;
    while (static_cast<int>(copies.size()) < count) MakeCopy()->SetActive(false);
}

void Pool::ReturnToPoolEverything() {
    // Runs over a copy of the list, in case switching off leads to code that takes from this pool.
    for (const Ref<SceneObject>& copy : std::vector(copies))
        if (copy) copy->SetActive(false);
}

SceneObject* Pool::MakeCopy() {
    // Also finds a new home when the old parent has been destroyed.
    if (!container) container = &PoolManager::GetContainer();
    SceneObject& copy = Clone(*templateObject, container.Get());
    copies.push_back(&copy);
    UiSelectableDisabledStyleNormalizer::ApplyToSubtree(copy);
    return &copy;
}

Pool& PoolManager::PoolOf(const SceneObject& templateObject, int maxSize) {
    static std::map<std::int64_t, Pool> pools;
    return pools.try_emplace(templateObject.InstanceId(), &templateObject, maxSize).first->second;
}

void PoolManager::ReturnEverything() {
    // Pools with a parent of their own aren't reached.
    for (SceneObject* copy : GetContainer().Children()) copy->SetActive(false);
}

SceneObject& PoolManager::GetContainer() {
    static Ref<SceneObject> container;
    if (!container) {
        container = &SceneObject::Create("PoolContainer");
        container->SurviveSceneLoads();
    }
    return *container;
}

}
