#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Tolvane {

using namespace Engine;

// Copies of a template that are used again and again. Switching a copy off gives it back; none is ever destroyed.
class Pool {
public:
    // Without a parent the copies lie in a container that survives scene loads. A maximum of 0 means none.
    explicit Pool(const SceneObject* templateObject, int maxSize = 0, SceneObject* parent = nullptr);
    Pool(const Pool&) = delete;
    ~Pool();  // takes its copies along

    // The oldest free copy, switched on; else a new one, active as its template is. A full pool takes its oldest copy
    // away from whoever uses it. Empty without a template.
    SceneObject* GetPooledObject();
    template <class T>
    T* GetPooledComponent() {
        SceneObject* object = GetPooledObject();
        return object ? object->GetComponent<T>() : nullptr;
    }
    // Makes sure that so many copies exist.
    void Prewarm(int count);
    void ReturnToPoolEverything();

private:
    SceneObject* MakeCopy();

    Ref<SceneObject> templateObject;
    Ref<SceneObject> container;
    int maxSize;
    std::vector<Ref<SceneObject>> copies;  // oldest first
};

// Pools that everybody shares: one for each template, for as long as the game runs.
class PoolManager {
public:
    // Whoever comes first says how many copies there may be.
    static Pool& PoolOf(const SceneObject& templateObject, int maxSize = 0);
    // Gives back whatever is still in use, such as bullets and coins of a run that has ended.
    static void ReturnEverything();
    // Where copies without a parent lie. Survives scene loads.
    static SceneObject& GetContainer();
};

}
