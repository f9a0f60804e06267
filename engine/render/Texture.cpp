#include "engine/render/Texture.h"

#include <GLES3/gl3.h>

#include <utility>

#include "engine/device/Window.h"

namespace Engine {

Texture::Texture(int width, int height, Format format, int levels)
    : width(width), height(height), format(format), levels(levels) {}

Texture::~Texture() {
    if (handle && context == Window::ContextNumber()) glDeleteTextures(1, &handle);
}

void Texture::Write(int x, int y, int partWidth, int partHeight, std::vector<std::uint8_t> pixels, int level) {
    unsent.push_back({x, y, partWidth, partHeight, level, std::move(pixels)});
}

unsigned Texture::Make(int width, int height, unsigned format, unsigned filter, int levels) {
    GLuint made = 0;
    glGenTextures(1, &made);
    glBindTexture(GL_TEXTURE_2D, made);
    glTexStorage2D(GL_TEXTURE_2D, levels, format, width, height);
    for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, side, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, static_cast<GLint>(filter));
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    levels > 1 ? GL_LINEAR_MIPMAP_LINEAR : static_cast<GLint>(filter));
    return made;
}

void Texture::Create() {
    bool isNew = context == 0;
    context = Window::ContextNumber();
    handle = Make(width, height, format == Format::Gray ? GL_R8 : GL_RGBA8, GL_LINEAR, levels);
    if (!isNew) Restore();
}

unsigned Texture::Handle() {
    if (context != Window::ContextNumber()) Create();
    if (unsent.empty()) return handle;
    glBindTexture(GL_TEXTURE_2D, handle);
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    for (const Part& part : std::exchange(unsent, {}))
        glTexSubImage2D(GL_TEXTURE_2D, part.level, part.x, part.y, part.width, part.height,
                        format == Format::Gray ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, part.pixels.data());
    return handle;
}

}
