/*
 * Replaces Xlib's two error handlers with the program's own. The setters are looked up by name
 * while running, so nothing has to be linked to X11, and without its driver no handler is set.
 */
#include "engine/device/ScreenServer.h"

#include <SDL2/SDL.h>

#include <string_view>

namespace Engine {

namespace {

// One of X11's operations that take a handler and answer the one before it; empty on other screens.
template <class Handler>
auto FindSetter(const char* name) -> Handler* (*)(Handler*) {
    const char* driver = SDL_GetCurrentVideoDriver();
    void* library = driver && std::string_view(driver) == "x11" ? SDL_LoadObject("libX11.so.6") : nullptr;
    return library ? reinterpret_cast<Handler* (*)(Handler*)>(SDL_LoadFunction(library, name)) : nullptr;
}

void (*leaveScreen)() = nullptr;

int Leave(void*) {
    leaveScreen();
    return 0;
}

}

// The note starts afresh here and can still be read after the object is gone. Nested ones must end
// in reverse order, since each puts back the handler it found.
ScreenServer::Refusals::Refusals() {
    wereThere = false;
    if (auto setHandler = FindSetter<Handler>("XSetErrorHandler")) usual = setHandler(&TakeNote);
}

ScreenServer::Refusals::~Refusals() {
    if (auto setHandler = FindSetter<Handler>("XSetErrorHandler")) setHandler(usual);
}

int ScreenServer::Refusals::TakeNote(void*, void*) {
    wereThere = true;
    return 0;
}

// Stored before the handler is set, because Leave calls it without a check. Should it return, Xlib
// ends the process itself.
void ScreenServer::CallWhenItEnds(void (*leave)()) {
    leaveScreen = leave;
    if (auto setHandler = FindSetter<int(void*)>("XSetIOErrorHandler")) setHandler(&Leave);
}

}
