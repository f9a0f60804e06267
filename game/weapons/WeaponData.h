#pragma once

#include <cstdint>
#include <string>

#include "engine/scene/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Tolvane {

// A stage of a weapon: its gun and what it can do.
class WeaponUpgrade {
public:
    Engine::SceneObject* WeaponTemplate() const { return weaponTemplate.Get(); }

private:
    Engine::Ref<Engine::SceneObject> weaponTemplate;
    BOOST_DESCRIBE_CLASS(WeaponUpgrade, (), (), (), (weaponTemplate))
};

// A weapon of the roster.
class WeaponData : public Engine::SettingsAsset {
public:
    void Init() {}
    const std::string& ID() const { return id; }
    std::int64_t InstanceId() const { return 0; }  // of the piece in the backpack; 0: none
    const WeaponUpgrade* GetCurrentUpgrade() const { return nullptr; }

private:
    std::string id;
    BOOST_DESCRIBE_CLASS(WeaponData, (Engine::SettingsAsset), (), (), (id))
};

}
