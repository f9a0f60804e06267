#pragma once

#include <array>
#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <boost/describe/enum_from_string.hpp>
#include <boost/describe/enumerators.hpp>
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/Reference.h"
#include "engine/core/Rotation.h"
#include "engine/core/XmlElement.h"

// A name that no other line of the file has.
#define ENGINE_JOIN_EXPANDED(a, b) a##b
#define ENGINE_JOIN(a, b) ENGINE_JOIN_EXPANDED(a, b)
#define ENGINE_UNIQUE(name) ENGINE_JOIN(name, __LINE__)

namespace Engine {

class Asset;
class SceneObject;

// What a reference names. Who reads only some of the files can't be certain that there is no such thing.
template <class T>
struct Found {
    T* what = nullptr;
    bool isCertain = true;
};

// Helps a field to read its value: reports what is wrong and finds what references name.
class FieldSource {
public:
    virtual ~FieldSource() = default;
    // The element that is read next stands on this line.
    virtual void At(int line) = 0;
    // One line in the log, with file and line.
    virtual void Report(std::string_view message) = 0;
    // References may name something that is not made yet: the operation runs when the whole file has been read.
    virtual void WhenComplete(std::function<void()> operation) = 0;
    virtual Found<SceneObject> FindNode(std::string_view reference) = 0;
    virtual Found<Asset> FindAsset(const std::type_info& type, std::string_view name) = 0;
};

// Tells which object of a copied tree stands for which one of the original.
class Twins {
public:
    virtual ~Twins() = default;
    virtual Referable* TwinOf(const Referable* original) const = 0;
};

// One authored member of a described class. The first argument is always the object that has the member.
struct Field {
    std::string_view name;
    void (*readText)(void* object, std::string_view text, FieldSource& source);
    void (*readElement)(void* object, const XmlElement& element, FieldSource& source);
    void (*copy)(void* to, const void* from);
    void (*retarget)(void* object, const Twins& twins);
};

// The described members of a class, inherited ones included.
template <class T>
std::span<const Field> FieldsOf();

// Sets fields from an element's attributes (single values) and child elements (lists and records).
void ReadFields(void* object, std::span<const Field> fields, const XmlElement& element, FieldSource& source);

// ---- how each kind of value is read ----

bool ParseText(std::string_view text, bool& value);
bool ParseText(std::string_view text, int& value);
bool ParseText(std::string_view text, std::int64_t& value);
bool ParseText(std::string_view text, float& value);
bool ParseText(std::string_view text, double& value);
bool ParseText(std::string_view text, std::string& value);
bool ParseText(std::string_view text, Vector2& value);
bool ParseText(std::string_view text, Vector3& value);
bool ParseText(std::string_view text, Quaternion& value);  // Euler angles
bool ParseText(std::string_view text, Color& value);
std::vector<std::string_view> SplitList(std::string_view text);  // entries between semicolons, trimmed

template <class T>
struct IsVector : std::false_type {};
template <class T>
struct IsVector<std::vector<T>> : std::true_type {};
template <class T>
struct IsShared : std::false_type {};
template <class T>
struct IsShared<std::shared_ptr<T>> : std::true_type {};
template <class T>
struct IsReference : std::false_type {};
template <class T>
struct IsReference<Ref<T>> : std::true_type {};
template <class T>
concept Parsable = requires(T& value) {
    ParseText(std::string_view(), value);
};

Referable* FindComponentFor(SceneObject& object, bool (*matches)(Referable*));

template <class T>
void ReadReference(Ref<T>& value, std::string_view text, FieldSource& source) {
    value = nullptr;
    if (text.empty()) return;
    if constexpr (std::is_base_of_v<Asset, T>) {
        // Assets exist at once; the cast fails only for a name that belongs to another type.
        Found<Asset> found = source.FindAsset(typeid(T), text);
        value = static_cast<T*>(found.what);
        if (!value && found.isCertain) source.Report("no asset \"" + std::string(text) + "\"");
    } else {
        source.WhenComplete([&value, name = std::string(text), &source] {
            auto [node, isCertain] = source.FindNode(name);
            if constexpr (std::is_same_v<T, SceneObject>) value = node;
            else if (node)
                value = dynamic_cast<T*>(FindComponentFor(
                    *node, [](Referable* candidate) { return dynamic_cast<T*>(candidate) != nullptr; }));
            if (!value && isCertain) source.Report("the reference \"" + name + "\" leads nowhere");
        });
    }
}

template <class T>
void ReadValue(T& value, std::string_view text, FieldSource& source) {
    bool isRead = true;
    if constexpr (Parsable<T>) isRead = ParseText(text, value);
    else if constexpr (std::is_enum_v<T>) {
        std::int64_t number = 0;
        if constexpr (boost::describe::has_describe_enumerators<T>::value)
            isRead = boost::describe::enum_from_string(std::string(text).c_str(), value);
        else isRead = false;
        if (!isRead && ParseText(text, number)) {
            value = static_cast<T>(number);
            isRead = true;
        }
    } else if constexpr (IsReference<T>::value) ReadReference(value, text, source);
    else if constexpr (IsVector<T>::value) {
        std::vector<std::string_view> entries = SplitList(text);
        value.clear();
        value.resize(entries.size());
        if constexpr (std::is_same_v<T, std::vector<bool>>) isRead = false;
        else
            for (std::size_t i = 0; i < entries.size(); ++i) ReadValue(value[i], entries[i], source);
    } else isRead = false;
    if (!isRead) source.Report("\"" + std::string(text) + "\" is no value for this field");
}

template <class T>
void ReadElement(T& value, const XmlElement& element, FieldSource& source) {
    if constexpr (IsVector<T>::value && !std::is_same_v<T, std::vector<bool>>) {
        value.clear();
        value.resize(element.Children().size());
        std::size_t i = 0;
        for (const XmlElement& entry : element.Children()) ReadElement(value[i++], entry, source);
    } else if constexpr (IsShared<T>::value) {
        value = std::make_shared<typename T::element_type>();
        ReadElement(*value, element, source);
    } else if constexpr (boost::describe::has_describe_members<T>::value && !Parsable<T>)
        ReadFields(&value, FieldsOf<T>(), element, source);
    else ReadValue(value, element.Has("value") ? element.Attribute("value") : element.Text(), source);
}

template <class T>
void Retarget(T& value, const Twins& twins) {
    if constexpr (IsReference<T>::value) {
        using Target = std::remove_reference_t<decltype(*value)>;
        if constexpr (!std::is_base_of_v<Asset, Target>) {
            if (Referable* twin = value ? twins.TwinOf(value.GetLife()->object) : nullptr)
                value = dynamic_cast<Target*>(twin);
        }
    } else if constexpr (IsVector<T>::value && !std::is_same_v<T, std::vector<bool>>) {
        for (auto& entry : value) Retarget(entry, twins);
    } else if constexpr (boost::describe::has_describe_members<T>::value && !Parsable<T>) {
        for (const Field& field : FieldsOf<T>()) field.retarget(&value, twins);
    }
}

template <class T, class Member>
Field MakeField() {
    constexpr auto member = Member::pointer;
    return {Member::name,
            [](void* object, std::string_view text, FieldSource& source) {
                ReadValue(static_cast<T*>(object)->*member, text, source);
            },
            [](void* object, const XmlElement& element, FieldSource& source) {
                ReadElement(static_cast<T*>(object)->*member, element, source);
            },
            [](void* to, const void* from) { static_cast<T*>(to)->*member = static_cast<const T*>(from)->*member; },
            [](void* object, const Twins& twins) { Retarget(static_cast<T*>(object)->*member, twins); }};
}

template <class T>
std::span<const Field> FieldsOf() {
    static const std::vector<Field> fields = [] {
        std::vector<Field> all;
        using Members =
            boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>;
        boost::mp11::mp_for_each<Members>([&all](auto member) { all.push_back(MakeField<T, decltype(member)>()); });
        return all;
    }();
    return fields;
}

}
