#pragma once

#include <string>

#include "engine/core/Color.h"
#include "engine/core/Matrix.h"

namespace Engine {

// A program of the graphics card. The sources leave out the version line and the precision.
class ShaderProgram {
public:
    // The definitions, such as "#define SKINNED\n", come before both sources. Mistakes are logged.
    ShaderProgram(const char* name, const std::string& definitions, const char* vertexSource,
                  const char* fragmentSource);
    ~ShaderProgram();
    ShaderProgram(const ShaderProgram&) = delete;
    ShaderProgram& operator=(const ShaderProgram&) = delete;

    // Another context has forgotten it.
    bool IsLost() const;

    // The bare program, for who keeps it himself.
    static unsigned Link(const char* name, const std::string& definitions, const char* vertexSource,
                         const char* fragmentSource);

    void Use() const;
    int Find(const char* uniform) const;  // -1, which is harmless to set, when the program doesn't use it

    // Of the program in use.
    static void Set(int uniform, const Matrix4& value);
    static void Set(int uniform, Vector3 value);
    static void Set(int uniform, const Color& value);

private:
    int context;
    unsigned handle;
};

}
