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
    int Power() const { return 0; }

private:
    Engine::Ref<Engine::SceneObject> weaponTemplate;
    BOOST_DESCRIBE_CLASS(WeaponUpgrade, (), (), (), (weaponTemplate))
};

// A weapon of the roster.
class WeaponData : public Engine::SettingsAsset {
public:
    void Init() {}
    const std::string& ID() const { return id; }
    const std::string& WeaponName() const { return weaponName; }
    Engine::SceneObject* DropTemplate() const { return dropTemplate.Get(); }
    std::int64_t InstanceId() const { return 0; }  // of the piece in the backpack; 0: none
    void SetSaveInstanceId(std::int64_t /*instanceId*/) {}
    const WeaponUpgrade* GetCurrentUpgrade() const { return nullptr; }

private:
    std::string id;
    std::string weaponName;
    Engine::Ref<Engine::SceneObject> dropTemplate;  // what lies in a level
    BOOST_DESCRIBE_CLASS(WeaponData, (Engine::SettingsAsset), (), (), (id, weaponName, dropTemplate))
};

}
