/*
 * Runs coroutines in steps across frames. Start moves a coroutine into a shared state, enters it
 * in the running list and takes the first step at once; each co_await then notes in that state
 * what is waited for and gives control back. The Resume calls walk the list and step those whose
 * wait is over. A finished step frees the coroutine and goes straight on with the routine that
 * awaited it as a part. The list has no lock, so everything here belongs on one thread.
 */
#include "engine/core/Routine.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace Engine {

struct RoutineState {
    Routine::Code code;
    RoutineHost* host = nullptr;
    WaitKind wait = WaitKind::Frame;
    double until = 0;
    std::int64_t waitingSince = 0;
    std::function<bool()> condition;
    // Strong towards the part and weak back to the whole, so that the two don't keep each other
    // alive.
    std::shared_ptr<RoutineState> other;
    std::weak_ptr<RoutineState> continuation;
    bool isStepping = false;
    bool hasEnded = false;

    ~RoutineState() {
        if (code) code.destroy();
    }
};

namespace {

// In order of starting. Ended ones are taken out between rounds.
std::vector<std::shared_ptr<RoutineState>> running;
// Depth of nested rounds. Only the outermost one thins out the list, because the others still hold
// indices into it.
int rounds = 0;

void End(RoutineState& routine) {
    routine.hasEnded = true;
    // The memory of a routine that ends itself goes when its step is over.
    if (routine.isStepping || !routine.code) return;
    // Emptied before destroying, so that neither a second End nor ~RoutineState destroys the frame
    // again.
    std::exchange(routine.code, nullptr).destroy();
}

void StepOnce(const std::shared_ptr<RoutineState>& routine);

void EndAndGoOn(const std::shared_ptr<RoutineState>& routine) {
    End(*routine);
    // A part that ends within its first step has no continuation yet; the whole then learns it
    // from the handle that Start returns.
    if (auto next = routine->continuation.lock(); next && !next->hasEnded && next->other == routine) {
        next->other = nullptr;
        StepOnce(next);
    }
}

void StepOnce(const std::shared_ptr<RoutineState>& routine) {
    routine->isStepping = true;
    routine->code.resume();
    routine->isStepping = false;
    // A routine stopped during its own step gets here with hasEnded set, and only now is its frame
    // destroyed.
    if (routine->hasEnded || routine->code.done()) EndAndGoOn(routine);
}

void LogFailure() {
    try {
        throw;
    } catch (const std::exception& error) {
        Log::Error("[Routine] ended by a failure: {}", error.what());
    } catch (...) {
        Log::Error("[Routine] ended by an unknown failure");
    }
}

bool IsOver(RoutineState& routine) {
    // The frame check makes even a wait of 0 seconds last until the next frame.
    switch (routine.wait) {
        case WaitKind::Frame: return Time::Frame() > routine.waitingSince;
        case WaitKind::Time: return Time::Frame() > routine.waitingSince && Time::PreciseNow() >= routine.until;
        case WaitKind::UnscaledTime:
            return Time::Frame() > routine.waitingSince && Time::PreciseUnscaledNow() >= routine.until;
        case WaitKind::Condition: return Time::Frame() > routine.waitingSince && routine.condition();
        default: return false;
    }
}

template <class Condition>
void ResumeWhere(Condition isDue) {
    ++rounds;
    std::size_t count = running.size();
    // By index and with a copied pointer, as a step may start routines and make the vector move.
    // Those lie behind count and wait for the next round.
    for (std::size_t i = 0; i < count; ++i) {
        std::shared_ptr<RoutineState> candidate = running[i];
        if (candidate->hasEnded || candidate->isStepping) continue;
        try {
            if (!isDue(*candidate)) continue;
        } catch (...) {  // by a condition that somebody waits for
            LogFailure();
            EndAndGoOn(candidate);
        }
        if (!candidate->hasEnded) StepOnce(candidate);
    }
    if (--rounds == 0) std::erase_if(running, [](const auto& routine) { return routine->hasEnded; });
}

}

bool RoutineHandle::IsRunning() const { return state && !state->hasEnded; }

void RoutineHandle::Stop() {
    if (!IsRunning()) return;
    std::shared_ptr<RoutineState> part = state->wait == WaitKind::Routine ? state->other : nullptr;
    End(*state);
    // A part started by "co_await Part()" ends with the whole.
    if (part && part->continuation.lock() == state) RoutineHandle(part).Stop();
}

RoutineHandle RoutineHost::Start(Routine routine) {
    auto state = std::make_shared<RoutineState>();
    // Taken out of the Routine, whose destructor would otherwise destroy the frame.
    state->code = std::exchange(routine.code, nullptr);
    state->code.promise().state = state.get();
    state->host = this;
    if (started.size() >= 8)
        std::erase_if(started, [](const auto& old) { return old.expired() || old.lock()->hasEnded; });
    // Listed before the first step, which may already call StopAll or look itself up in running.
    started.push_back(state);
    running.push_back(state);
    StepOnce(state);
    return RoutineHandle(state);
}

void RoutineHost::StopAll() {
    for (const auto& routine : std::exchange(started, {}))
        if (auto state = routine.lock()) RoutineHandle(state).Stop();
}

void Routines::ResumeAfterPhysicsStep() {
    ResumeWhere([](RoutineState& routine) { return routine.wait == WaitKind::PhysicsStep; });
}

void Routines::ResumeAfterFrameCalls() { ResumeWhere(IsOver); }

void Routines::ResumeAtEndOfFrame() {
    ResumeWhere([](RoutineState& routine) { return routine.wait == WaitKind::EndOfFrame; });
}

// With the exception swallowed here, the coroutine gets to its final suspension and StepOnce finds
// it done.
void Routine::promise_type::unhandled_exception() { LogFailure(); }

Routine::promise_type::Pause Routine::promise_type::WaitFor(WaitKind kind, float seconds) {
    constexpr double LongestFrame = 0.1;  // after a stall nobody hurries
    double now = kind == WaitKind::Time ? Time::PreciseNow() : Time::PreciseUnscaledNow();
    // What one wait came too late, the next one makes good: a salvo is as fast in long frames as in short ones.
    double late = state->wait == kind ? now - state->until : 0;
    // A wait due at 1.00 and noticed at 1.03 is 0.03 late, so the next 0.1 seconds end at 1.10,
    // not 1.13. Noticed at 1.20, the delay is dropped and they end at 1.30.
    state->until = now + seconds - (late > 0 && late <= LongestFrame ? late : 0);
    state->wait = kind;
    state->waitingSince = Time::Frame();
    return {};
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Until wait) {
    state->condition = std::move(wait.condition);
    return WaitFor(WaitKind::Condition, 0);
}

Routine::promise_type::Pause Routine::promise_type::await_transform(const RoutineHandle& other) {
    state->condition = [other] { return !other.IsRunning(); };
    return WaitFor(WaitKind::Condition, 0);
}

Routine::promise_type::Pause Routine::promise_type::await_transform(Routine&& part) {
    RoutineState* whole = state;
    RoutineHandle handle = whole->host->Start(std::move(part));
    if (!handle.IsRunning()) return {.isOver = true};
    whole->other = handle.state;
    // The promise has just a bare pointer to its state; the shared one that the weak link needs is
    // in running.
    for (const auto& candidate : running)
        if (candidate.get() == whole) handle.state->continuation = candidate;
    return WaitFor(WaitKind::Routine, 0);
}

}
