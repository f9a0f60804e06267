#include "engine/ui/EventSystem.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Lifecycle.h"
#include "engine/ui/CanvasPicture.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/HitTester.h"
#include "engine/ui/Interface.h"
#include "engine/ui/PointerTrigger.h"

namespace Engine {

ENGINE_COMPONENT(EventSystem)
ENGINE_COMPONENT(HitTester)

namespace {

std::vector<Ref<EventSystem>> systems;

template <class Handler>
bool CallAs(Component& component, void (Handler::*operation)(const PointerEvent&), const PointerEvent* event) {
    auto* handler = dynamic_cast<Handler*>(&component);
    if (handler && event) (handler->*operation)(*event);
    return handler;
}

// Whether a component handles a kind of event; calls it when there is an event.
bool Handle(Component& component, PointerEventKind kind, const PointerEvent* event) {
    if (auto* trigger = dynamic_cast<PointerTrigger*>(&component)) {
        if (event) trigger->Run(kind, *event);
        return trigger->Takes(kind);
    }
    switch (kind) {
        case PointerEventKind::Down: return CallAs(component, &IPointerDownHandler::OnPointerDown, event);
        case PointerEventKind::Up: return CallAs(component, &IPointerUpHandler::OnPointerUp, event);
        case PointerEventKind::Click: return CallAs(component, &IPointerClickHandler::OnPointerClick, event);
        case PointerEventKind::Exit: return CallAs(component, &IPointerExitHandler::OnPointerExit, event);
        case PointerEventKind::BeginDrag: return CallAs(component, &IBeginDragHandler::OnBeginDrag, event);
        case PointerEventKind::Drag: return CallAs(component, &IDragHandler::OnDrag, event);
        case PointerEventKind::EndDrag: return CallAs(component, &IEndDragHandler::OnEndDrag, event);
    }
    return false;
}

bool IsHit(const CanvasPicture::Item& item, const CanvasPicture& picture, Vector2 point, Vector2 onCanvas,
           const Camera* camera) {
    const Graphic& graphic = *item.graphic;
    if (item.letsHitsThrough || !graphic.CatchesHits()) return false;
    if (!picture.Regions()[item.region].bounds.Contains(onCanvas)) return false;
    std::optional<Vector2> local = graphic.Transform().ScreenToLocal(point, camera);
    return local && graphic.HitInsets().Inside(graphic.Transform().LocalRect()).Contains(*local);
}

}

EventSystem* EventSystem::Current() {
    std::erase_if(systems, [](const Ref<EventSystem>& system) { return !system; });
    for (const Ref<EventSystem>& system : systems)
        if (system->IsActiveAndEnabled()) return system.Get();
    return nullptr;
}

void EventSystem::OnEnabled() {
    if (std::ranges::find(systems, Ref<EventSystem>(this)) == systems.end()) systems.push_back(this);
}

bool EventSystem::TakesPresses(const Canvas& canvas) {
    const HitTester* tester = canvas.GetComponent<HitTester>();
    return tester && tester->IsEnabled();
}

std::vector<EventSystem::Hit> EventSystem::HitsAt(Vector2 screenPoint) {
    std::vector<Hit> hits;
    std::vector<Canvas*> canvases = Interface::ScreenCanvases();
    for (auto canvas = canvases.rbegin(); canvas != canvases.rend(); ++canvas) {
        Camera* camera = (*canvas)->CurrentCamera();
        std::optional<Vector2> onCanvas = RectTransform::Of((*canvas)->Object())->ScreenToLocal(screenPoint, camera);
        if (!onCanvas) continue;
        CanvasPicture& picture = (*canvas)->Picture();
        const std::vector<CanvasPicture::Item>& items = picture.Items();
        const Canvas* tested = nullptr;  // the latest canvas, and whether it lets itself be pressed
        bool isOpen = false;
        for (auto item = items.rbegin(); item != items.rend(); ++item) {
            if (item->canvas != tested) isOpen = TakesPresses(*(tested = item->canvas));
            if (isOpen && IsHit(*item, picture, screenPoint, *onCanvas, camera))
                hits.push_back({&item->graphic->Object(), camera});
        }
    }
    return hits;
}

SceneObject* EventSystem::PressedAt(Vector2 screenPoint) {
    std::vector<Hit> hits = HitsAt(screenPoint);
    return hits.empty() ? nullptr : FindPressed(hits.front().object.Get());
}

bool EventSystem::Send(SceneObject& object, PointerEventKind kind, const PointerEvent& event) {
    bool wasHandled = false;
    for (Component* component : object.GetComponents<Component>()) {
        // An earlier handler may have ended this one.
        if (!component->IsActiveAndEnabled() || !Handle(*component, kind, nullptr)) continue;
        wasHandled = true;
        Lifecycle::Guard(*component, "a pointer event", [&] { Handle(*component, kind, &event); });
    }
    return wasHandled;
}

SceneObject* EventSystem::FindHandler(SceneObject* object, std::initializer_list<PointerEventKind> kinds) {
    for (; object; object = object->Parent())
        for (const auto& component : object->Components())
            for (PointerEventKind kind : kinds)
                if (component->IsActiveAndEnabled() && Handle(*component, kind, nullptr)) return object;
    return nullptr;
}

}
