#pragma once

#include "engine/core/Vector.h"

namespace Engine {

class SceneObject;

// Remembers what the player has lately seen, and where. People tap in a rhythm, tap twice and come a little early: a
// press means only what had lain under the finger before they could decide to press.
class Sight {
public:
    // Whether it has lain in sight at that point of the screen for the time that eyes need.
    static bool HasSeen(const SceneObject& control, Vector2 point);
    // The same for a finger. Where it has just tapped, it may be in a rhythm: what wasn't there at that tap must have
    // been there for longer.
    static bool IsMeant(const SceneObject& control, Vector2 point);
    // From now on a press on it, or on what is below it, means something else, though it stays where it is.
    static void Forget(SceneObject& object);

    // For the engine: a finger has come down.
    static void NotePress(Vector2 point);
    // After the layout of a frame, and when that frame has been shown.
    static void Look();
    static void NoteShown();
    static void Reset();
};

}
