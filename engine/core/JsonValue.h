#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

// A value of a text that is being read. Only what is really there can be read; everything else answers false.
class JsonValue {
public:
    explicit JsonValue(const void* node) : node(node) {}
    explicit operator bool() const { return node; }

    JsonValue Member(std::string_view name) const;  // empty when there is none
    std::vector<std::string> Names() const;         // of a record's members
    std::size_t Count() const;                      // entries of a list
    JsonValue Entry(std::size_t index) const;
    bool IsNull() const;
    bool IsList() const;
    bool IsRecord() const;

    bool Read(bool& value) const;
    bool Read(std::int64_t& value) const;
    bool Read(std::uint64_t& value) const;
    bool Read(double& value) const;
    bool Read(std::string& value) const;

private:
    const void* node;
};

// Makes a text from values, in the order they come.
class JsonBuilder {
public:
    JsonBuilder();
    ~JsonBuilder();

    void Name(std::string_view name);  // of the record's next member
    void BeginRecord();
    void BeginList();
    void End();

    void Write(std::nullptr_t);
    void Write(bool value);
    void Write(std::int64_t value);
    void Write(std::uint64_t value);
    void Write(double value);
    void Write(float value);
    void Write(const std::string& value);

    std::string Text(int indent) const;  // negative: all in one line

private:
    struct State;
    std::unique_ptr<State> state;
};

}
