#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/ui/Sprite.h"
#include "game/rules/inventory/CurrencyType.h"
#include "game/services/Duo.h"

namespace Tolvane {

using namespace Engine;

struct WeaponStatsRow;

// A stage of a weapon: its gun, its bullets, and its row in the stats table, which says what it can do.
class WeaponUpgrade {
public:
    int Price() const { return price; }  // of reaching it; of stage 1 also the cards that unlock the weapon
    Tolvane::CurrencyType CurrencyType() const { return currencyType; }
    Sprite* PreviewSprite() const { return previewSprite.Get(); }
    SceneObject* WeaponTemplate() const { return weaponTemplate.Get(); }
    SceneObject* BulletTemplate() const { return bulletTemplate.Get(); }
    const std::string& TableKey() const { return tableKey; }
    int KeyUpgradeNumber() const { return keyUpgradeNumber; }  // measures how hard levels are; -1: it doesn't

    // In combat. A stage without a row has values that can be played.
    DuoInt Damage() const;
    int MidDamage() const;
    float CritRate() const;
    float CritDamageMultiplier() const;
    int MaxAmmo() const;  // 0: never runs dry
    float ReloadCooldown() const;
    float RangeRadius() const;
    float FireRate() const;  // shots a second
    float Spread() const;
    int Power() const;
    DuoInt BulletsPerShot() const;
    DuoFloat BulletSpeed() const;

    const WeaponStatsRow* GetRow() const;

private:
    int price = 0;
    Tolvane::CurrencyType currencyType = Tolvane::CurrencyType::Coins;
    Ref<Sprite> previewSprite;
    Ref<SceneObject> weaponTemplate, bulletTemplate;
    std::string tableKey;
    int maxAmmo = 0;  // these two count without a row
    float reloadCooldown = 1;
    int keyUpgradeNumber = -1;
    mutable bool warnedMissing = false;
    BOOST_DESCRIBE_CLASS(WeaponUpgrade, (), (), (),
                         (price, currencyType, previewSprite, weaponTemplate, bulletTemplate, tableKey, maxAmmo,
                          reloadCooldown, keyUpgradeNumber))
};

}
