#include "engine/device/Window.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <SDL2/SDL.h>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/input/WindowInput.h"

namespace Engine {

namespace {

struct State {
    Display mode = Display::None;
    int width = 0, height = 0;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext offscreen = EGL_NO_CONTEXT;
};
State state;
int contexts = 0;

bool OpenOnScreen(const std::string& title) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) return false;
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    state.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, state.width, state.height,
                                    SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (state.window) state.context = SDL_GL_CreateContext(state.window);
    if (!state.context) {
        Log::Warning("[Window] no window with OpenGL ES 3: {}", SDL_GetError());
        Window::Close();
        return false;
    }
    SDL_GL_SetSwapInterval(1);
    WindowInput::Start();
    return true;
}

bool OpenInMemory() {
    auto getDisplay = reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
    if (!getDisplay) return false;
    state.display = getDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (!eglInitialize(state.display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API)) return false;
    const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, 0, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    eglChooseConfig(state.display, wanted, &config, 1, &count);
    state.offscreen = eglCreateContext(state.display, count ? config : EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    return state.offscreen != EGL_NO_CONTEXT &&
           eglMakeCurrent(state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, state.offscreen);
}

}

Display Window::Open(const std::string& title, Display wanted, int width, int height) {
    state.width = width;
    state.height = height;
    state.mode = Display::None;
    if (wanted == Display::Window && OpenOnScreen(title)) state.mode = Display::Window;
    else if (wanted != Display::None && OpenInMemory()) state.mode = Display::Pictures;
    if (state.mode != Display::None) ++contexts;
    if (wanted != state.mode) Log::Warning("[Window] this machine has no {}", wanted == Display::Window ? "screen" : "OpenGL ES 3");
    return state.mode;
}

void Window::Close() {
    if (state.context) WindowInput::Stop();
    if (state.context) SDL_GL_DeleteContext(state.context);
    if (state.window) SDL_DestroyWindow(state.window);
    if (state.display != EGL_NO_DISPLAY) {
        eglMakeCurrent(state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (state.offscreen != EGL_NO_CONTEXT) eglDestroyContext(state.display, state.offscreen);
        eglTerminate(state.display);
    }
    int width = state.width, height = state.height;
    state = {};
    state.width = width;
    state.height = height;
}

void Window::Present() {
    if (state.mode == Display::Window) SDL_GL_SwapWindow(state.window);
}

void Window::ReadEvents() {
    if (state.mode != Display::Window) return;
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        if (event.type == SDL_QUIT) Application::Quit();
        else WindowInput::Translate(event);
    }
}

Display Window::Mode() { return state.mode; }
int Window::ContextNumber() { return state.mode == Display::None ? 0 : contexts; }

int Window::Width() {
    if (state.window) SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
    return state.width;
}

int Window::Height() {
    if (state.window) SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
    return state.height;
}

void Window::Resize(int width, int height) {
    state.width = width;
    state.height = height;
    if (state.window) SDL_SetWindowSize(state.window, width, height);
}

}
