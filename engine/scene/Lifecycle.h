#pragma once

#include <memory>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace Engine {

// When components wake, are switched on and off, and go. The calls nest: a reaction may switch, make or destroy others.
class Lifecycle {
public:
    // Brings everything at and below the object in line with its own switches and its parents'.
    static void Refresh(SceneObject& object);
    static void Settle(Component& component);

    static void Destroy(SceneObject& object);
    static void Destroy(Component& component);
    static bool IsLeaving(const Referable& something);  // its destruction has begun and isn't over
    // Destroyed reactions, then the memory. At the end of the frame.
    static void BuryTheDead();

    // A new scene's objects exist before any of them wakes.
    static void WakeScene(const std::vector<SceneObject*>& roots);

    // Runs a component's reaction; a failure is logged with its name and everything else goes on.
    template <class Call>
    static void Guard(Component& component, const char* reaction, const Call& call) {
        try {
            call();
        } catch (const std::exception& error) {
            ReportFailure(component, reaction, error.what());
        }
    }

private:
    static void SwitchOffForGood(SceneObject& object);
    static void ReportFailure(const Component& component, const char* reaction, const char* error);
};

// The lists of components that have frame, step or after-frame calls.
class FrameCalls {
public:
    static void RunPhysicsStep();
    static void RunFrame();
    static void RunAfterFrame();
    static void RunFirstFrames();

private:
    friend class Lifecycle;
    static void Add(Component& component);
    static void DropEnded();
};

}
