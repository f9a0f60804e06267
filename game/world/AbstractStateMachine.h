#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

enum class StateTransitionType {
    Independent = 0,  // tested every frame
    OnFinish = 1,     // tested when the state says that it has finished
};

class IStateMachine {
public:
    virtual ~IStateMachine() = default;
    virtual void StartMachine() = 0;
    virtual void StopMachine() = 0;
    virtual int GetCurentState() const = 0;
};

class IStateBehavior {
public:
    virtual ~IStateBehavior() = default;
    virtual void OnUpdate() {}
    virtual void OnEnd() {}
    virtual void OnStart() {}

    // Raised by the behaviour when it has done what it was there for. At most one machine listens.
    std::function<void()> OnFinished;

protected:
    void InvokeOnFinished() {
        // The machine may start another state inside and take the callback away.
        if (auto finished = OnFinished) finished();
    }
};

// One state of a machine, at work for its owner.
template <class T>
class StateBehavior : public IStateBehavior {
public:
    explicit StateBehavior(T& target) : target(&target) {}
    T& Target() const { return *target; }
    Vector3 Position() const { return target->Object().Position(); }

private:
    Ref<T> target;
};

// Runs one behaviour at a time. Each state lists its ways out; the first that answers yes is taken.
//
//     states[State::Patrolling] = {std::make_unique<PatrollingState>(enemy),
//                                  {{[this](State& next) { next = State::Following; return CanSeeTarget(); }}}};
template <class T>
class AbstractStateMachine : public Component, public IStateMachine {
public:
    struct StateTransition {
        std::function<bool(T& nextState)> Evaluate;
        StateTransitionType transitionType = StateTransitionType::Independent;
    };
    struct StateCase {
        std::unique_ptr<IStateBehavior> state;
        std::vector<StateTransition> transitions;
    };

    T CurrentState() const { return currentState; }
    bool IsPlaying() const { return isPlaying; }

    void StartMachine() override {
        isPlaying = true;
        currentState = startState;
        Begin();
    }
    void StopMachine() override {
        isPlaying = false;
        End();
    }
    int GetCurentState() const override { return static_cast<int>(currentState); }

    void OnFrame() override {
        if (!isPlaying) return;
        // The update may finish the state; the ways out tested afterwards are still those of the one that was updated.
        StateCase& current = states.at(currentState);
        current.state->OnUpdate();
        TakeFirst(current.transitions, StateTransitionType::Independent);
    }

protected:
    T startState{};
    std::map<T, StateCase> states;

private:
    void Begin() {
        IStateBehavior& state = *states.at(currentState).state;
        state.OnFinished = [this] { TakeFirst(states.at(currentState).transitions, StateTransitionType::OnFinish); };
        state.OnStart();
    }
    void End() {
        auto current = states.find(currentState);
        if (current == states.end()) return;
        current->second.state->OnFinished = nullptr;
        current->second.state->OnEnd();
    }
    void TakeFirst(const std::vector<StateTransition>& transitions, StateTransitionType type) {
        for (const StateTransition& transition : transitions) {
            T next{};
            if (transition.transitionType != type || !transition.Evaluate(next)) continue;
            End();
            currentState = next;
            Begin();
            return;
        }
    }

    T currentState{};
    bool isPlaying = false;
    BOOST_DESCRIBE_CLASS(AbstractStateMachine, (Component), (), (startState), ())
};

}
