#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "engine/scene/Asset.h"
#include "game/rules/weapons/RarityData.h"
#include "game/rules/weapons/WeaponUpgrade.h"
#include "game/services/SaveRecords.h"

namespace Tolvane {

using namespace Engine;

// What the player has of a weapon. Record "Weapon_" and its id.
struct WeaponSave : ISaveObject {
    int CardsAmount = 0;
    int UpgradeLevel = 0;         // its stage; 0 while it is locked
    std::int64_t InstanceId = 0;  // the piece in the backpack that is this weapon; 0: none
    BOOST_DESCRIBE_CLASS(WeaponSave, (), (CardsAmount, UpgradeLevel, InstanceId), (), ())
};

// A weapon of the roster.
class WeaponData : public SettingsAsset {
public:
    const std::string& ID() const { return id; }
    const std::string& WeaponName() const { return weaponName; }
    Tolvane::Rarity Rarity() const { return rarity; }
    const Tolvane::RarityData* RarityData() const;
    Sprite* Icon() const { return icon.Get(); }
    SceneObject* UITemplate() const { return uiTemplate.Get(); }      // shown on pages
    SceneObject* DropTemplate() const { return dropTemplate.Get(); }  // lies in levels
    const std::vector<WeaponUpgrade>& Upgrades() const { return upgrades; }

    WeaponSave& Save() const;
    int UpgradeLevel() const { return Save().UpgradeLevel; }
    int DisplayLevel() const;  // from 1
    int CardsAmount() const { return Save().CardsAmount; }
    std::int64_t InstanceId() const { return Save().InstanceId; }
    void SetSaveInstanceId(std::int64_t instanceId);

    // Stages. Empty for a weapon without any.
    const WeaponUpgrade* GetCurrentUpgrade() const;
    const WeaponUpgrade* GetNextUpgrade() const;  // empty at the last one
    const WeaponUpgrade* GetUpgrade(int index) const;
    int GetCurrentUpgradeIndex() const { return UpgradeLevel(); }
    bool IsMaxUpgrade() const { return GetNextUpgrade() == nullptr; }
    void Upgrade();  // whoever asks has paid
    static inline Event<WeaponData*> Upgraded;

private:
    std::string id;
    std::string weaponName;
    Tolvane::Rarity rarity = Tolvane::Rarity::White;
    Ref<Sprite> icon;
    Ref<SceneObject> uiTemplate, dropTemplate;
    std::vector<WeaponUpgrade> upgrades;
    BOOST_DESCRIBE_CLASS(WeaponData, (SettingsAsset), (), (),
                         (id, weaponName, rarity, icon, uiTemplate, dropTemplate, upgrades))
};

}
