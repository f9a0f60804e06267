#pragma once

#include <coroutine>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

namespace Engine {

// Code that goes on over several frames:
//
//     Routine Gate::Open() {
//         animator->Play("Open");
//         co_await Seconds(0.6f);
//         isOpen = true;
//     }
//     ...
//     StartRoutine(Open());
//
// The first step runs inside StartRoutine. Waits that are over resume after the frame calls, in order of starting.
// Frames seldom end when a wait does: what it came too late, a wait of the same kind right behind it makes good, so
// that ten waits of 0.1 seconds take one second in long frames, too. A routine ends with its component or when its
// object is switched off, and may end either itself.

struct NextFrame {};
struct NextPhysicsStep {};
struct EndOfFrame {};  // after layout and drawing
struct Seconds {
    float duration;
    explicit Seconds(float seconds) : duration(seconds) {}
};
struct UnscaledSeconds {
    float duration;
    explicit UnscaledSeconds(float seconds) : duration(seconds) {}
};
struct Until {
    std::function<bool()> condition;  // asked once a frame
    explicit Until(std::function<bool()> condition) : condition(std::move(condition)) {}
};

struct RoutineState;

// Tells whether a routine still runs, and stops it. Keeping or stopping one that has ended is harmless.
class RoutineHandle {
public:
    RoutineHandle() = default;
    bool IsRunning() const;
    void Stop();
    explicit operator bool() const { return IsRunning(); }
    bool operator==(const RoutineHandle&) const = default;

private:
    friend class Routine;
    friend class RoutineHost;
    explicit RoutineHandle(std::shared_ptr<RoutineState> state) : state(std::move(state)) {}
    std::shared_ptr<RoutineState> state;
};

// What a routine function returns: the routine before it is started.
class Routine {
public:
    struct promise_type;
    using Code = std::coroutine_handle<promise_type>;

    explicit Routine(Code code) : code(code) {}
    Routine(Routine&& other) noexcept : code(std::exchange(other.code, nullptr)) {}
    Routine& operator=(Routine&&) = delete;
    ~Routine() {
        if (code) code.destroy();
    }

private:
    friend class RoutineHost;
    Code code;
};

// Owns running routines; every component has one.
class RoutineHost {
public:
    RoutineHost() = default;
    RoutineHost(const RoutineHost&) = delete;
    ~RoutineHost() { StopAll(); }

    RoutineHandle Start(Routine routine);
    void StopAll();

private:
    std::vector<std::weak_ptr<RoutineState>> started;
};

// Resumes what is due. Called by the frame, in this order.
class Routines {
public:
    static void ResumeAfterPhysicsStep();
    static void ResumeAfterFrameCalls();
    static void ResumeAtEndOfFrame();
};

enum class WaitKind { Frame, Time, UnscaledTime, Condition, PhysicsStep, EndOfFrame, Routine };

struct Routine::promise_type {
    // Hands the wait to the scheduler and gives control back.
    struct Pause {
        bool isOver = false;
        bool await_ready() const noexcept { return isOver; }
        void await_suspend(Code) const noexcept {}
        void await_resume() const noexcept {}
    };

    Routine get_return_object() { return Routine(Code::from_promise(*this)); }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception();

    Pause await_transform(NextFrame) { return WaitFor(WaitKind::Frame, 0); }
    Pause await_transform(NextPhysicsStep) { return WaitFor(WaitKind::PhysicsStep, 0); }
    Pause await_transform(EndOfFrame) { return WaitFor(WaitKind::EndOfFrame, 0); }
    Pause await_transform(Seconds wait) { return WaitFor(WaitKind::Time, wait.duration); }
    Pause await_transform(UnscaledSeconds wait) { return WaitFor(WaitKind::UnscaledTime, wait.duration); }
    Pause await_transform(Until wait);
    Pause await_transform(const RoutineHandle& other);  // until that one has ended
    Pause await_transform(Routine&& part);              // runs the part on the same component

    RoutineState* state = nullptr;

private:
    Pause WaitFor(WaitKind kind, float seconds);
};

}
