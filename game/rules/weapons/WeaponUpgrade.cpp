/*
 * Gives the combat values of a weapon stage. Each getter asks GetRow for the stage's row in the
 * stats table and takes the value from there; without a row it falls back to a constant or to the
 * stage's own field. The row is looked up again on each call and not kept.
 */
#include "game/rules/weapons/WeaponUpgrade.h"

#include "engine/core/Log.h"
#include "game/rules/tables/WeaponStatsTable.h"

namespace Tolvane {

using namespace Engine;

const WeaponStatsRow* WeaponUpgrade::GetRow() const {
    if (tableKey.empty()) return nullptr;
    const WeaponStatsRow* row = WeaponStatsTable::Get(tableKey);
    // One warning per stage object: the flag is mutable so that this const method can set it, and
    // without it every getter call would log again. An empty key has already returned above,
    // silently.
    if (!row && !warnedMissing) {
        warnedMissing = true;
        Log::Warning("[WeaponUpgrade] CSV 未找到 tableKey=\"{}\" (LoadedCount={})", tableKey,
                     WeaponStatsTable::LoadedCount());
    }
    return row;
}

DuoInt WeaponUpgrade::Damage() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->Damage : DuoInt{10, 15};
}

int WeaponUpgrade::MidDamage() const {
    const WeaponStatsRow* row = GetRow();
    // A row brings its own middle value, which isn't worked out from its Damage. Without one,
    // Damage() falls back to 10 to 15, and the point halfway between them is taken, so both
    // getters agree.
    return row ? row->MidDamage : Damage().Lerp(0.5f);
}

float WeaponUpgrade::CritRate() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->CritRate : 0;
}

float WeaponUpgrade::CritDamageMultiplier() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->CritDamageMultiplier : 1.5f;
}

int WeaponUpgrade::MaxAmmo() const {
    const WeaponStatsRow* row = GetRow();
    // The row wins even when it says 0; the stage's own maxAmmo is read only when there is no row.
    // ReloadCooldown follows the same order.
    return row ? row->MaxAmmo : maxAmmo;
}

float WeaponUpgrade::ReloadCooldown() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->ReloadCooldown : reloadCooldown;
}

float WeaponUpgrade::RangeRadius() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->AttackRange : 20;
}

float WeaponUpgrade::FireRate() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->FireRate : 2;
}

float WeaponUpgrade::Spread() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->Spread : 5;
}

int WeaponUpgrade::Power() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->Power : 0;
}

DuoInt WeaponUpgrade::BulletsPerShot() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->BulletsPerShot : DuoInt{1, 1};
}

DuoFloat WeaponUpgrade::BulletSpeed() const {
    const WeaponStatsRow* row = GetRow();
    return row ? row->BulletSpeed : DuoFloat{10, 15};
}

}
