#pragma once

#include <boost/describe/class.hpp>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Reference.h"
#include "engine/core/Routine.h"

namespace Engine {

class Collider;
class ComponentType;
class SceneObject;

// Which objects a search looks at.
enum class Include { Active, Inactive };

// A piece of behaviour on an object of the scene. Override what you need and keep the overrides public.
// Its source file says ENGINE_COMPONENT(Name) once, so that templates can name it (see ComponentType.h).
class Component : public Referable {
public:
    // For the engine's own components: it hangs on its object now. Comes before everything else, in templates too.
    virtual void OnAttached() {}

    // Life. Creation comes once, when the object is first active; it runs inside the call that made it so.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnFirstFrame() {}  // before the first of the following three
    virtual void OnFrame() {}
    virtual void OnPhysicsStep() {}
    virtual void OnAfterFrame() {}  // after movement, animation and hands
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // also for components that were never active

    // Contacts of the colliders on this very object.
    virtual void OnTriggerEntered(Collider&) {}
    virtual void OnTriggerStayed(Collider&) {}  // every physics step
    virtual void OnTriggerLeft(Collider&) {}

    virtual void OnChildrenChanged() {}
    virtual void OnRectChanged() {}

    // The application. Progress is saved here, so they come while everything still works.
    virtual void OnFocusChanged(bool /*hasFocus*/) {}
    virtual void OnPauseChanged(bool /*isPaused*/) {}
    virtual void OnQuit() {}

    SceneObject& Object() const { return *object; }
    const ComponentType& Type() const { return *type; }

    // The own switch. Contacts, routines and delayed calls go on while it is off.
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const;
    bool HasBeenCreated() const { return hasBeenCreated; }

    // Routines end when the object is switched off or destroyed. None starts on an inactive object.
    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines() { routines.StopAll(); }

    // Calls an operation after that many scaled seconds. A new call of the same name replaces the old one.
    void CallLater(const std::string& name, float seconds, std::function<void()> operation);
    void CancelLater(const std::string& name);

    // The same searches as on the object, starting at this component's object.
    template <class T>
    T* GetComponent() const;
    template <class T>
    T* GetComponentInChildren(Include include = Include::Active) const;
    template <class T>
    T* GetComponentInParents(Include include = Include::Active) const;
    template <class T>
    std::vector<T*> GetComponentsInChildren(Include include = Include::Active) const;

private:
    friend class ComponentType;
    friend class FrameCalls;
    friend class SceneObject;
    friend class Lifecycle;
    friend class Cloner;

    SceneObject* object = nullptr;
    const ComponentType* type = nullptr;
    RoutineHost routines;
    std::vector<std::pair<std::string, RoutineHandle>> delayedCalls;
    std::int64_t creationNumber = 0;  // order of waking
    unsigned char listedIn = 0;       // frame call lists that hold this component
    bool isEnabled = true;
    bool hasBeenCreated = false;
    bool isLive = false;  // has had OnEnabled and not yet OnDisabled
    bool hadFirstFrame = false;
    BOOST_DESCRIBE_CLASS(Component, (), (), (), (isEnabled))
};

}

#include "engine/scene/SceneObject.h"
