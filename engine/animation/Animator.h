#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/scene/Component.h"

namespace Engine {

class AnimationClip;
class AnimatorLayer;

enum class HumanBone {
    Spine,
    Chest,
    UpperChest,
    LeftUpperArm,
    LeftLowerArm,
    LeftHand,
    RightUpperArm,
    RightLowerArm,
    RightHand
};

// Plays the states of a controller on the bones below its object and writes all of them in every frame, also in a
// pause and when no camera looks. Switched off, it leaves them alone. Its clips' events reach the components on its
// object that are an IClipEventReceiver.
//
// Names that the controller doesn't have are harmless: nothing is set, and what is asked for reads as 0 or empty.
class Animator : public Component {
public:
    Animator();
    ~Animator() override;

    void SetFloat(NameHash parameter, float value) { Set(parameter, value); }
    void SetInteger(NameHash parameter, int value) { Set(parameter, static_cast<float>(value)); }
    void SetFlag(NameHash parameter, bool value) { Set(parameter, value ? 1.0f : 0.0f); }
    void SetTrigger(NameHash parameter) { Set(parameter, 1); }  // stays set until a transition uses it
    float Float(NameHash parameter) const;
    bool Flag(NameHash parameter) const { return Float(parameter) != 0; }  // triggers too
    const std::vector<AnimatorController::Parameter>& Parameters() const;

    int LayerCount() const;
    int FindLayer(std::string_view name) const;  // -1 when there is none
    float LayerWeight(int layer) const;
    void SetLayerWeight(int layer, float weight);

    // From a part of the way through the state, 0 to 1. Without a layer: the first one that has such a state.
    void Play(NameHash state, int layer = AnyLayer, float start = 0);
    void CrossFade(NameHash state, float seconds, int layer = AnyLayer, float start = 0);
    const std::string& CurrentState(int layer) const;
    const std::string& NextState(int layer) const;  // empty unless one fades into it
    bool IsInTransition(int layer) const;
    static constexpr int AnyLayer = -1;

    // Plays another clip wherever the controller says the one of that name. Empty: the original again.
    void SetOverride(const std::string& clip, AnimationClip* replacement);

    // Parameters, weights and states start anew with every controller, also when it is taken away and given back.
    // Overrides stay.
    AnimatorController* Controller() const { return controller.Get(); }
    void SetController(AnimatorController* newController);
    // Whose clips the controller means when it says no more than their names: "figures/hero".
    void SetModel(std::string newModel);

    // By its name below this object; empty when the figure has no such bone.
    SceneObject* Bone(HumanBone bone) const;

    void OnEnabled() override;
    void OnDisabled() override;

    // Poses every animator that is on, then raises the events.
    static void PoseAll();

private:
    struct Graph;  // the controller at work on this figure

    Graph* Working() const;
    void Set(NameHash parameter, float value);
    AnimationClip* ClipNamed(const std::string& name) const;
    void ChooseClips(Graph& working) const;
    AnimatorLayer* LayerAt(int layer) const;
    AnimatorLayer* LayerWith(NameHash state, int layer) const;
    float MeasureGround(float seconds);
    void Pose(float seconds);
    void RaiseEvents();

    Ref<AnimatorController> controller;
    std::string model;
    std::vector<std::pair<std::string, Ref<AnimationClip>>> overrides;
    mutable std::unique_ptr<Graph> graph;
    std::vector<std::string> passedEvents;
    BOOST_DESCRIBE_CLASS(Animator, (Component), (), (), (controller, model))
};

}
