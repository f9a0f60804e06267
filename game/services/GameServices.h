#pragma once

#include <memory>
#include <typeindex>

#include "engine/scene/Scenes.h"

namespace Tolvane {

using namespace Engine;

class ISaveStorage;

enum class InputType { Keyboard = 0, UIJoystick = 1, Gamepad = 2 };

// Tells which device steers the hero.
class IInputProvider {
public:
    virtual ~IInputProvider() = default;
    virtual InputType GetCurrentInputType() = 0;
};

// Where components find the services they share, by type. Scene roots register what they create and take it out again
// when their scene ends.
class GameServices {
public:
    static void SetSaveStorage(std::shared_ptr<ISaveStorage> storage);
    static std::shared_ptr<ISaveStorage> GetSaveStorage();
    static void SetInputProvider(std::shared_ptr<IInputProvider> provider);
    static std::shared_ptr<IInputProvider> GetInputProvider();

    template <class T>
    static void Register(T* instance) {
        if (instance) Store(typeid(T), instance);
    }
    template <class T>
    static void Unregister() {
        Remove(typeid(T));
    }
    // Empty when nothing is registered or the instance is gone.
    template <class T>
    static T* Get() {
        return dynamic_cast<T*>(Find(typeid(T)));
    }

    // The registered instance, else the authored one, else the nearest one to the context, else any in the scene.
    template <class T>
    static T* Resolve(T* authored, Component* context) {
        if (!context) return authored;
        if (T* registered = Get<T>()) return registered;
        if (authored) return authored;
        if (T* found = context->GetComponentInChildren<T>(Include::Inactive)) return found;
        if (T* found = context->GetComponentInParents<T>(Include::Inactive)) return found;
        return Scenes::FindFirst<T>(Include::Inactive);
    }

    static void ClearRuntimeServices();

private:
    static void Store(std::type_index type, Referable* instance);
    static void Remove(std::type_index type);
    static Referable* Find(std::type_index type);
};

}
