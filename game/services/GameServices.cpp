/*
 * Holds the shared save storage, the input provider and a table of running services, which the
 * typed templates in the header fill and read by type.
 */
#include "game/services/GameServices.h"

#include <unordered_map>

namespace Tolvane {

using namespace Engine;

namespace {

std::shared_ptr<ISaveStorage> saveStorage;
std::shared_ptr<IInputProvider> inputProvider;
std::unordered_map<std::type_index, Ref<Referable>> runtimeServices;

}

void GameServices::SetSaveStorage(std::shared_ptr<ISaveStorage> storage) { saveStorage = std::move(storage); }
std::shared_ptr<ISaveStorage> GameServices::GetSaveStorage() { return saveStorage; }
void GameServices::SetInputProvider(std::shared_ptr<IInputProvider> provider) { inputProvider = std::move(provider); }
std::shared_ptr<IInputProvider> GameServices::GetInputProvider() { return inputProvider; }
// The save storage and the input provider stay.
void GameServices::ClearRuntimeServices() { runtimeServices.clear(); }
// A second instance of the same type replaces the first.
void GameServices::Store(std::type_index type, Referable* instance) { runtimeServices[type] = instance; }
void GameServices::Remove(std::type_index type) { runtimeServices.erase(type); }

Referable* GameServices::Find(std::type_index type) {
    // Matches the exact type used at registration, so an instance registered as a derived class is
    // not found under its base.
    auto service = runtimeServices.find(type);
    return service == runtimeServices.end() ? nullptr : service->second.Get();
}

}
