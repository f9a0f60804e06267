/*
 * Follows each pointer from press to release and sends its events to the objects concerned.
 * DeliverEvents runs the steps: Begin picks who owns the press and who may be dragged, Move tells
 * of leaving and dragging, End tells of the release and perhaps a click. What they need from one
 * call to the next is in presses, by pointer id. Their events leave through Send, which checks the
 * target anew each time, as a handler may have switched it off.
 */
#include "engine/ui/InputModule.h"

#include <algorithm>

#include "engine/scene/ComponentType.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/Sight.h"

namespace Engine {

ENGINE_COMPONENT(InputModule)

namespace {

EventSystem::Hit FrontHit(Vector2 point) {
    std::vector<EventSystem::Hit> hits = EventSystem::HitsAt(point);
    return hits.empty() ? EventSystem::Hit{} : hits.front();
}

// A finger holds the lists below it. Answers the innermost one that was moving.
ScrollView* HoldLists(SceneObject* hit) {
    ScrollView* moving = nullptr;
    // Goes all the way up even after one was found, so outer lists stop too.
    for (SceneObject* object = hit; object; object = object->Parent()) {
        auto* list = object->GetComponent<ScrollView>();
        if (!list) continue;
        if (!moving && list->IsMoving()) moving = list;
        list->StopMovement();
    }
    return moving;
}

// A list that shows all it has leaves the finger to its cards.
SceneObject* FindDragged(SceneObject* object) {
    while ((object = EventSystem::FindHandler(object, {PointerEventKind::Drag}))) {
        auto* list = object->GetComponent<ScrollView>();
        if (!list || list->HasMoreToShow()) return object;
        object = object->Parent();
    }
    return nullptr;
}

bool IsUsable(const Ref<SceneObject>& object) {
    // Without a control, or without an object, the answer is yes.
    const auto* control = object ? object->GetComponent<Selectable>() : nullptr;
    return !control || control->CanBeUsed();
}

// A slip must not end a tap. What can't be clicked, such as a stick or a slider, follows sooner.
float DragThreshold(SceneObject* pressed, SceneObject* dragged, const EventSystem& system) {
    if (!dragged) return 0;
    constexpr float PartWithoutClicks = 0.5f;
    // Halved only when press and drag belong to one object that handles no clicks itself. With a
    // threshold of 20 and a canvas scale of 3, a card in a list needs 60 pixels and a stick 30.
    bool hasClicks = pressed != dragged || EventSystem::FindHandler(pressed, {PointerEventKind::Click}) == pressed;
    const Canvas* canvas = Canvas::Of(*dragged);
    return system.DragThreshold() * (hasClicks ? 1 : PartWithoutClicks) * (canvas ? canvas->ScaleFactor() : 1);
}

}

void InputModule::DeliverEvents(EventSystem& system) {
    std::vector<Pointer> pointers = Input::Pointers();
    std::erase_if(presses, [&](const auto& press) {  // ended while a scene was loading
        return std::ranges::find(pointers, press.first, &Pointer::id) == pointers.end();
    });
    for (const Pointer& pointer : pointers) {
        auto known = presses.find(pointer.id);
        if (known == presses.end()) {
            if (!pointer.wasPressed) continue;  // it went down in an earlier scene
            known = presses.emplace(pointer.id, Press{}).first;
            Begin(pointer, known->second, system);
        }
        Press& press = known->second;
        // Given up for good: switched on again, it gets no more of this press.
        if (press.owner && !press.owner->IsActive()) press.owner = nullptr;
        if (press.dragOwner && !press.dragOwner->IsActive()) press.dragOwner = nullptr;
        // Must come before the position is overwritten. For a new press it counts from where the
        // finger went down, as Begin has set that.
        press.event.movement = pointer.position - press.event.position;
        press.event.position = pointer.position;
        if (press.event.movement != Vector2::Zero) Move(press);
        // A pointer that is new and already over goes through Begin and End in one pass.
        if (!pointer.IsOver()) continue;
        End(press, pointer.WasReleased());
        presses.erase(known);
    }
    if (Input::Wheel() != Vector2::Zero) TurnWheel();
    for (int button = 0; button < static_cast<int>(GamepadButton::Count); ++button)
        if (Input::WasPressed(static_cast<GamepadButton>(button))) Sight::NotePress(static_cast<GamepadButton>(button));
}

void InputModule::TurnWheel() {
    SceneObject* hit = FrontHit(Input::MousePosition()).object.Get();
    if (ScrollView* list = hit ? hit->GetComponentInParents<ScrollView>() : nullptr) list->Turn(Input::Wheel());
}

void InputModule::Begin(const Pointer& pointer, Press& press, EventSystem& system) {
    EventSystem::Hit hit = FrontHit(pointer.pressPosition);
    press.event.pointer = pointer.id;
    press.event.button = pointer.button;
    press.event.position = press.event.pressPosition = pointer.pressPosition;
    press.event.hit = hit.object;
    press.event.pressCamera = hit.camera;
    if (ScrollView* list = HoldLists(hit.object.Get())) {  // the finger stops it, and means no card
        press.dragOwner = &list->Object();
    } else {
        press.owner = EventSystem::FindPressed(hit.object.Get());
        press.dragOwner = FindDragged(hit.object.Get());
    }
    if (press.owner && !Sight::IsMeant(*press.owner, pointer.pressPosition)) {
        if (press.dragOwner == press.owner) press.dragOwner = nullptr;  // the list below it may be dragged
        press.owner = nullptr;
    }
    Sight::NotePress(pointer.pressPosition);
    press.wasUsable = IsUsable(press.owner);
    // Needs the final owners, so it follows the check above.
    press.dragThreshold = DragThreshold(press.owner.Get(), press.dragOwner.Get(), system);
    press.isIdle = !press.owner && !press.dragOwner;
    // Pressing anything that is no control clears the selection.
    system.Select(press.owner && press.owner->GetComponent<Selectable>() ? press.owner.Get() : nullptr);
    Send(press.owner, PointerEventKind::Down, press.event);
}

void InputModule::OfferIdleFingers(SceneObject& object, const Taker& takes) {
    EventSystem* system = EventSystem::Current();
    InputModule* module = system ? system->GetComponent<InputModule>() : nullptr;
    if (!module) return;
    for (auto& [pointer, press] : module->presses) {
        if (!press.isIdle || !takes(press.event)) continue;
        // No longer idle, so a later offer passes it by. The press position stays, so a finger
        // that is already past the threshold starts its drag with its next movement.
        press.isIdle = false;
        press.owner = press.dragOwner = &object;
        press.dragThreshold = DragThreshold(&object, &object, *system);
    }
}

void InputModule::Move(Press& press) {
    // Exit comes once, as isInside never turns true again; a finger that comes back can still
    // click, since End looks at the place anew.
    if (press.owner && press.isInside) {
        press.isInside = EventSystem::PressedAt(press.event.position) == press.owner.Get();
        if (!press.isInside) Send(press.owner, PointerEventKind::Exit, press.event);
    }
    if (!press.isDragging && press.dragOwner &&
        Distance(press.event.position, press.event.pressPosition) >= press.dragThreshold) {
        press.isDragging = true;
        // The press gives way to the drag: its owner gets Up and is forgotten, so End can't click
        // it. An object that owns both keeps its press and may still be clicked after a drag.
        if (press.owner && press.owner != press.dragOwner) {
            Send(press.owner, PointerEventKind::Up, press.event);
            press.owner = nullptr;
        }
        Send(press.dragOwner, PointerEventKind::BeginDrag, press.event);
    }
    if (press.isDragging) Send(press.dragOwner, PointerEventKind::Drag, press.event);
}

void InputModule::End(Press& press, bool isRelease) {
    // Worked out before Up is sent, whose handlers may change what it depends on. A control that
    // became usable or unusable during the press gets no click, and neither does a pointer that
    // ended without a release.
    bool isClick = isRelease && press.owner && EventSystem::PressedAt(press.event.position) == press.owner.Get() &&
                   press.wasUsable == IsUsable(press.owner) && !Sight::IsLeaving(*press.owner, press.event.position);
    Send(press.owner, PointerEventKind::Up, press.event);
    if (isClick) Send(press.owner, PointerEventKind::Click, press.event);
    if (press.isDragging) Send(press.dragOwner, PointerEventKind::EndDrag, press.event);
    if (press.isInside) Send(press.owner, PointerEventKind::Exit, press.event);
}

// Once a scene has been asked for, nothing reaches the old one any more.
void InputModule::Send(const Ref<SceneObject>& object, PointerEventKind kind, const PointerEvent& event) {
    if (object && object->IsActive() && !Scenes::IsLoadRequested()) EventSystem::Send(*object, kind, event);
}

}
