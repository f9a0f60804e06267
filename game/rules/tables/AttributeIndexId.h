#pragma once

namespace Tolvane {

// The statistics that the game knows by number, one row each in AttributeTable. Rates, ratios and multipliers are in
// basis points. What counts only for one kind of weapon has its base attribute's number times 1000 and a bit; what
// multiplies a base attribute, its number times 100.
struct AttributeIndexId {
    enum : int {
        hp = 101,
        DamageMin = 102,
        DamageMax = 103,
        Damage = 104,
        CritRate = 105,
        CritDamageMultiplier = 106,
        AttackRange = 107,
        FireRate = 108,
        Spread = 109,
        MaxAmmo = 110,
        ReloadCooldown = 111,
        aimDuration = 112,
        BulletsPerShotMin = 113,
        BulletsPerShotMax = 114,
        BulletSpeedMin = 115,
        BulletSpeedMax = 116,
        Accuracy = 117,
        OverallDefense = 118,
        visionRange = 201,
        attackDistance = 202,
        fleeDistance = 203,
        moveSpeed = 204,
        patrollingSpeed = 205,
        patrollingMultiplier = 206,
        patrollingIdleDuration = 207,
        angularSpeed = 208,
        preferedDistanceToPlayer = 209,
        level = 301,
        eliteHealthMult = 302,
        eliteDamageMult = 303,
        healForPlayerMin = 304,
        healForPlayerMax = 305,
        targetRingSize = 306,
        hitTextOffsetY = 307,
        hitTextOffsetForward = 308,
        Power = 309,
        DamageSMG = 104001,
        DamageMiniGun = 104002,
        DamageShotGun = 104003,
        DamageSniperRifle = 104004,
        DamageGrenade = 104005,
        Damagepistol = 104006,
        DamageRemoteGun = 104901,
        DamageMelee = 104902,
        DamageExplosion = 104903,
        RemoteDefense = 118901,
        MeleeDefense = 118902,
        ExplosionDefense = 118903,
        hp_Ratio = 10100,
        Damage_Ratio = 10400,
        CritRate_Ratio = 10500,
        CritDamageMultiplier_Ratio = 10600,
        AttackRange_Ratio = 10700,
        FireRate_Ratio = 10800,
        Spread_Ratio = 10900,
        ReloadCooldown_Ratio = 11100,
    };
};

}
