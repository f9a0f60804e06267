/*
 * Opens a visible window through SDL or a context without any surface through EGL, and keeps
 * either in one shared state that the static methods work on. Open chooses the way, and Close
 * releases whatever has been made, also after a failed attempt. In between, ReadEvents and
 * WaitForEvents pass SDL's events to Handle, which tells the Application of quitting, focus and
 * hiding and leaves the others to WindowInput. Without a window, size and mode are still answered,
 * from what Open and Resize stored.
 */
#include "engine/device/Window.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <SDL2/SDL.h>
#include <stb_image.h>

#include <stdexcept>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/device/ScreenServer.h"
#include "engine/input/InputDevices.h"
#include "engine/input/WindowInput.h"

namespace Engine {

namespace {

// The window and its context belong to Display::Window, the two EGL members to Display::Pictures.
// The null values mean "not made", and Close goes by them.
struct State {
    Display mode = Display::None;
    int width = 0, height = 0;
    SDL_Window* window = nullptr;
    SDL_GLContext context = nullptr;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext offscreen = EGL_NO_CONTEXT;
    bool isHidden = false;
};
State state;
// Kept outside State so that Close doesn't set it back: a context opened later must not get the
// number of an earlier one.
int contexts = 0;

// The whole window is to be seen, with its title and a little of what lies behind.
void FitToScreen(int& width, int& height) {
    // Both sides shrink by the same factor, so the shape stays. With 1000 usable pixels in height,
    // a window of 500 x 1200 gets the factor 0.9 * 1000 / 1200 = 0.75 and becomes 375 x 900.
    constexpr float Most = 0.9f;
    SDL_Rect screen;
    if (SDL_GetDisplayUsableBounds(0, &screen) != 0) return;
    float part = Most * static_cast<float>(screen.h) / static_cast<float>(height);
    // A window that fits already is not enlarged.
    if (part >= 1) return;
    width = static_cast<int>(static_cast<float>(width) * part);
    height = static_cast<int>(static_cast<float>(height) * part);
}

// Without a display SDL opens a window that nobody sees. Only who asks for that by name gets one.
bool IsUnseen() {
    // The driver is null while SDL's video is not running, so it is tested before it becomes a
    // string_view.
    const char* driver = SDL_GetCurrentVideoDriver();
    return driver && std::string_view(driver) == "offscreen" && !SDL_getenv("SDL_VIDEODRIVER");
}

// The reason is put together before Close, whose SDL calls could replace the text of SDL_GetError.
// Close then releases what was half opened, so a caller that catches the exception finds an empty
// state.
[[noreturn]] void FailToOpen() {
    std::string reason = ScreenServer::Refusals::wereThere ? "the screen refuses it"
                         : IsUnseen()                      ? "this machine has no display"
                                                           : SDL_GetError();
    Window::Close();
    throw std::runtime_error("there is no window with OpenGL ES 3 here: " + reason);
}

void OpenOnScreen(const std::string& title) {
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0 || IsUnseen()) FailToOpen();
    FitToScreen(state.width, state.height);
    // SDL looks at these attributes when it creates the window and the context, so they have to be
    // set before both.
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_SetAttribute(SDL_GL_STENCIL_SIZE, 8);
    // Stands before the window is created, so that refusals of the window and of the context are
    // both seen. The flag is static, which lets FailToOpen read it as well.
    ScreenServer::Refusals refusals;
    state.window = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, state.width,
                                    state.height, SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    // When the window fails, the context stays null, so the next test covers both.
    if (state.window) state.context = SDL_GL_CreateContext(state.window);
    if (!state.context || refusals.wereThere) FailToOpen();
    ScreenServer::CallWhenItEnds(&Application::LeaveAtOnce);
    SDL_GL_SetSwapInterval(1);
    // Comes last, when there is a context: Close takes the context as the sign that WindowInput
    // has to be stopped.
    WindowInput::Start();
}

// Answers false at the first step that fails. What was made until then stays in the state for
// Close to release.
bool OpenInMemory() {
    // This is a function of an EGL extension, so it is looked up while running and may be missing.
    auto getDisplay = reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
    if (!getDisplay) return false;
    state.display = getDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
    if (!eglInitialize(state.display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API)) return false;
    // The surface type has to be given as 0, for EGL otherwise looks only for configurations that
    // can draw to windows.
    const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, 0, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    eglChooseConfig(state.display, wanted, &config, 1, &count);
    // If no configuration fits, the context is made without one, which EGL allows by an extension.
    state.offscreen = eglCreateContext(state.display, count ? config : EGL_NO_CONFIG_KHR, EGL_NO_CONTEXT, version);
    // The context is current without any surface, so pictures have to be drawn into framebuffer
    // objects.
    return state.offscreen != EGL_NO_CONTEXT &&
           eglMakeCurrent(state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, state.offscreen);
}

// While a phone's game lay in the background, the system took its context away, and SDL has made a new one.
void TakeNewContext() {
    // The higher number shows those who compare ContextNumber that their textures and buffers went
    // with the old context.
    state.context = SDL_GL_GetCurrentContext();
    ++contexts;
}

// Acts only on a change, so two events of the same kind don't pause twice. A game that runs in the
// background is never marked as hidden, and ReadEvents goes on for it.
void SetHidden(bool isHidden) {
    if (isHidden == state.isHidden || Application::RunsInBackground()) return;
    state.isHidden = isHidden;
    Application::ChangePause(isHidden);
}

void HandleWindowEvent(int event) {
    switch (event) {
        case SDL_WINDOWEVENT_FOCUS_GAINED: return Application::ChangeFocus(true);
        // The releases of held keys may go to another window from now on, so everything held is
        // let go. CancelAll only queues this, and it shows with the next Input::Sample.
        case SDL_WINDOWEVENT_FOCUS_LOST: InputDevices::CancelAll(); return Application::ChangeFocus(false);
        case SDL_WINDOWEVENT_MINIMIZED: return SetHidden(true);
        case SDL_WINDOWEVENT_RESTORED: return SetHidden(false);
        default: return;
    }
}

void Handle(const SDL_Event& event) {
    switch (event.type) {
        case SDL_QUIT:
        case SDL_APP_TERMINATING: return Application::Quit();
        case SDL_WINDOWEVENT: return HandleWindowEvent(event.window.event);
        case SDL_RENDER_DEVICE_RESET: return TakeNewContext();
        default: return WindowInput::Translate(event);
    }
}

}

// Only Pictures falls back to None; a Window that can't be opened ends in the exception of
// FailToOpen. The mode stays None until the opening has succeeded.
Display Window::Open(const std::string& title, Display wanted, int width, int height) {
    state.width = width;
    state.height = height;
    state.mode = Display::None;
    if (wanted == Display::Window) OpenOnScreen(title);
    else if (wanted == Display::Pictures && !OpenInMemory()) {
        Log::Warning("[Window] this machine has no OpenGL ES 3");
        return state.mode;
    }
    state.mode = wanted;
    if (state.mode != Display::None) ++contexts;
    return state.mode;
}

// The order matters: input stops first, then the context goes, then the window it belongs to. A
// second call finds only null values and does nothing more.
void Window::Close() {
    if (state.context) WindowInput::Stop();
    if (state.context) SDL_GL_DeleteContext(state.context);
    if (state.window) SDL_DestroyWindow(state.window);
    if (state.display != EGL_NO_DISPLAY) {
        // EGL keeps a destroyed context alive as long as it is current, so it is let go first.
        eglMakeCurrent(state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (state.offscreen != EGL_NO_CONTEXT) eglDestroyContext(state.display, state.offscreen);
        eglTerminate(state.display);
    }
    // The size outlives the rest, so Width and Height still answer after closing.
    int width = state.width, height = state.height;
    state = {};
    state.width = width;
    state.height = height;
}

void Window::SetIcon(const std::string& file) {
    if (!state.window) return;
    int width = 0, height = 0, channels = 0;
    // The 4 makes stb_image deliver RGBA whatever the file holds. That fits the surface below with
    // 32 bits a pixel and width * 4 bytes a row, 256 for an icon 64 pixels wide.
    std::uint8_t* pixels = stbi_load(file.c_str(), &width, &height, &channels, 4);
    if (!pixels) return Log::Warning("[Window] {} can't be read: {}", file, stbi_failure_reason());
    SDL_Surface* icon =
        SDL_CreateRGBSurfaceWithFormatFrom(pixels, width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_SetWindowIcon(state.window, icon);
    // The surface only points to the pixels, so it is freed before them.
    SDL_FreeSurface(icon);
    stbi_image_free(pixels);
}

void Window::Present() {
    if (state.mode == Display::Window) SDL_GL_SwapWindow(state.window);
}

void Window::SetVerticalSync(bool isOn) {
    if (state.mode == Display::Window) SDL_GL_SetSwapInterval(isOn ? 1 : 0);
}

int Window::FrameRate() {
    constexpr int Usual = 60;
    SDL_DisplayMode screen{};
    bool isKnown = state.window && SDL_GetCurrentDisplayMode(SDL_GetWindowDisplayIndex(state.window), &screen) == 0;
    // SDL gives a rate of 0 when it doesn't know it; then the usual one counts, as it does without
    // a window.
    return isKnown && screen.refresh_rate > 0 ? screen.refresh_rate : Usual;
}

void Window::ReadEvents() {
    if (state.mode != Display::Window) return;
    SDL_Event event;
    // On a phone, asking for more after the window was hidden comes back only when it is shown again.
    while (!IsHidden() && SDL_PollEvent(&event)) Handle(event);
}

// Handles one event at most and leaves the others in SDL's queue. While the window is hidden
// ReadEvents takes nothing, so the event that shows it again has to be fetched here. 0.25 seconds
// become 250 milliseconds, and fractions of a millisecond are dropped.
void Window::WaitForEvents(double seconds) {
    SDL_Event event;
    if (SDL_WaitEventTimeout(&event, static_cast<int>(seconds * 1000))) Handle(event);
}

bool Window::IsHidden() { return state.isHidden; }

Display Window::Mode() { return state.mode; }
int Window::ContextNumber() { return state.mode == Display::None ? 0 : contexts; }

// Asks SDL each time, because the player can resize the window and a dense screen has more pixels
// than window units. Both sides are refreshed together.
int Window::Width() {
    if (state.window) SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
    return state.width;
}

int Window::Height() {
    if (state.window) SDL_GL_GetDrawableSize(state.window, &state.width, &state.height);
    return state.height;
}

// With a window, the stored numbers last only until Width or Height asks SDL for the real size.
void Window::Resize(int width, int height) {
    state.width = width;
    state.height = height;
    if (state.window) SDL_SetWindowSize(state.window, width, height);
}

}
