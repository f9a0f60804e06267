/*
 * Holds an offscreen target and remakes its GL objects lazily when it is bound. Both ways of
 * binding release the old objects and call Make if something has changed, then bind the
 * framebuffer and set the viewport to its whole area. The number of the graphics context is kept
 * with the GL names, because names from one context mean nothing in another.
 */
#include "engine/render/Framebuffer.h"

#include <GLES3/gl3.h>

#include "engine/device/Window.h"
#include "engine/render/Texture.h"

namespace Engine {

Framebuffer::~Framebuffer() { Release(); }

void Framebuffer::Release() {
    // After a change of context the old names may belong to other objects, so they are just
    // forgotten, not deleted.
    if (framebuffer && context == Window::ContextNumber()) {
        glDeleteFramebuffers(1, &framebuffer);
        // A texture passed to BindAround stays with its owner.
        if (ownsColor) glDeleteTextures(1, &color);
        if (depthBuffer) glDeleteRenderbuffers(1, &depthBuffer);
        if (depthTexture) glDeleteTextures(1, &depthTexture);
    }
    // Zeros make a second Release harmless.
    framebuffer = color = depthBuffer = depthTexture = 0;
}

void Framebuffer::Bind(int newWidth, int newHeight) {
    if (context != Window::ContextNumber() || newWidth != width || newHeight != height) {
        Release();
        width = newWidth;
        height = newHeight;
        Make(0);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

void Framebuffer::BindAround(unsigned texture, int newWidth, int newHeight) {
    if (context != Window::ContextNumber() || texture != color) {
        Release();
        width = newWidth;
        height = newHeight;
        Make(texture);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
}

void Framebuffer::Make(unsigned foreignColor) {
    context = Window::ContextNumber();
    // No GL texture is named 0, so 0 can ask for a colour texture of its own.
    ownsColor = foreignColor == 0;
    color = ownsColor ? Texture::Make(width, height, GL_RGBA8, GL_LINEAR) : foreignColor;
    glGenFramebuffers(1, &framebuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, color, 0);
    // A depth texture can be sampled afterwards through DepthTexture; a renderbuffer can only be
    // tested and written while drawing.
    if (depth == Depth::Texture) {
        depthTexture = Texture::Make(width, height, GL_DEPTH_COMPONENT24, GL_NEAREST);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, depthTexture, 0);
    } else if (depth == Depth::Buffer) {
        glGenRenderbuffers(1, &depthBuffer);
        glBindRenderbuffer(GL_RENDERBUFFER, depthBuffer);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_DEPTH_COMPONENT24, width, height);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_RENDERBUFFER, depthBuffer);
    }
}

}
