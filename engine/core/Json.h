#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>
#include <cmath>
#include <limits>
#include <map>
#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/JsonValue.h"

namespace Engine {

class JsonError : public std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Turns records into JSON and back. A record is a class that describes its public members:
//
//     struct LevelSave {
//         int worldIndex = 0;
//         std::vector<std::int64_t> seen;
//         BOOST_DESCRIBE_CLASS(LevelSave, (), (worldIndex, seen), (), ())
//     };
//     std::string text = Json::Write(save);
//     LevelSave save = Json::Read<LevelSave>(text);
//
// Members keep their order, inherited ones first. They may be numbers, texts, enumerations (kept as numbers), records,
// lists of all these, maps by name, and shared or optional ones. 64-bit integers are exact; floats read back to the
// same bits.
class Json {
public:
    template <class T>
    static std::string Write(const T& record) {
        return Text(record, -1);
    }
    template <class T>
    static std::string WriteIndented(const T& record) {
        return Text(record, 4);
    }

    // Throws JsonError when the text is no JSON. Members that are missing, null or of another kind keep the record's
    // defaults; unknown ones are ignored. An empty text gives the defaults.
    template <class T>
    static T Read(std::string_view text) {
        T record{};
        ReadInto(record, text);
        return record;
    }
    // The same over the present values of a record.
    template <class T>
    static void ReadInto(T& record, std::string_view text) {
        std::shared_ptr<const void> root = Parse(text);
        JsonValue value(root.get());
        if (!value.IsNull() && !ReadValue(record, value)) throw JsonError("the text holds something else");
    }

private:
    static std::shared_ptr<const void> Parse(std::string_view text);

    template <class T>
    static std::string Text(const T& record, int indent) {
        JsonBuilder builder;
        WriteValue(builder, record);
        return builder.Text(indent);
    }
    template <class T>
    static void WriteValue(JsonBuilder& builder, const T& value);
    // False when the text holds another kind of value; then nothing is changed.
    template <class T>
    static bool ReadValue(T& value, JsonValue json);
    template <class T>
    static bool ReadNumber(T& value, JsonValue json);

    template <class T>
    static constexpr bool IsList = false;
    template <class T>
    static constexpr bool IsMap = false;  // by name
    template <class T>
    static constexpr bool IsPointer = false;  // to a value that may be missing
    template <class T>
    using Members = boost::describe::describe_members<T, boost::describe::mod_public | boost::describe::mod_inherited>;
};

template <class T>
constexpr bool Json::IsList<std::vector<T>> = true;
template <class T, class Order>
constexpr bool Json::IsMap<std::map<std::string, T, Order>> = true;
template <class T>
constexpr bool Json::IsPointer<std::shared_ptr<T>> = true;
template <class T>
constexpr bool Json::IsPointer<std::optional<T>> = true;

template <class T>
void Json::WriteValue(JsonBuilder& builder, const T& value) {
    if constexpr (std::is_same_v<T, bool> || std::is_floating_point_v<T> || std::is_same_v<T, std::string>)
        builder.Write(value);
    else if constexpr (std::is_enum_v<T>) WriteValue(builder, static_cast<std::underlying_type_t<T>>(value));
    else if constexpr (std::is_unsigned_v<T>) builder.Write(std::uint64_t{value});
    else if constexpr (std::is_integral_v<T>) builder.Write(std::int64_t{value});
    else if constexpr (IsPointer<T>) {
        if (value) WriteValue(builder, *value);
        else builder.Write(nullptr);
    } else if constexpr (IsList<T>) {
        builder.BeginList();
        for (const typename T::value_type& entry : value) WriteValue(builder, entry);
        builder.End();
    } else if constexpr (IsMap<T>) {
        builder.BeginRecord();
        for (const auto& [name, entry] : value) {
            builder.Name(name);
            WriteValue(builder, entry);
        }
        builder.End();
    } else {
        builder.BeginRecord();
        boost::mp11::mp_for_each<Members<T>>([&](auto member) {
            builder.Name(member.name);
            WriteValue(builder, value.*member.pointer);
        });
        builder.End();
    }
}

template <class T>
bool Json::ReadValue(T& value, JsonValue json) {
    if constexpr (std::is_same_v<T, bool> || std::is_same_v<T, std::string>) return json.Read(value);
    else if constexpr (std::is_enum_v<T>) {
        std::underlying_type_t<T> number;
        if (!ReadValue(number, json)) return false;
        value = static_cast<T>(number);
    } else if constexpr (std::is_arithmetic_v<T>) return ReadNumber(value, json);
    else if constexpr (IsPointer<T>) {
        std::remove_cvref_t<decltype(*value)> target{};
        if (!ReadValue(target, json)) return false;
        if constexpr (requires { value.emplace(); }) value = std::move(target);
        else value = std::make_shared<decltype(target)>(std::move(target));
    } else if constexpr (IsList<T>) {
        if (!json.IsList()) return false;
        value.clear();
        for (std::size_t i = 0; i < json.Count(); ++i) {
            typename T::value_type entry{};
            ReadValue(entry, json.Entry(i));
            value.push_back(std::move(entry));
        }
    } else if constexpr (IsMap<T>) {
        if (!json.IsRecord()) return false;
        value.clear();
        for (const std::string& name : json.Names()) ReadValue(value[name], json.Member(name));
    } else {
        if (!json.IsRecord()) return false;
        boost::mp11::mp_for_each<Members<T>>([&](auto member) {
            if (JsonValue found = json.Member(member.name)) ReadValue(value.*member.pointer, found);
        });
    }
    return true;
}

template <class T>
bool Json::ReadNumber(T& value, JsonValue json) {
    if constexpr (std::is_floating_point_v<T>) {
        double number = 0;
        if (!json.Read(number) || std::abs(number) > std::numeric_limits<T>::max()) return false;
        value = static_cast<T>(number);
    } else {
        std::conditional_t<std::is_unsigned_v<T>, std::uint64_t, std::int64_t> number = 0;
        if (!json.Read(number) || !std::in_range<T>(number)) return false;
        value = static_cast<T>(number);
    }
    return true;
}

}
