#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string>
#include <string_view>

#include "engine/core/Fields.h"
#include "engine/scene/Component.h"

namespace Engine {

// What the engine knows about a class of components: its name in templates, its authored fields, how to make one.
class ComponentType {
public:
    enum Calls : unsigned char { FirstFrame = 1, Frame = 2, PhysicsStep = 4, AfterFrame = 8, Contacts = 16 };

    std::string name;
    int order = 0;            // lower numbers wake and run first
    unsigned char calls = 0;  // which of these the class has
    std::span<const Field> fields;
    std::unique_ptr<Component> (*make)() = nullptr;

    // Empty when no class registered that name.
    static const ComponentType* Find(std::string_view name);
    static const ComponentType* Find(const std::type_info& type);

    template <class T>
    static bool Register(std::string_view qualifiedName) {
        static_assert(boost::describe::has_describe_members<T>::value, "say BOOST_DESCRIBE_CLASS in the class");
        ComponentType type;
        type.name = qualifiedName.substr(qualifiedName.rfind(':') + 1);
        if constexpr (requires { T::CallOrder; }) type.order = T::CallOrder;
        type.calls = CallsOf<T>();
        type.fields = FieldsOf<T>();
        type.make = []() -> std::unique_ptr<Component> { return std::make_unique<T>(); };
        return Add(typeid(T), std::move(type));
    }

private:
    static bool Add(const std::type_info& type, ComponentType description);

    // A class has a call when it, or a class between it and Component, overrides it.
    template <class T>
    static constexpr unsigned char CallsOf() {
        using Inherited = void (Component::*)();
        unsigned char calls = 0;
        if (!std::is_same_v<decltype(&T::OnFirstFrame), Inherited>) calls |= FirstFrame;
        if (!std::is_same_v<decltype(&T::OnFrame), Inherited>) calls |= Frame;
        if (!std::is_same_v<decltype(&T::OnPhysicsStep), Inherited>) calls |= PhysicsStep;
        if (!std::is_same_v<decltype(&T::OnAfterFrame), Inherited>) calls |= AfterFrame;
        using InheritedContact = void (Component::*)(Collider&);
        if (!std::is_same_v<decltype(&T::OnTriggerEntered), InheritedContact> ||
            !std::is_same_v<decltype(&T::OnTriggerStayed), InheritedContact> ||
            !std::is_same_v<decltype(&T::OnTriggerLeft), InheritedContact>)
            calls |= Contacts;
        return calls;
    }
};

}

// Once in the source file of every component that can be added or authored. The class describes its authored fields
// with BOOST_DESCRIBE_CLASS; "static constexpr int CallOrder = -10" makes it run before others.
#define ENGINE_COMPONENT(Type) \
    [[maybe_unused]] static const bool ENGINE_UNIQUE(isRegistered) = ::Engine::ComponentType::Register<Type>(#Type);
