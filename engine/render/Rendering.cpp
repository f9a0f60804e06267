#include "engine/render/Rendering.h"

#include <GLES3/gl3.h>
#include <stb_image_write.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

#include <algorithm>
#include <memory>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Window.h"
#include "engine/render/Camera.h"
#include "engine/render/Light.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/ScreenPasses.h"
#include "engine/render/SeeThrough.h"
#include "engine/render/ShadowMap.h"
#include "engine/render/SolidPainter.h"
#include "engine/render/TrailRenderer.h"
#include "engine/render/View.h"
#include "engine/render/WorldLight.h"
#include "engine/ui/CanvasDrawer.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Interface.h"

namespace Engine {

namespace {

using Quality = Rendering::Quality;

// All that lives on the graphics card.
struct Painters {
    explicit Painters(Quality quality)
        : shadows(quality == Quality::HardShadows ? 512 : 1024),
          solid(quality == Quality::NoShadows     ? 0
                : quality == Quality::HardShadows ? 1
                                                  : 3),
          previews(0) {}

    int context = Window::ContextNumber();
    ShadowMap shadows;
    SolidPainter solid, previews;
    SeeThrough seeThrough;
    ScreenPasses passes;
    Framebuffer picture{Framebuffer::Depth::Texture};  // the 3D picture, unless it is drawn right onto the screen
    Framebuffer preview{Framebuffer::Depth::Buffer};
};

// What a covered screen shows: its canvases in their versions and places.
struct Shown {
    struct Part {
        std::int64_t canvas, version;
        Matrix4 place;
        bool operator==(const Part&) const = default;
    };
    std::vector<Part> parts;
    Vector2 screen;
    int context = 0;
    bool operator==(const Shown&) const = default;
};

struct State {
    std::unique_ptr<Painters> painters;
    std::unique_ptr<Framebuffer> memory;  // stands in for a screen
    Ref<WorldLight> light;
    float scale = 1;
    Quality quality = Quality::Full;
    Ref<Material> outlines;
    bool areOutlinesAtHalfSize = false;
    int drawCalls = 0;
    bool isStill = false;
    Shown shown;
    int preparedStep = Rendering::StepsToPrepare;
};
State state;

// For whatever belongs to no world.
const WorldLight& Daylight() {
    static const WorldLight light;
    return light;
}

Painters& ThePainters() {
    if (!state.painters || state.painters->context != Window::ContextNumber())
        state.painters = std::make_unique<Painters>(state.quality);
    return *state.painters;
}

void BindScreen() {
    if (Window::Mode() == Display::Pictures) {
        if (!state.memory) state.memory = std::make_unique<Framebuffer>(Framebuffer::Depth::Buffer);
        return state.memory->Bind(Window::Width(), Window::Height());
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, Window::Width(), Window::Height());
}

void Clear(const Color& color) {
    glDepthMask(GL_TRUE);
    glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
}

void DrawPreview(const Camera& camera, const WorldLight& light) {
    Painters& painters = ThePainters();
    View view(camera);
    RenderTexture& target = *camera.Target();
    // Drawn twice as fine, since one looks at it from near by.
    painters.preview.Bind(target.Width() * 2, target.Height() * 2);
    Clear(camera.ClearColor());
    state.drawCalls += painters.previews.Draw(view, {light, nullptr, Light::On(view.layers)});
    state.drawCalls += painters.seeThrough.Draw(view);
    target.Bind();
    painters.passes.Copy(painters.preview.ColorTexture());
    ++state.drawCalls;
}

float PictureScale() {
    constexpr float NarrowestPicture = 540;
    return std::max(state.scale, std::min(NarrowestPicture / static_cast<float>(Window::Width()), 1.0f));
}

// What a camera sees of the world, on the screen. Each step may have a frame of its own.
class WorldPicture {
public:
    static constexpr int Steps = 4;

    WorldPicture(const Camera& camera, const WorldLight& light)
        : view(camera),
          light(light),
          hasShadows(state.quality != Quality::NoShadows),
          isSmooth(state.quality == Quality::Full),
          scale(PictureScale()),
          isDrawnAside(scale < 1 || isSmooth || state.outlines) {}

    void Draw(int step) {
        if (step == 0 && hasShadows) state.drawCalls += painters.shadows.Draw(view, light);
        if (step == 1) DrawSolid();
        if (step == 2) DrawSeeThrough();
        if (step == 3 && isDrawnAside) BringToScreen();
    }

private:
    void Bind() {
        if (!isDrawnAside) return BindScreen();
        auto scaled = [this](int size) {
            return std::max(static_cast<int>(std::lround(static_cast<float>(size) * scale)), 1);
        };
        painters.picture.Bind(scaled(Window::Width()), scaled(Window::Height()));
    }

    void DrawSolid() {
        Bind();
        Clear(light.haze);  // where the land ends, as in a wide window
        state.drawCalls +=
            painters.solid.Draw(view, {light, hasShadows ? &painters.shadows : nullptr, Light::On(view.layers)});
    }

    void DrawSeeThrough() {
        Bind();
        if (state.outlines)
            painters.passes.AddOutlines(painters.picture, *state.outlines, state.areOutlinesAtHalfSize, view.nearPlane,
                                        view.farPlane);
        state.drawCalls += hasShadows ? painters.seeThrough.Draw(view) : painters.seeThrough.DrawWithSpots(view);
    }

    void BringToScreen() {
        BindScreen();
        const Framebuffer& picture = painters.picture;
        if (isSmooth) painters.passes.CopySmoothly(picture.ColorTexture(), picture.Width(), picture.Height());
        else painters.passes.Copy(picture.ColorTexture());
        ++state.drawCalls;
    }

    Painters& painters = ThePainters();
    View view;
    const WorldLight& light;
    bool hasShadows, isSmooth;
    float scale;
    bool isDrawnAside;
};

const WorldLight& LightFor(const Camera& camera) { return camera.Light() ? *camera.Light() : Rendering::Light(); }

void DrawWorldCanvases(const Camera& camera) {
    for (Canvas* canvas : Interface::WorldCanvases())
        if (camera.LayerMask() >> canvas->Object().Layer() & 1) CanvasDrawer::Draw(*canvas, camera.WorldToClip());
}

std::vector<ParticleSystem*> ScreenParticles(int lowestOrder) {
    std::vector<ParticleSystem*> systems;
    for (Renderer* renderer : Renderer::All())
        if (auto* system = dynamic_cast<ParticleSystem*>(renderer);
            system && system->IsOnScreen() && system->Order() >= lowestOrder)
            systems.push_back(system);
    std::ranges::stable_sort(systems, {}, &ParticleSystem::Order);
    return systems;
}

// From back to front, each particle system in front of the canvases of its own order.
void DrawScreenCanvases(std::span<Canvas* const> canvases, const std::vector<ParticleSystem*>& systems) {
    auto next = systems.begin();
    auto drawUpTo = [&](int order) {
        auto end =
            std::find_if(next, systems.end(), [=](const ParticleSystem* system) { return system->Order() >= order; });
        Vector2 screen{static_cast<float>(Window::Width()), static_cast<float>(Window::Height())};
        if (next != end) state.drawCalls += ThePainters().seeThrough.DrawOnScreen({next, end}, screen);
        next = end;
    };
    for (Canvas* canvas : canvases) {
        drawUpTo(canvas->Order());
        CanvasDrawer::DrawOnScreen(*canvas);
    }
    drawUpTo(std::numeric_limits<int>::max());
}

}

namespace {

Shown Describe(std::span<Canvas* const> canvases) {
    Shown shown{
        {}, {static_cast<float>(Window::Width()), static_cast<float>(Window::Height())}, Window::ContextNumber()};
    for (Canvas* canvas : canvases) {
        canvas->Picture().Update();
        shown.parts.push_back({canvas->InstanceId(), canvas->Picture().Version(), canvas->Object().ToWorld()});
    }
    return shown;
}

// Now and then a still page is drawn all the same: another window may have left its mark on it.
bool IsDueAnyway() {
    constexpr int Frames = 60;
    static int still = 0;
    still = (still + 1) % Frames;
    return still == 0;
}

}

void Rendering::Start() {
    auto* name = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    bool isSoftware = name && std::string_view(name).find("llvmpipe") != std::string_view::npos;
    if (!isSoftware) return;
    // Pictures may take their time.
    if (Window::Mode() == Display::Window) state.quality = Quality::JaggedEdges;
#ifdef __GLIBC__
    // It would give its buffers back to the system after every frame and ask for them again.
    mallopt(M_MMAP_THRESHOLD, 1 << 30);
    mallopt(M_TRIM_THRESHOLD, 1 << 30);
    mallopt(M_TOP_PAD, 64 << 20);
#endif
}

bool Rendering::IsStill() { return state.isStill; }
void Rendering::DrawAgain() { state.shown = {}; }

void Rendering::Stop() { state = {}; }

const WorldLight& Rendering::Light() { return state.light ? *state.light : Daylight(); }
void Rendering::SetLight(WorldLight* light) { state.light = light; }

void Rendering::SetScale(float scale) { state.scale = Clamp(scale, 0.1f, 1); }

void Rendering::SetQuality(Quality quality) {
    if (quality == state.quality) return;
    state.quality = quality;
    state.painters.reset();
}

void Rendering::SetOutlinePass(Material* material, bool atHalfSize) {
    state.outlines = material;
    state.areOutlinesAtHalfSize = atHalfSize;
}

int Rendering::DrawCalls() { return state.drawCalls; }

void Rendering::UpdateParticles() {
    ParticleSystem::UpdateAll(Time::Delta());
    TrailRenderer::UpdateAll(Time::Delta());
}

namespace {

static_assert(Rendering::StepsToPrepare == 1 + WorldPicture::Steps);

// The canvases first, since their sprites may still have to be read.
void PrepareNextStep(std::span<Canvas* const> hidden) {
    int step = state.preparedStep++;
    if (step == 0) {
        for (Canvas* canvas : hidden) canvas->Picture().Update();
        return CanvasDrawer::Prepare();
    }
    for (Camera* camera : Camera::All())
        if (!camera->Target()) WorldPicture(*camera, LightFor(*camera)).Draw(step - 1);
}

}

void Rendering::PrepareHidden() { state.preparedStep = 0; }

void Rendering::DrawFrame() {
    std::vector<Canvas*> canvases = Interface::ScreenCanvases();
    auto covering = std::find_if(canvases.rbegin(), canvases.rend(),
                                 [](Canvas* canvas) { return CanvasDrawer::HidesAllBehind(*canvas); });
    bool isCovered = covering != canvases.rend();
    if (isCovered) {
        std::span hidden(canvases.begin(), covering.base() - 1);
        if (state.preparedStep < StepsToPrepare) PrepareNextStep(hidden);
        canvases.erase(canvases.begin(), covering.base() - 1);
    }
    std::vector<ParticleSystem*> particles =
        ScreenParticles(isCovered ? canvases.front()->Order() : std::numeric_limits<int>::min());

    int drawCalls = std::exchange(state.drawCalls, 0);
    bool isOnScreen = false;
    for (Camera* camera : Camera::All()) {
        if (isCovered && !camera->Target()) continue;
        isOnScreen |= !camera->Target();
        Draw(*camera);
    }
    bool mayRest = isCovered && particles.empty();
    Shown shown = mayRest ? Describe(canvases) : Shown();
    state.isStill = mayRest && shown == state.shown && !IsDueAnyway();
    if (state.isStill) {
        CanvasDrawer::Prepare();
        state.drawCalls = drawCalls;
        return;
    }
    state.shown = std::move(shown);
    BindScreen();
    if (!isOnScreen) Clear(Color::Black);
    DrawScreenCanvases(canvases, particles);
}

void Rendering::Draw(Camera& camera) {
    if (camera.Target()) {
        DrawAgain();  // a page may show it
        return DrawPreview(camera, camera.Light() ? *camera.Light() : Daylight());
    }
    WorldPicture picture(camera, LightFor(camera));
    for (int step = 0; step < WorldPicture::Steps; ++step) picture.Draw(step);
    DrawWorldCanvases(camera);
}

bool Rendering::SavePicture(const std::filesystem::path& file) {
    if (Window::Mode() == Display::None) return false;
    BindScreen();
    int width = Window::Width(), height = Window::Height();
    std::vector<unsigned char> pixels(static_cast<std::size_t>(width) * static_cast<std::size_t>(height) * 4);
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = 255;
    std::error_code failure;
    if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), failure);
    int row = width * 4;  // the last one comes first
    const unsigned char* top = pixels.data() + static_cast<std::ptrdiff_t>(row) * (height - 1);
    bool isWritten = stbi_write_png(file.string().c_str(), width, height, 4, top, -row) != 0;
    if (!isWritten) Log::Error("[Rendering] {} can't be written", file.string());
    return isWritten;
}

}
