#include "engine/animation/Animator.h"

#include <algorithm>
#include <array>

#include "engine/animation/AnimatorLayer.h"
#include "engine/animation/IClipEventReceiver.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Lifecycle.h"
#include "engine/scene/Resources.h"

namespace Engine {

ENGINE_COMPONENT(Animator)

namespace {

std::vector<Animator*> running;

const std::string noName;

}

struct Animator::Graph {
    explicit Graph(SceneObject& root) : parts(root) {}

    std::vector<float> parameters;
    AnimatedParts parts;
    std::vector<AnimatorLayer> layers;
    std::vector<PartPose> pose;
    bool followsGround = false;
    Vector3 lastPlace;
    float groundSpeed = 0;
};

Animator::Animator() = default;
Animator::~Animator() = default;

// Made when it is first needed: parameters may be set before the object is ever active.
Animator::Graph* Animator::Working() const {
    if (graph || !controller) return graph.get();
    graph = std::make_unique<Graph>(Object());
    for (const AnimatorController::Parameter& parameter : controller->Parameters())
        graph->parameters.push_back(parameter.start);
    for (const AnimatorController::Layer& layer : controller->Layers()) {
        graph->layers.emplace_back(layer, graph->parts);
        for (const AnimatorController::State& state : layer.states) graph->followsGround |= state.followsGround;
    }
    ChooseClips(*graph);
    graph->lastPlace = Object().Position();
    return graph.get();
}

AnimationClip* Animator::ClipNamed(const std::string& name) const {
    AnimationClip* clip = Resources::Load<AnimationClip>(name.find('/') == name.npos ? model + "/" + name : name);
    if (!clip) return nullptr;
    auto found = std::ranges::find(overrides, clip->Name(), [](const auto& entry) { return entry.first; });
    return found == overrides.end() ? clip : found->second.Get();
}

void Animator::ChooseClips(Graph& working) const {
    for (AnimatorLayer& layer : working.layers)
        for (std::size_t state = 0; state < layer.Plan().states.size(); ++state) {
            std::vector<const AnimatedParts::BoundClip*> clips;
            for (const AnimatorController::Clip& clip : layer.Plan().states[state].blend) {
                const AnimationClip* chosen = ClipNamed(clip.name);
                clips.push_back(chosen ? &working.parts.Bind(*chosen) : nullptr);
            }
            layer.SetClips(static_cast<int>(state), std::move(clips));
        }
}

void Animator::SetOverride(const std::string& clip, AnimationClip* replacement) {
    std::erase_if(overrides, [&](const auto& entry) { return entry.first == clip; });
    if (replacement) overrides.emplace_back(clip, replacement);
    if (graph) ChooseClips(*graph);
}

void Animator::SetController(AnimatorController* newController) {
    controller = newController;
    graph = nullptr;
    passedEvents.clear();
    if (IsActiveAndEnabled()) Pose(0);
}

void Animator::SetModel(std::string newModel) {
    model = std::move(newModel);
    if (graph) ChooseClips(*graph);
}

void Animator::Set(NameHash parameter, float value) {
    Graph* working = Working();
    int index = working ? controller->FindParameter(parameter) : -1;
    if (index >= 0) working->parameters[static_cast<std::size_t>(index)] = value;
}

float Animator::Float(NameHash parameter) const {
    const Graph* working = Working();
    int index = working ? controller->FindParameter(parameter) : -1;
    return index < 0 ? 0 : working->parameters[static_cast<std::size_t>(index)];
}

const std::vector<AnimatorController::Parameter>& Animator::Parameters() const {
    static const std::vector<AnimatorController::Parameter> none;
    return controller ? controller->Parameters() : none;
}

int Animator::LayerCount() const { return controller ? static_cast<int>(controller->Layers().size()) : 0; }

int Animator::FindLayer(std::string_view name) const {
    for (int layer = 0; layer < LayerCount(); ++layer)
        if (controller->Layers()[static_cast<std::size_t>(layer)].name == name) return layer;
    return -1;
}

AnimatorLayer* Animator::LayerAt(int layer) const {
    Graph* working = Working();
    return working && layer >= 0 && layer < LayerCount() ? &working->layers[static_cast<std::size_t>(layer)] : nullptr;
}

AnimatorLayer* Animator::LayerWith(NameHash state, int layer) const {
    for (int i = 0; i < LayerCount(); ++i) {
        if (layer != AnyLayer && layer != i) continue;
        AnimatorLayer* candidate = LayerAt(i);
        int number = candidate->Plan().FindState(state);
        if (number >= 0 && candidate->CanPlay(number)) return candidate;
    }
    return nullptr;
}

float Animator::LayerWeight(int layer) const {
    const AnimatorLayer* found = LayerAt(layer);
    return found ? found->Weight() : 0;
}

void Animator::SetLayerWeight(int layer, float weight) {
    if (AnimatorLayer* found = LayerAt(layer)) found->SetWeight(Clamp01(weight));
}

void Animator::Play(NameHash state, int layer, float start) {
    if (AnimatorLayer* found = LayerWith(state, layer)) found->Play(found->Plan().FindState(state), start);
}

void Animator::CrossFade(NameHash state, float seconds, int layer, float start) {
    if (AnimatorLayer* found = LayerWith(state, layer)) found->FadeTo(found->Plan().FindState(state), seconds, start);
}

const std::string& Animator::CurrentState(int layer) const {
    const AnimatorLayer* found = LayerAt(layer);
    return found && found->CurrentState() >= 0
               ? found->Plan().states[static_cast<std::size_t>(found->CurrentState())].name
               : noName;
}

const std::string& Animator::NextState(int layer) const {
    const AnimatorLayer* found = LayerAt(layer);
    return found && found->NextState() >= 0 ? found->Plan().states[static_cast<std::size_t>(found->NextState())].name
                                            : noName;
}

bool Animator::IsInTransition(int layer) const {
    const AnimatorLayer* found = LayerAt(layer);
    return found && found->IsFading();
}

SceneObject* Animator::Bone(HumanBone bone) const {
    static constexpr std::array names = {"Spine",  "Chest",      "UpperChest", "UpperArm L", "LowerArm L",
                                         "Hand L", "UpperArm R", "LowerArm R", "Hand R"};
    return Object().FindDeep(names[static_cast<std::size_t>(bone)]);
}

void Animator::OnEnabled() {
    running.push_back(this);
    if (Graph* working = Working()) working->lastPlace = Object().Position();
    // Whoever made the figure may draw it before the next frame's animation.
    Pose(0);
}

void Animator::OnDisabled() {
    std::erase(running, this);
    passedEvents.clear();
    // A figure that comes back from a pool begins afresh; one that was only switched off goes on.
    if (!Object().IsActive()) graph = nullptr;
}

float Animator::MeasureGround(float seconds) {
    if (!graph->followsGround || seconds <= 0) return graph->groundSpeed;
    Vector3 place = Object().Position(), way = (place - graph->lastPlace).WithY(0);
    graph->lastPlace = place;
    float size = std::max(Object().AccumulatedScale().y, 0.01f);
    return graph->groundSpeed = Lerp(graph->groundSpeed, way.Length() / seconds / size, seconds * 15);
}

void Animator::Pose(float seconds) {
    Graph* working = Working();
    if (!working) return;
    AnimatorLayer::Moment moment{seconds, MeasureGround(seconds), working->parameters};
    std::vector<int> usedTriggers;
    working->pose = working->parts.Rest();
    for (AnimatorLayer& layer : working->layers) {
        layer.TakeTransition(moment, usedTriggers);
        layer.Advance(moment, passedEvents);
        layer.AddTo(working->pose);
    }
    for (int trigger : usedTriggers) working->parameters[static_cast<std::size_t>(trigger)] = 0;
    working->parts.Write(working->pose);
}

void Animator::RaiseEvents() {
    // Whatever switches the animator off, or gives it another controller, also forgets the events still to come.
    for (std::size_t i = 0; i < passedEvents.size(); ++i) {
        std::string name = passedEvents[i];
        for (IClipEventReceiver* receiver : Object().GetComponents<IClipEventReceiver>()) {
            if (passedEvents.empty()) return;
            Component& component = dynamic_cast<Component&>(*receiver);
            if (component.Exists()) Lifecycle::Guard(component, "OnClipEvent", [&] { receiver->OnClipEvent(name); });
        }
    }
    passedEvents.clear();
}

void Animator::PoseAll() {
    for (std::size_t i = 0; i < running.size(); ++i) running[i]->Pose(Time::Delta());
    std::vector<Ref<Animator>> speaking;
    for (Animator* animator : running)
        if (!animator->passedEvents.empty()) speaking.emplace_back(animator);
    for (const Ref<Animator>& animator : speaking)
        if (animator) animator->RaiseEvents();
}

}
