#include "engine/scene/ComponentType.h"

#include <map>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>

#include "engine/core/Log.h"

namespace Engine {

namespace {

struct Registry {
    std::unordered_map<std::type_index, ComponentType> byType;
    std::map<std::string, const ComponentType*, std::less<>> byName;
};

// Made at first use: components register before main begins.
Registry& AllTypes() {
    static Registry registry;
    return registry;
}

}

bool ComponentType::Add(const std::type_info& type, ComponentType description) {
    auto [entry, isNew] = AllTypes().byType.emplace(type, std::move(description));
    if (isNew && !AllTypes().byName.emplace(entry->second.name, &entry->second).second)
        Log::Error("[Components] two classes are called {}", entry->second.name);
    return true;
}

const ComponentType* ComponentType::Find(std::string_view name) {
    auto entry = AllTypes().byName.find(name);
    return entry == AllTypes().byName.end() ? nullptr : entry->second;
}

const ComponentType* ComponentType::Find(const std::type_info& type) {
    auto entry = AllTypes().byType.find(type);
    return entry == AllTypes().byType.end() ? nullptr : &entry->second;
}

const ComponentType& FindComponentType(const std::type_info& type) {
    if (const ComponentType* found = ComponentType::Find(type)) return *found;
    throw std::logic_error(std::string("component without ENGINE_COMPONENT in its source file: ") + type.name());
}

Referable* FindComponentFor(SceneObject& object, bool (*matches)(Referable*)) {
    for (const auto& component : object.Components())
        if (matches(component.get())) return component.get();
    return nullptr;
}

}
