#pragma once

#include <vector>

#include "engine/scene/Asset.h"
#include "engine/scene/Component.h"

namespace Tolvane {

using namespace Engine;

// A step of the start-up, authored as a settings asset.
class InitModule : public SettingsAsset {
public:
    virtual std::string ModuleName() const = 0;
    virtual void CreateComponent() = 0;
    BOOST_DESCRIBE_CLASS(InitModule, (SettingsAsset), (), (), ())
};

// The steps of the start-up in order. The one named "Save Controller" runs first wherever it stands.
class ProjectInitSettings : public SettingsAsset {
public:
    const std::vector<Ref<InitModule>>& Modules() const { return modules; }
    template <class T>
    T* GetModule() const {
        for (const auto& module : modules)
            if (T* found = dynamic_cast<T*>(module.Get())) return found;
        return nullptr;
    }
    void Init();

private:
    std::vector<Ref<InitModule>> modules;
    BOOST_DESCRIBE_CLASS(ProjectInitSettings, (SettingsAsset), (), (), (modules))
};

// The first object of the game. It runs the start-up once and stays for good.
class Initializer : public Component {
public:
    static constexpr int CallOrder = -999;  // everybody else may rely on a loaded save

    // Lets any scene be started alone: makes the object from its template when the first scene has not.
    static void EnsureExists();
    static Initializer* Instance() { return instance.Get(); }

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    void EnsureChildren();

    static inline Ref<Initializer> instance;
    Ref<ProjectInitSettings> initSettings;
    BOOST_DESCRIBE_CLASS(Initializer, (Component), (), (), (initSettings))
};

}
