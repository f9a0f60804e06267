/*
 * Ties nested canvases to the root that decides their mode, camera and scale, and finds which
 * pictures a change makes stale. Of climbs to the nearest canvas by way of RectTransform's
 * companions, which OnAttached fills; Root, IsShown and MarkChanged repeat that climb from each
 * canvas's parent.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/ComponentType.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"

namespace Engine {

ENGINE_COMPONENT(Canvas)

namespace {

float ScaleToFit(Vector2 size) {
    // The tighter side decides: a screen 540 wide with a safe top of 1200 gives 1080 by 1920 the
    // scale 0.5, not 0.625. The floor keeps it above zero.
    return std::max(0.01f, std::min(Screen::Width() / size.x, Screen::SafeArea().Top() / size.y));
}

}

Canvas::Canvas() : picture(std::make_unique<CanvasPicture>(*this)) {}
// Defined here, where CanvasPicture is complete, as unique_ptr needs that to delete it.
Canvas::~Canvas() = default;

Canvas* Canvas::Of(const SceneObject& object) {
    for (const SceneObject* node = &object; node; node = node->Parent())
        if (const RectTransform* rect = RectTransform::Of(*node))
            if (Canvas* canvas = rect->companions.canvas.Get()) return canvas;
    return nullptr;
}

Canvas& Canvas::Root() const {
    const Canvas* root = this;
    while (root->Object().Parent()) {
        const Canvas* above = Of(*root->Object().Parent());
        if (!above) break;
        root = above;
    }
    return const_cast<Canvas&>(*root);
}

bool Canvas::IsShown() const {
    for (const Canvas* canvas = this; canvas;) {
        if (!canvas->IsActiveAndEnabled()) return false;
        canvas = canvas->Object().Parent() ? Of(*canvas->Object().Parent()) : nullptr;
    }
    return true;
}

void Canvas::SetMode(Mode newMode) {
    mode = newMode;
    MarkScreenChanged();
}

Camera* Canvas::CurrentCamera() const {
    const Canvas& root = Root();
    if (root.mode == Mode::Overlay) return nullptr;
    return root.camera ? root.camera.Get() : Camera::Main();
}

void Canvas::StandBeforeCamera() {
    const Camera* view = CurrentCamera();
    if (mode != Mode::Camera || !view || !IsRoot()) return;
    // The height the camera sees at that distance: 10 away with a field of 60 degrees it is about
    // 11.55, so a rect 1920 high is scaled by about 0.006.
    float height = 2 * distance * std::tan(view->FieldOfView() * DegreesToRadians / 2);
    Object().SetLocalScale(height / RectTransform::Of(Object())->Height());
    Object().SetPositionAndRotation(view->Object().Position() + view->Object().Forward() * distance,
                                    view->Object().Rotation());
}

void Canvas::SetDesignSize(Vector2 size) {
    designSize = size;
    MarkScreenChanged();
}

void Canvas::MarkScreenChanged() {
    RectTransform& rect = *RectTransform::Of(Object());
    Object().MarkMoved();
    rect.MarkResized();
}

void Canvas::SetOrder(int newOrder) { order = std::clamp(newOrder, -32768, 32767); }

void Canvas::SetOwnOrder(bool own) {
    if (hasOwnOrder == own) return;
    hasOwnOrder = own;
    MarkChanged(Object());
    // With its own order the walk above stops at this canvas, yet the parent's picture gains or
    // loses its content.
    if (Object().Parent()) MarkChanged(*Object().Parent());
}

float Canvas::ScaleFactor() const {
    const Canvas& root = Root();
    if (root.mode == Mode::World || root.designSize.x <= 0 || root.designSize.y <= 0) return 1;
    return ScaleToFit(root.designSize);
}

float Canvas::PageScaleFactor() { return ScaleToFit(PageSize); }

Vector2 Canvas::PixelSize() const {
    const Canvas& root = Root();
    return root.mode == Mode::World ? RectTransform::Of(root.Object())->Size() : Screen::Size();
}

// Marks each picture on the way up to and including the first canvas with its own order, or the
// root.
void Canvas::MarkChanged(const SceneObject& object) {
    for (Canvas* canvas = Of(object); canvas;) {
        canvas->picture->MarkStale();
        if (canvas->hasOwnOrder || !canvas->Object().Parent()) return;
        canvas = Of(*canvas->Object().Parent());
    }
}

void Canvas::OnAttached() { RectTransform::Ensure(Object()).companions.canvas = this; }

void Canvas::OnEnabled() {
    Interface::AddCanvas(*this);
    StandBeforeCamera();
    // Appearing makes the same pictures stale as vanishing: its own and the one around it.
    OnDisabled();
}

void Canvas::OnDestroyed() { OnDisabled(); }

void Canvas::OnDisabled() {
    MarkChanged(Object());
    if (Object().Parent()) MarkChanged(*Object().Parent());
}

}
