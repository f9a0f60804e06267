/*
 * Brings the game up once and then moves on from the first scene. EnsureExists clones the template
 * when there is no instance yet. OnCreated claims the instance, keeps it across scenes, runs the
 * start-up modules and adds missing children.
 */
#include "game/services/Initializer.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"

namespace Tolvane {

using namespace Engine;

ENGINE_SETTINGS(ProjectInitSettings)
ENGINE_COMPONENT(Initializer)

void ProjectInitSettings::Init() {
    std::vector<InitModule*> order;
    InitModule* first = nullptr;
    for (const auto& module : modules) {
        if (!module) Log::Warning("[ProjectInitSettings] an entry of the start-up is empty");
        else if (module->ModuleName() == "Save Controller") first = module.Get();
        else order.push_back(module.Get());
    }
    // With modules A, Save Controller, B the order becomes Save Controller, A, B; the others keep
    // their authored order.
    if (first) order.insert(order.begin(), first);
    for (InitModule* module : order) {
        // A module that throws a standard exception is logged, and the next ones still run.
        try {
            module->CreateComponent();
        } catch (const std::exception& error) {
            Log::Error("[ProjectInitSettings] 模块 {} CreateComponent 异常: {}", module->ModuleName(), error.what());
        }
    }
}

void Initializer::EnsureExists() {
    if (instance) return;
    if (SceneObject* stored = Resources::LoadTemplate("Initializer")) Clone(*stored);
    else Log::Warning("[Initializer] content/templates/Initializer.xml is missing: nothing has been started up");
}

void Initializer::OnCreated() {
    // A second Initializer stops here and does not run the start-up again.
    if (instance) return;
    // Set before Init, so that modules can already reach Instance().
    instance = this;
    Object().SurviveSceneLoads();
    if (!initSettings) return Log::Warning("[Initializer] initSettings must be set on the template \"Initializer\"");
    initSettings->Init();
    EnsureChildren();
}

void Initializer::OnFirstFrame() {
    // Moves on only from scene 0; a game started in another scene stays there.
    if (instance == this && Scenes::ActiveIndex() == 0 && Scenes::Count() > 1) Scenes::Load(1);
}

// Children found by name are reused, so the template may bring its own; the missing ones are
// created.
void Initializer::EnsureChildren() {
    auto ensure = [](SceneObject& parent, const char* name) -> SceneObject& {
        SceneObject* child = parent.FindChild(name);
        return child ? *child : SceneObject::Create(name, &parent);
    };
    ensure(Object(), "Core System Messages Canvas");
    SceneObject& ads = ensure(Object(), "[ADS DUMMY CANVAS]");
    for (const char* name : {"Banner", "Interstitial", "Rewarded Video"}) ensure(ads, name);
}

}
