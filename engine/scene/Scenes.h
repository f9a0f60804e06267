#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"

namespace Engine {

// The one scene that is loaded, and searches in everything that exists, persistent objects included.
class Scenes {
public:
    // Takes effect at the end of the frame; of two requests in one frame the later counts.
    static void Load(std::string_view name);
    static void Load(int buildIndex);
    static bool IsLoadRequested();

    static int Count();
    static int ActiveIndex();
    static const std::string& ActiveName();

    static Event<> Unloaded;  // after every object of the old scene is gone, before the new ones wake
    static Event<> Loaded;    // after the new scene's objects have woken

    static SceneObject* Find(std::string_view name, Include include = Include::Active);
    template <class T>
    static T* FindFirst(Include include = Include::Active) {
        for (SceneObject* root : Roots())
            if (T* found = root->GetComponentInChildren<T>(include)) return found;
        return nullptr;
    }
    template <class T>
    static std::vector<T*> FindAll(Include include = Include::Active) {
        std::vector<T*> all;
        for (SceneObject* root : Roots())
            for (T* found : root->GetComponentsInChildren<T>(include)) all.push_back(found);
        return all;
    }
    static std::vector<SceneObject*> Roots();

private:
    friend class Application;
    static void SetBuildScenes(std::vector<std::string> names);
    static void CarryOutLoad();
    static void UnloadEverything();
};

}
