/*
 * Holds the one state that InputDevices changes through queued reports and Input reads. In every
 * frame BeginFrame comes first and CarryOutReports second. The lists of pointers and fingers
 * belong together by index, so whoever adds to or removes from one must do the same to the other.
 */
#include "engine/input/InputState.h"

#include <algorithm>
#include <iterator>
#include <utility>

namespace Engine {

// Made on first use, so it is ready whichever file asks first.
InputState& InputState::Get() {
    static InputState state;
    return state;
}

void InputState::BeginFrame() {
    // Runs from the back, so erasing doesn't move entries that are still to be visited. Pointers
    // that were over have been seen for one frame and go now; the others are Still until a report
    // moves them.
    for (std::size_t i = pointers.size(); i-- > 0;) {
        if (pointers[i].IsOver()) {
            pointers.erase(pointers.begin() + static_cast<std::ptrdiff_t>(i));
            fingers.erase(fingers.begin() + static_cast<std::ptrdiff_t>(i));
        } else {
            pointers[i].phase = PointerPhase::Still;
            pointers[i].wasPressed = false;
        }
    }
    wheel = {};
    mouseButtons.BeginFrame();
    keys.BeginFrame();
    typedKeys.reset();
    typedText.clear();
    gamepadButtons.BeginFrame();
    gaveInput.reset();
}

void InputState::CarryOutReports() {
    std::vector<std::function<bool()>> due = std::exchange(reports, {});
    // Stops at the first report that answers false and doesn't call those after it. Of A, B and C,
    // with B answering false, A is done, and B and C go back into the queue in this order.
    auto waiting = std::ranges::find_if(due, [](const auto& report) { return !report(); });
    reports.assign(std::move_iterator(waiting), std::move_iterator(due.end()));
}

void InputState::Heard(InputDevice device) {
    connected.set(static_cast<std::size_t>(device));
    gaveInput.set(static_cast<std::size_t>(device));
}

void InputState::BeginPointer(InputDevice device, MouseButton button, std::int64_t finger, Vector2 position) {
    // The left mouse button is always primary, a finger only if no other finger is down. This is
    // settled at the press: a second finger doesn't become primary when the first one is lifted.
    bool isPrimary = button == MouseButton::Left &&
                     (device == InputDevice::Mouse || std::ranges::none_of(pointers, [](const Pointer& other) {
                          return other.device == InputDevice::Touch && !other.IsOver();
                      }));
    // Devices may use a finger's number again, so every press gets its own id, from 1 upwards.
    pointers.push_back({.id = ++lastPointerId,
                        .device = device,
                        .button = button,
                        .isPrimary = isPrimary,
                        .wasPressed = true,
                        .phase = PointerPhase::Began,
                        .pressPosition = position,
                        .position = position});
    fingers.push_back(finger);
    if (isPrimary) primaryPosition = position;
}

// Skips pointers that are over, because a finger that was lifted and came down again in one frame
// is listed twice. The result points into the list and holds only until that changes.
Pointer* InputState::FindPointer(InputDevice device, std::int64_t finger) {
    for (std::size_t i = 0; i < pointers.size(); ++i)
        if (pointers[i].device == device && fingers[i] == finger && !pointers[i].IsOver()) return &pointers[i];
    return nullptr;
}

// Pointers that have ended already keep their phase, so a release in the same frame is still told.
void InputState::CancelPointers() {
    for (Pointer& pointer : pointers)
        if (!pointer.IsOver()) pointer.phase = PointerPhase::Cancelled;
}

}
