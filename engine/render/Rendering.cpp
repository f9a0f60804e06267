#include "engine/render/Rendering.h"

#include <GLES3/gl3.h>
#include <stb_image_write.h>

#include <vector>

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Window.h"
#include "engine/render/Framebuffer.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/TrailRenderer.h"
#include "engine/render/WorldLight.h"
#include "engine/scene/Resources.h"
#include "engine/ui/CanvasDrawer.h"
#include "engine/ui/Interface.h"

namespace Engine {

namespace {

struct State {
    Ref<WorldLight> light;
    float scale = 1;
    int drawCalls = 0;
    Framebuffer memory{Framebuffer::Depth::None};  // stands in for a screen
};

State& TheState() {
    static State state;
    return state;
}

void BindScreen() {
    if (Window::Mode() == Display::Pictures) return TheState().memory.Bind(Window::Width(), Window::Height());
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glViewport(0, 0, Window::Width(), Window::Height());
}

}

void Rendering::Start() {}
void Rendering::Stop() {}

WorldLight* Rendering::Light() { return TheState().light.Get(); }
void Rendering::SetLight(WorldLight* light) { TheState().light = light; }
float Rendering::Scale() { return TheState().scale; }
void Rendering::SetScale(float scale) { TheState().scale = Clamp(scale, 0.1f, 1); }
int Rendering::DrawCalls() { return TheState().drawCalls; }

void Rendering::UpdateParticles() {
    ParticleSystem::UpdateAll(Time::Delta());
    TrailRenderer::UpdateAll(Time::Delta());
}

void Rendering::DrawFrame() {
    BindScreen();
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (Canvas* canvas : Interface::ScreenCanvases()) CanvasDrawer::DrawOnScreen(*canvas);
}

void Rendering::Draw(Camera&) {}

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
