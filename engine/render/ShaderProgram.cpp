/*
 * Compiles a vertex and a fragment shader, links them and wraps the resulting program together
 * with the number of its graphics context. Link can also be called alone and then leaves the
 * handle to the caller. Use has to come before the Set methods, which write to whichever program
 * is in use.
 */
#include "engine/render/ShaderProgram.h"

#include <GLES3/gl3.h>

#include "engine/core/Log.h"
#include "engine/device/Window.h"

namespace Engine {

namespace {

GLuint Compile(const char* name, GLenum kind, const std::string& definitions, const char* source) {
    // The version has to be the first thing in the text, so the definitions follow it and still
    // come before the source that depends on them.
    std::string text =
        "#version 300 es\nprecision highp float;\nprecision highp int;\nprecision highp sampler2DShadow;\n" +
        definitions + source;
    const char* start = text.c_str();
    GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &start, nullptr);
    glCompileShader(shader);
    GLint isFine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &isFine);
    if (!isFine) {
        char message[1024] = "";
        glGetShaderInfoLog(shader, sizeof(message), nullptr, message);
        Log::Error("[Rendering] the shader \"{}\" doesn't compile: {}", name, message);
    }
    // Also returned after a failure, so that linking goes on and reports the name too.
    return shader;
}

}

unsigned ShaderProgram::Link(const char* name, const std::string& definitions, const char* vertexSource,
                             const char* fragmentSource) {
    GLuint handle = glCreateProgram();
    GLuint parts[] = {Compile(name, GL_VERTEX_SHADER, definitions, vertexSource),
                      Compile(name, GL_FRAGMENT_SHADER, definitions, fragmentSource)};
    for (GLuint part : parts) glAttachShader(handle, part);
    glLinkProgram(handle);
    // An attached shader is only marked here; it goes away together with the program.
    for (GLuint part : parts) glDeleteShader(part);
    GLint isFine = 0;
    glGetProgramiv(handle, GL_LINK_STATUS, &isFine);
    if (!isFine) Log::Error("[Rendering] the shader \"{}\" doesn't link", name);
    // The handle is no sign of success: after a failed link it is returned all the same, with the
    // mistake in the log.
    return handle;
}

ShaderProgram::ShaderProgram(const char* name, const std::string& definitions, const char* vertexSource,
                             const char* fragmentSource)
    : context(Window::ContextNumber()), handle(Link(name, definitions, vertexSource, fragmentSource)) {}

ShaderProgram::~ShaderProgram() {
    // In a new context the same number may belong to another program, so a lost one is simply
    // forgotten.
    if (!IsLost()) glDeleteProgram(handle);
}

bool ShaderProgram::IsLost() const { return context != Window::ContextNumber(); }

void ShaderProgram::Use() const { glUseProgram(handle); }
// Asks by name at each call; the result stays the same for a linked program, so it can be kept, as
// SeeThrough does.
int ShaderProgram::Find(const char* uniform) const { return glGetUniformLocation(handle, uniform); }
// The matrix is stored column by column, as the graphics card expects, and needs no transposing.
void ShaderProgram::Set(int uniform, const Matrix4& value) { glUniformMatrix4fv(uniform, 1, GL_FALSE, value.m); }
void ShaderProgram::Set(int uniform, Vector3 value) { glUniform3f(uniform, value.x, value.y, value.z); }
void ShaderProgram::Set(int uniform, const Color& value) { glUniform4f(uniform, value.r, value.g, value.b, value.a); }

}
