#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Color.h"
#include "engine/core/NameHash.h"

namespace Engine {

// What materials can ask for by name: a way of drawing, and the values it takes.
class Shader {
public:
    enum class Kind {
        Lit,         // sun, sky and ground
        Plain,       // its colour, whatever the light
        SeeThrough,  // blended with what is behind it
        Screen       // a pass over the whole picture
    };
    struct Property {
        std::string name;
        Color value;  // what new materials have
    };

    std::string name;
    Kind kind;
    bool hasOutline;  // pass "Outline" and keyword "OUTLINE_ON"
    std::vector<Property> properties;

    static const Shader* Find(std::string_view name);
    bool Knows(NameHash property) const;
};

}
