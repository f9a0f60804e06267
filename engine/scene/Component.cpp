#include "engine/scene/Component.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/Lifecycle.h"

namespace Engine {

void Component::SetEnabled(bool enabled) {
    if (isEnabled == enabled) return;
    isEnabled = enabled;
    Lifecycle::Settle(*this);
}

bool Component::IsActiveAndEnabled() const { return isEnabled && Exists() && object->IsActive(); }

RoutineHandle Component::StartRoutine(Routine routine) {
    if (!Exists() || !object->IsActive()) {
        Log::Warning("[Routine] not started, \"{}\" is not active", object->Name());
        return {};
    }
    return routines.Start(std::move(routine));
}

namespace {

Routine CallAfter(float seconds, std::function<void()> operation) {
    co_await Seconds(seconds);
    operation();
}

}

void Component::CallLater(const std::string& name, float seconds, std::function<void()> operation) {
    CancelLater(name);
    RoutineHandle call = StartRoutine(CallAfter(seconds, std::move(operation)));
    if (call) delayedCalls.emplace_back(name, call);
}

void Component::CancelLater(const std::string& name) {
    std::erase_if(delayedCalls, [&](auto& call) {
        if (call.first == name) call.second.Stop();
        return !call.second.IsRunning();
    });
}

}
