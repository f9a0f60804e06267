/*
 * Turns the texts of a loaded controller into indices and numbers, so that layers can test
 * conditions and mix clips each frame without looking up names. The four lists of texts become one
 * list of parameters, then the states and transitions of each layer are bound to it and to each
 * other. Problems are reported with the asset's path and loading goes on.
 */
#include "engine/animation/AnimatorController.h"

#include <algorithm>

#include "engine/core/Log.h"

namespace Engine {

ENGINE_SETTINGS(AnimatorController)

namespace {

std::string Trimmed(std::string_view text) {
    std::vector<std::string_view> entries = SplitList(text);
    return entries.empty() ? std::string() : std::string(entries.front());
}

}

int AnimatorController::Layer::FindState(NameHash state) const {
    auto found = std::ranges::find(states, state, &State::hash);
    return found == states.end() ? -1 : static_cast<int>(found - states.begin());
}

int AnimatorController::FindParameter(NameHash name) const {
    auto found = std::ranges::find(parameters, name, &Parameter::hash);
    return found == parameters.end() ? -1 : static_cast<int>(found - parameters.begin());
}

void AnimatorController::OnLoaded() {
    // Parameters come before layers: Connect looks them up by name and would report those not yet
    // listed as unknown.
    AddParameters(floats, ParameterKind::Float);
    AddParameters(integers, ParameterKind::Integer);
    AddParameters(flags, ParameterKind::Flag);
    AddParameters(triggers, ParameterKind::Trigger);
    for (Layer& layer : layers) Connect(layer);
}

void AnimatorController::AddParameters(const std::vector<std::string>& texts, ParameterKind kind) {
    for (const std::string& text : texts) {
        // Without a '=' the mark is the end of the text, so all of it is the name and the start is
        // 0. "Speed=1" splits at 5 into "Speed" and 1.
        std::size_t mark = std::min(text.find('='), text.size());
        std::string name = Trimmed(text.substr(0, mark));
        float start = 0;
        if (mark < text.size() && !ParseText(text.substr(mark + 1), start)) Report("\"" + text + "\" has no value");
        parameters.push_back({name, name, kind, start});
    }
}

int AnimatorController::ParameterNamed(const std::string& name) {
    // An empty name is no mistake: a state without x or speedBy gets -1, and the layer then reads
    // 0 or leaves the speed alone.
    if (name.empty()) return -1;
    int parameter = FindParameter(name);
    if (parameter < 0) Report("no parameter is called \"" + name + "\"");
    return parameter;
}

AnimatorController::Condition AnimatorController::ReadCondition(std::string_view text) {
    Condition condition;
    condition.isNegated = text.starts_with('!');
    if (condition.isNegated) text.remove_prefix(1);
    // "!Speed > 0.5" has lost its '!' by now and splits at the '>' into IsAbove with 0.5 and the
    // name "Speed ", whose space Trimmed removes.
    if (std::size_t mark = text.find_first_of(">="); mark != text.npos) {
        condition.test = text[mark] == '>' ? Condition::IsAbove : Condition::Equals;
        if (!ParseText(text.substr(mark + 1), condition.value)) Report("\"" + std::string(text) + "\" has no value");
        text = text.substr(0, mark);
    }
    condition.parameter = ParameterNamed(Trimmed(text));
    condition.isTrigger = condition.parameter >= 0 &&
                          parameters[static_cast<std::size_t>(condition.parameter)].kind == ParameterKind::Trigger;
    return condition;
}

void AnimatorController::Connect(Layer& layer) {
    for (State& state : layer.states) {
        state.hash = state.name;
        state.xParameter = ParameterNamed(state.x);
        state.yParameter = ParameterNamed(state.y);
        state.speedParameter = ParameterNamed(state.speedBy);
        // Layers look only at the blend, so a single clip becomes a blend of one. "none" keeps it
        // empty, and the state then shows nothing.
        if (state.blend.empty() && state.clip != "none")
            state.blend.push_back({state.clip.empty() ? state.name : state.clip, {}});
    }
    auto stateNamed = [&](const std::string& name) {
        int state = layer.FindState(name);
        if (state < 0) Report("layer \"" + layer.name + "\" has no state \"" + name + "\"");
        return state;
    };
    for (Transition& transition : layer.transitions) {
        if (!transition.from.empty()) transition.fromState = stateNamed(transition.from);
        transition.toState = stateNamed(transition.to);
        for (const std::string& condition : transition.when) transition.conditions.push_back(ReadCondition(condition));
    }
    // Whatever is misspelt never happens.
    std::erase_if(layer.transitions, [](const Transition& transition) {
        // A misspelt "from" has to go as well, since its -1 would mean any state. Layers use
        // toState and the conditions' parameters as indices unchecked, so none may stay negative.
        return transition.toState < 0 || (!transition.from.empty() && transition.fromState < 0) ||
               std::ranges::any_of(transition.conditions, [](const Condition& c) { return c.parameter < 0; });
    });
}

void AnimatorController::Report(const std::string& problem) const {
    Log::Error("[AnimatorController] {}: {}", Path(), problem);
}

}
