/*
 * Combines a permission with a point in time before which no shot may fall. Close starts the wait,
 * Update ends it when the player lets go, and OpenAtOnce skips it.
 */
#include "game/world/character/FireGate.h"

#include <algorithm>

namespace Tolvane {

namespace {

constexpr float ShortestWait = 0.22f;   // after a room has begun
constexpr float WaitAfterTouch = 0.2f;  // after the player has let go

}

void FireGate::Reset(bool isMoving) {
    isAllowed = !onlyWhenReleased || !isMoving;
    blockedUntil = 0;
}

void FireGate::Close(float now, bool isSteering) {
    isWaiting = !isSteering;
    wereKeysHeld = false;
    wasTouched = isSteering;
    // Who steers on is allowed at once, yet blockedUntil still holds him back for ShortestWait.
    isAllowed = isSteering && !onlyWhenReleased;
    Extend(now, ShortestWait);
}

void FireGate::OpenAtOnce(bool isMoving) {
    isWaiting = false;
    wereKeysHeld = false;
    wasTouched = true;
    Reset(isMoving);
}

void FireGate::Extend(float now, float seconds) {
    // The later end wins: closed at 10 it is 10.22, and letting go at 10.01 changes nothing.
    if (seconds > 0) blockedUntil = std::max(blockedUntil, now + seconds);
}

bool FireGate::Update(const Controls& controls, float now) {
    if (!isWaiting) {
        if (onlyWhenReleased) isAllowed = !controls.isMoving;
        return false;
    }
    isAllowed = false;
    wereKeysHeld |= controls.areKeysHeld;
    bool isFirstTouch = !wasTouched && (controls.wasPressed || controls.areKeysHeld);
    wasTouched |= isFirstTouch;

    // The press is remembered, so a tap that ended between two frames counts too.
    bool hasLetGo = (controls.wasPressed && !controls.isTouched) || (wereKeysHeld && !controls.areKeysHeld);
    if (hasLetGo) {
        isWaiting = false;
        wereKeysHeld = false;
        isAllowed = !onlyWhenReleased || !controls.isMoving;
        Extend(now, WaitAfterTouch);
    }
    return isFirstTouch;
}

}
