#pragma once

namespace Tolvane {

// Decides when the hero's gun may fire. At the start of a room it stays silent until the player has touched the
// controls and let go of them, so that nobody shoots before he has looked around, or until somebody hits him. Times are
// unscaled seconds.
class FireGate {
public:
    struct Controls {
        bool wasPressed = false;   // the joystick, since the gate was closed
        bool isTouched = false;    // the joystick, at this moment
        bool areKeysHeld = false;  // movement keys or the gamepad's stick
        bool isMoving = false;     // any of them asks the hero to walk
    };

    bool IsOpen(float now) const { return isAllowed && now >= blockedUntil; }
    bool IsWaitingForTouch() const { return isWaiting; }

    // Fires only in frames without movement.
    void SetOnlyWhenReleased(bool only) { onlyWhenReleased = only; }
    bool IsOnlyWhenReleased() const { return onlyWhenReleased; }

    void Reset(bool isMoving);  // a new hero: open
    // A room begins. Who steers on from the last one has touched the controls and let go already.
    void Close(float now, bool isSteering);
    void OpenAtOnce(bool isMoving);
    void Extend(float now, float seconds);
    void SetAllowed(bool allowed) { isAllowed = allowed; }

    // Once a frame. Answers true when the player has touched the controls for the first time since the gate was closed.
    bool Update(const Controls& controls, float now);

private:
    bool isAllowed = true;
    float blockedUntil = 0;
    bool isWaiting = false;
    bool wereKeysHeld = false;
    bool wasTouched = false;
    bool onlyWhenReleased = false;
};

}
