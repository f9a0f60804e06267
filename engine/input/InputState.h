#pragma once

#include <bitset>
#include <functional>
#include <string>
#include <vector>

#include "engine/input/Input.h"

namespace Engine {

// Keys or buttons of one kind: what is down, and what went down or up in this frame.
template <class Id>
struct Switches {
    using Set = std::bitset<static_cast<std::size_t>(Id::Count)>;
    Set held, pressed, released;

    // False when that happened once already in this frame: then it has to wait for the next one.
    bool Press(Id id) { return Change(id, true, pressed); }
    bool Release(Id id) { return Change(id, false, released); }
    void ReleaseAll() {
        released |= held;
        held.reset();
    }
    void BeginFrame() {
        pressed.reset();
        released.reset();
    }
    static bool Has(const Set& set, Id id) { return set[static_cast<std::size_t>(id)]; }

private:
    bool Change(Id id, bool isDown, Set& changed) {
        auto index = static_cast<std::size_t>(id);
        if (held[index] == isDown) return true;
        if (changed[index]) return false;
        held[index] = isDown;
        changed[index] = true;
        return true;
    }
};

struct GamepadAxes {
    Vector2 leftStick, rightStick;
    float leftTrigger = 0, rightTrigger = 0;
    bool operator==(const GamepadAxes&) const = default;
};

// Everything Input answers from. Only this folder's files use it.
struct InputState {
    // Reports of the devices, carried out by the next frame. One that answers false waits for the frame after it,
    // and with it all that came later.
    std::vector<std::function<bool()>> reports;

    std::vector<Pointer> pointers;
    std::vector<std::int64_t> fingers;  // for each pointer the finger it stands for
    std::int64_t lastPointerId = 0;
    Vector2 primaryPosition, mousePosition, wheel;
    Switches<MouseButton> mouseButtons;
    Switches<Key> keys;
    Switches<Key>::Set typedKeys;
    std::string typedText;
    Switches<GamepadButton> gamepadButtons;
    GamepadAxes axes;
    std::bitset<4> connected, gaveInput;

    static InputState& Get();
    void BeginFrame();
    void CarryOutReports();

    void Heard(InputDevice device);
    void BeginPointer(InputDevice device, MouseButton button, std::int64_t finger, Vector2 position);
    Pointer* FindPointer(InputDevice device, std::int64_t finger);  // one that is not over
    void CancelPointers();
};

}
