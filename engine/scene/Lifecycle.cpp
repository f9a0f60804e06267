#include "engine/scene/Lifecycle.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/World.h"

namespace Engine {

World& World::Get() {
    static World world;
    return world;
}

namespace {

std::int64_t lastCreationNumber = 0;

void CollectComponents(const SceneObject& object, std::vector<Ref<Component>>& all) {
    for (const auto& component : object.Components()) all.push_back(component.get());
    for (int i = 0; i < object.ChildCount(); ++i) CollectComponents(object.Child(i), all);
}

// Those at and below an object that have not been asked before.
std::vector<Component*> AskToLeave(const SceneObject& object) {
    auto& leaving = World::Get().leaving;
    leaving.insert(&object);
    std::vector<Component*> asked;
    for (const auto& component : object.Components())
        if (leaving.insert(component.get()).second) asked.push_back(component.get());
    for (const SceneObject* child : object.Children()) {
        std::vector<Component*> below = AskToLeave(*child);
        asked.insert(asked.end(), below.begin(), below.end());
    }
    return asked;
}

void SettleInOrder(std::vector<Ref<Component>>& components) {
    // One that is being removed hides its object, say.
    std::erase_if(components, [](const Ref<Component>& component) { return !component; });
    std::ranges::stable_sort(components, {}, [](const Ref<Component>& component) { return component->Type().order; });
    for (const Ref<Component>& component : components)
        if (component) Lifecycle::Settle(*component);
}

}

void Lifecycle::Refresh(SceneObject& object) {
    std::vector<Ref<Component>> affected;
    auto mark = [&](auto& self, SceneObject& node, bool isParentActive) -> void {
        bool isActive = isParentActive && node.isActiveSelf;
        // Below an unchanged object nothing has changed, unless its scene is still being made.
        if (isActive == node.isActive && &node != &object && !World::Get().isMakingScene) return;
        node.isActive = isActive;
        for (const auto& component : node.components) affected.push_back(component.get());
        for (const auto& child : node.children) self(self, *child, isActive);
    };
    bool isParentActive = object.parent ? object.parent->isActive : !object.isTemplate;
    mark(mark, object, isParentActive && object.Exists());
    SettleInOrder(affected);
}

bool Lifecycle::IsLeaving(const Referable& something) { return World::Get().leaving.contains(&something); }

void Lifecycle::Settle(Component& component) {
    SceneObject& object = component.Object();
    if (IsLeaving(component)) return;
    if (component.Exists() && object.IsActive() && !component.hasBeenCreated) {
        component.hasBeenCreated = true;
        component.creationNumber = ++lastCreationNumber;
        Guard(component, "OnCreated", [&] { component.OnCreated(); });
    }
    // Creation may have switched off or destroyed the component, or settled it in a nested call.
    bool shouldLive = component.Exists() && component.isEnabled && object.IsActive();
    if (shouldLive && !component.isLive) {
        component.isLive = true;
        FrameCalls::Add(component);
        Guard(component, "OnEnabled", [&] { component.OnEnabled(); });
    } else if (!shouldLive && component.isLive) {
        component.isLive = false;
        Guard(component, "OnDisabled", [&] { component.OnDisabled(); });
    }
    if (!object.IsActive() || !component.Exists()) {
        component.routines.StopAll();
        component.delayedCalls.clear();
    }
}

void Lifecycle::SwitchOffForGood(SceneObject& object) {
    if (std::exchange(object.isActiveSelf, false)) Refresh(object);
    // While a parent is being switched off, those below may still wait to hear of it.
    std::vector<Ref<Component>> untold;
    CollectComponents(object, untold);
    std::erase_if(untold, [](const Ref<Component>& component) { return !component || !component->isLive; });
    SettleInOrder(untold);
}

void Lifecycle::Destroy(SceneObject& object) {
    if (!object.Exists() || object.isTemplate || IsLeaving(object)) return;
    World::Get().leaving.insert(&object);
    SwitchOffForGood(object);
    World::Get().leaving.erase(&object);
    if (!object.Exists()) return;  // a disabled reaction was quicker
    auto end = [](auto& self, SceneObject& node) -> void {
        node.SetExists(false);
        for (const auto& component : node.components) component->SetExists(false);
        for (const auto& child : node.children) self(self, *child);
    };
    end(end, object);
    auto& siblings = object.Siblings();
    auto position = std::ranges::find(siblings, &object, &std::unique_ptr<SceneObject>::get);
    World::Get().deadObjects.push_back(std::move(*position));
    siblings.erase(position);
    if (object.parent && object.parent->Exists()) object.parent->TellChildrenChanged();
}

void Lifecycle::Destroy(Component& component) {
    if (!component.Exists() || component.Object().isTemplate || IsLeaving(component)) return;
    component.SetExists(false);
    Settle(component);
    if (!component.Object().Exists()) return;  // its disabled reaction destroyed the whole, and it goes with that
    auto& components = component.Object().components;
    auto position = std::ranges::find(components, &component, &std::unique_ptr<Component>::get);
    World::Get().deadComponents.push_back(std::move(*position));
    components.erase(position);
}

void Lifecycle::BuryTheDead() {
    World& world = World::Get();
    std::vector<std::unique_ptr<SceneObject>> objects;
    std::vector<std::unique_ptr<Component>> components;
    auto sayGoodbye = [](Component& component) { Guard(component, "OnDestroyed", [&] { component.OnDestroyed(); }); };

    // Reactions may destroy more. References into a tree answer once again while it says goodbye.
    while (!world.deadObjects.empty() || !world.deadComponents.empty()) {
        for (auto& component : std::exchange(world.deadComponents, {})) {
            world.leaving.insert(component.get());
            component->SetExists(true);
            sayGoodbye(*component);
            component->SetExists(false);
            components.push_back(std::move(component));
        }
        for (auto& object : std::exchange(world.deadObjects, {})) {
            auto mark = [](auto& self, SceneObject& node, bool exists) -> void {
                node.SetExists(exists);
                for (const auto& component : node.components) component->SetExists(exists);
                for (const auto& child : node.children) self(self, *child, exists);
            };
            mark(mark, *object, true);
            // All of them before the first reaction, which may want to move another out. Whom it brings in leaves, too.
            for (auto told = AskToLeave(*object); !told.empty(); told = AskToLeave(*object))
                for (Component* component : told) sayGoodbye(*component);
            mark(mark, *object, false);
            objects.push_back(std::move(object));
        }
    }
    world.leaving.clear();
    if (!objects.empty() || !components.empty()) FrameCalls::DropEnded();
}

void Lifecycle::WakeScene(const std::vector<SceneObject*>& roots) {
    World::Get().isMakingScene = true;
    std::vector<Ref<Component>> all;
    auto mark = [](auto& self, SceneObject& node, bool isParentActive) -> void {
        node.isActive = isParentActive && node.isActiveSelf;
        for (const auto& child : node.children) self(self, *child, node.isActive);
    };
    for (SceneObject* root : roots) {
        mark(mark, *root, true);
        CollectComponents(*root, all);
    }
    SettleInOrder(all);
    World::Get().isMakingScene = false;
}

void Lifecycle::ReportFailure(const Component& component, const char* reaction, const char* error) {
    Log::Error("[{}] {} failed on \"{}\": {}", component.Type().name, reaction, component.Object().Name(), error);
}

namespace {

struct Call {
    Component* component;
    int order;
    std::int64_t creationNumber;
};

// Components join at the next round and leave when they are switched off.
struct CallList {
    std::vector<Call> members, joining;
    ComponentType::Calls kind;
};

CallList frameCalls{{}, {}, ComponentType::Frame};
CallList stepCalls{{}, {}, ComponentType::PhysicsStep};
CallList afterFrameCalls{{}, {}, ComponentType::AfterFrame};
std::vector<Ref<Component>> firstFrames;

}

void FrameCalls::Add(Component& component) {
    const ComponentType& type = component.Type();
    if (!component.hadFirstFrame) {
        if (type.calls & ComponentType::FirstFrame) firstFrames.push_back(&component);
        else component.hadFirstFrame = true;
    }
    for (CallList* list : {&frameCalls, &stepCalls, &afterFrameCalls})
        if (type.calls & list->kind && !(component.listedIn & list->kind)) {
            component.listedIn |= list->kind;
            list->joining.push_back({&component, type.order, component.creationNumber});
        }
}

void FrameCalls::DropEnded() {
    for (CallList* list : {&frameCalls, &stepCalls, &afterFrameCalls}) {
        auto hasEnded = [list](const Call& call) {
            if (call.component->isLive) return false;
            call.component->listedIn &= static_cast<unsigned char>(~list->kind);
            return true;
        };
        std::erase_if(list->members, hasEnded);
        std::erase_if(list->joining, hasEnded);
    }
}

namespace {

template <class Run>
void RunList(CallList& list, const Run& run) {
    if (!list.joining.empty()) {
        auto inOrder = [](const Call& a, const Call& b) {
            return a.order != b.order ? a.order < b.order : a.creationNumber < b.creationNumber;
        };
        auto middle = static_cast<std::ptrdiff_t>(list.members.size());
        std::ranges::sort(list.joining, inOrder);
        list.members.insert(list.members.end(), list.joining.begin(), list.joining.end());
        list.joining.clear();
        std::inplace_merge(list.members.begin(), list.members.begin() + middle, list.members.end(), inOrder);
    }
    for (const Call& call : list.members) run(*call.component);
}

}

void FrameCalls::RunFirstFrames() {
    for (const Ref<Component>& component : std::exchange(firstFrames, {})) {
        if (!component || component->hadFirstFrame) continue;
        if (!component->isLive) continue;  // comes back with OnEnabled
        component->hadFirstFrame = true;
        Lifecycle::Guard(*component, "OnFirstFrame", [&] { component->OnFirstFrame(); });
    }
}

void FrameCalls::RunFrame() {
    DropEnded();
    RunList(frameCalls, [](Component& component) {
        if (component.isLive && component.hadFirstFrame)
            Lifecycle::Guard(component, "OnFrame", [&] { component.OnFrame(); });
    });
}

void FrameCalls::RunPhysicsStep() {
    RunList(stepCalls, [](Component& component) {
        if (component.isLive && component.hadFirstFrame)
            Lifecycle::Guard(component, "OnPhysicsStep", [&] { component.OnPhysicsStep(); });
    });
}

void FrameCalls::RunAfterFrame() {
    RunList(afterFrameCalls, [](Component& component) {
        if (component.isLive && component.hadFirstFrame)
            Lifecycle::Guard(component, "OnAfterFrame", [&] { component.OnAfterFrame(); });
    });
}

}
