#pragma once

#include <string>
#include <vector>

#include "engine/core/NameHash.h"
#include "engine/scene/Asset.h"

namespace Engine {

// What an animator can play and when it changes: a settings asset that figures of the same build share.
//
//     <AnimatorController floats="Speed=1; MovementX; MovementY" flags="IsRunning" triggers="Hit">
//         <layers>
//             <Layer name="Movement Layer">
//                 <states>
//                     <State name="Idle"/>
//                     <State name="Run" x="MovementX" y="MovementY" speedBy="Speed">
//                         <blend><Clip name="Run Forward" at="0 1"/> <Clip name="Run Left" at="-1 0"/></blend>
//                     </State>
//                 </states>
//                 <transitions>
//                     <Transition from="Idle" to="Run" when="IsRunning"/>
//                     <Transition from="Run" to="Idle" when="!IsRunning" seconds="0.2"/>
//
// A layer starts with its first state. Upper layers cover lower ones where their clips have something to say.
class AnimatorController : public SettingsAsset {
public:
    enum class ParameterKind { Float, Integer, Flag, Trigger };
    struct Parameter {
        std::string name;
        NameHash hash;
        ParameterKind kind;
        float start;
    };

    struct Clip {
        std::string name;  // of the animator's model, or with its whole path
        Vector2 at;        // where in the blend it plays alone
        BOOST_DESCRIBE_CLASS(Clip, (), (name, at), (), ())
    };
    struct State {
        std::string name;
        std::string clip;         // the state's own name when it says nothing; "none" leaves the layers below alone
        std::vector<Clip> blend;  // several clips by two parameters, in step with each other
        std::string x, y;
        float speed = 1;
        std::string speedBy;         // a parameter that multiplies the speed
        bool followsGround = false;  // as fast as the ground passes by, so that boots don't slide

        NameHash hash = "";
        int xParameter = -1, yParameter = -1, speedParameter = -1;
        BOOST_DESCRIBE_CLASS(State, (), (name, clip, blend, x, y, speed, speedBy, followsGround), (), ())
    };

    // "Shoot", "!IsRunning", "Hit Index = 1", "Speed > 0.5", "!Speed > 0.5"
    struct Condition {
        int parameter = -1;
        enum { IsSet, IsAbove, Equals } test = IsSet;
        float value = 0;
        bool isNegated = false;
        bool isTrigger = false;
    };
    struct Transition {
        std::string from;  // empty: from any state, into its own one only by a trigger
        std::string to;
        std::vector<std::string> when;  // all of them
        bool atEnd = false;             // not before the clip has ended
        float seconds = 0.1f;

        int fromState = -1, toState = -1;
        std::vector<Condition> conditions;
        BOOST_DESCRIBE_CLASS(Transition, (), (from, to, when, atEnd, seconds), (), ())
    };

    struct Layer {
        std::string name;
        float weight = 1;
        bool isAdditive = false;  // adds what its clips change since their first frame
        std::vector<State> states;
        std::vector<Transition> transitions;  // the first that applies is taken

        int FindState(NameHash state) const;
        BOOST_DESCRIBE_CLASS(Layer, (), (name, weight, isAdditive, states, transitions), (), ())
    };

    const std::vector<Parameter>& Parameters() const { return parameters; }
    int FindParameter(NameHash name) const;  // -1 when there is none
    const std::vector<Layer>& Layers() const { return layers; }

    void OnLoaded() override;

private:
    void AddParameters(const std::vector<std::string>& texts, ParameterKind kind);
    int ParameterNamed(const std::string& name);
    Condition ReadCondition(std::string_view text);
    void Connect(Layer& layer);
    void Report(const std::string& problem) const;

    std::vector<std::string> floats, integers, flags, triggers;
    std::vector<Layer> layers;
    std::vector<Parameter> parameters;
    BOOST_DESCRIBE_CLASS(AnimatorController, (SettingsAsset), (), (), (floats, integers, flags, triggers, layers))
};

}
