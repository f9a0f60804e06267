#pragma once

#include <string>

#include "engine/core/Fields.h"
#include "engine/core/Reference.h"

namespace Engine {

// Something loaded from the content folder and shared by everybody who asks for it: a sprite, a sound, a model,
// settings. Once loaded it stays until the program ends.
class Asset : public Referable {
public:
    // The last part of the path it was loaded by.
    const std::string& Name() const { return name; }
    const std::string& Path() const { return path; }
    void SetPath(std::string newPath) {
        path = std::move(newPath);
        name = path.substr(path.rfind('/') + 1);
    }

private:
    std::string path;
    std::string name;
};

// Settings that designers write: content/settings/<path>.xml, whose root element names the class and whose attributes
// and elements are its described fields. One instance a name, shared and changed at run time.
class SettingsAsset : public Asset {
public:
    // Called when all fields are there. References to other assets may still be loading.
    virtual void OnLoaded() {}
    BOOST_DESCRIBE_CLASS(SettingsAsset, (), (), (), ())
};

class SettingsType {
public:
    std::string name;
    std::span<const Field> fields;
    std::unique_ptr<SettingsAsset> (*make)() = nullptr;

    static const SettingsType* Find(std::string_view name);

    template <class T>
    static bool Register(std::string_view qualifiedName) {
        static_assert(boost::describe::has_describe_members<T>::value, "say BOOST_DESCRIBE_CLASS in the class");
        return Add({std::string(qualifiedName.substr(qualifiedName.rfind(':') + 1)), FieldsOf<T>(),
                    []() -> std::unique_ptr<SettingsAsset> { return std::make_unique<T>(); }});
    }

private:
    static bool Add(SettingsType type);
};

}

// Once in the source file of every class of settings assets.
#define ENGINE_SETTINGS(Type) \
    [[maybe_unused]] static const bool ENGINE_UNIQUE(isRegistered) = ::Engine::SettingsType::Register<Type>(#Type);
