/*
 * Swaps the loaded scene in two steps: Load only notes an index in requested, and CarryOutLoad
 * later clears the old roots, copies the new scene's tree into World and wakes it. Parsed trees
 * stay in stored and never enter the world themselves. SetBuildScenes has to run first, since
 * every index, active included, counts into its list.
 */
#include "engine/scene/Scenes.h"

#include <map>
#include <optional>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/scene/Cloner.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "engine/scene/World.h"

namespace Engine {

Event<> Scenes::Unloaded;
Event<> Scenes::Loaded;

namespace {

std::vector<std::string> buildScenes;
std::optional<int> requested;
int active = -1;

// Scenes are read once: a reload copies the stored tree.
std::map<std::string, std::unique_ptr<SceneObject>> stored;

const SceneObject* Stored(const std::string& name) {
    // operator[] leaves a null entry when reading fails, so the next call tries the file again.
    std::unique_ptr<SceneObject>& scene = stored[name];
    if (scene) return scene.get();
    std::string file = "scenes/" + name + ".xml";
    std::optional<std::string> text = Resources::LoadText(file);
    if (!text) return nullptr;
    XmlElement element = XmlElement::Read(*text, file);
    if (!element.IsEmpty()) scene = TemplateReader(file).Read(element);
    return scene.get();
}

}

void Scenes::Load(std::string_view name) {
    for (std::size_t i = 0; i < buildScenes.size(); ++i)
        if (buildScenes[i] == name) return Load(static_cast<int>(i));
    Log::Error("[Scenes] there is no scene \"{}\"", name);
}

void Scenes::Load(int buildIndex) {
    if (buildIndex >= 0 && buildIndex < Count()) requested = buildIndex;
    else Log::Error("[Scenes] there is no scene number {}", buildIndex);
}

bool Scenes::IsLoadRequested() { return requested.has_value(); }
int Scenes::Count() { return static_cast<int>(buildScenes.size()); }
int Scenes::ActiveIndex() { return active; }

const std::string& Scenes::ActiveName() {
    static const std::string none;
    return active < 0 ? none : buildScenes[static_cast<std::size_t>(active)];
}

SceneObject* Scenes::Find(std::string_view name, Include include) {
    for (SceneObject* root : Roots()) {
        if (include == Include::Active && !root->IsActive()) continue;
        if (root->Name() == name) return root;
        // Goes depth first, a child before its own children. Under Include::Active an inactive
        // child is skipped with everything below it.
        auto search = [&](auto& self, SceneObject& object) -> SceneObject* {
            for (int i = 0; i < object.ChildCount(); ++i) {
                SceneObject& child = object.Child(i);
                if (include == Include::Active && !child.IsActive()) continue;
                if (child.Name() == name) return &child;
                if (SceneObject* found = self(self, child)) return found;
            }
            return nullptr;
        };
        if (SceneObject* found = search(search, *root)) return found;
    }
    return nullptr;
}

std::vector<SceneObject*> Scenes::Roots() {
    std::vector<SceneObject*> roots;
    for (const auto& root : World::Get().roots) roots.push_back(root.get());
    return roots;
}

void Scenes::SetBuildScenes(std::vector<std::string> names) {
    buildScenes = std::move(names);
    // An old index would point into the new list.
    active = -1;
    requested = std::nullopt;
    stored.clear();
}

void Scenes::CarryOutLoad() {
    if (!requested) return;
    // Cleared before anything is destroyed or woken, so a Load made by code that runs during the
    // swap stays for the next call.
    int next = *std::exchange(requested, std::nullopt);
    bool hadScene = active >= 0;
    std::vector<Ref<SceneObject>> old;
    for (const auto& root : World::Get().roots)
        if (!root->survivesSceneLoads) old.push_back(root.get());
    for (const Ref<SceneObject>& root : old) Destroy(root.Get());
    Lifecycle::BuryTheDead();
    if (hadScene) Unloaded.Raise();

    // Set before reading: if the scene can't be read, the old one is gone, active names the new
    // one and Loaded isn't raised.
    active = next;
    const SceneObject* scene = Stored(ActiveName());
    if (!scene) return Log::Error("[Scenes] content/scenes/{}.xml is missing or unreadable", ActiveName());
    Time::MarkSceneLoaded();
    std::unique_ptr<SceneObject> copy = Cloner().Copy(*scene, false);
    std::vector<SceneObject*> roots;
    // The file's top object is only a container: its children become roots and it dies with copy,
    // so parent must not go on pointing to it.
    for (auto& root : std::exchange(copy->children, {})) {
        root->parent = nullptr;
        roots.push_back(root.get());
        World::Get().roots.push_back(std::move(root));
    }
    // Waits until all new roots are in World, so that code run by waking can already reach the
    // others through Roots.
    Lifecycle::WakeScene(roots);
    Loaded.Raise();
}

// Takes objects that survive scene loads too, and raises neither event.
void Scenes::UnloadEverything() {
    std::vector<Ref<SceneObject>> all;
    for (const auto& root : World::Get().roots) all.push_back(root.get());
    for (const Ref<SceneObject>& root : all) Destroy(root.Get());
    Lifecycle::BuryTheDead();
    active = -1;
    requested = std::nullopt;
}

}
