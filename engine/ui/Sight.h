#pragma once

#include "engine/core/Vector.h"
#include "engine/input/Keys.h"

namespace Engine {

class SceneObject;

// Remembers what the player has lately seen, and where. People tap in a rhythm, tap twice and come a little early: a
// press means only what had lain in sight before they could decide to press, and nothing that is fading away. Where
// they have just tapped, they may be in a rhythm: what wasn't there at the first of these taps must have been there for
// longer.
class Sight {
public:
    static bool IsMeant(const SceneObject& control, Vector2 point);                        // by a finger
    static bool IsMeant(const SceneObject& control, Vector2 point, GamepadButton button);  // which presses it there
    static bool IsLeaving(const SceneObject& control, Vector2 point);
    // From now on a press on it, or on what is below it, means something else, though it stays where it is.
    static void Forget(SceneObject& object);
    // The same where each press costs something: whoever taps on and on has meant it once, until he pauses.
    static void ForgetUntilPause(SceneObject& object);

    // For the engine: a finger has come down, a button has been pressed.
    static void NotePress(Vector2 point);
    static void NotePress(GamepadButton button);
    // After the layout of a frame, and when that frame has been shown.
    static void Look();
    static void NoteShown();
    static void Reset();
};

}
