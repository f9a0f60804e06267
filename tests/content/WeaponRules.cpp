/*
 * Checks weapons from both ends: CheckWeapon follows a row of plan/roster into the tables that
 * must know the weapon, and CheckStage goes from a row of WeaponStatsTable back to the roster, so
 * a weapon missing on either side is reported. Both compare the numbers of a stage with those in
 * ShowAttribute of WeaponBaseTable. CheckWeapons runs them and adds rules for random terms,
 * attributes and constants.
 */
#include <algorithm>
#include <cmath>

#include "tests/content/Rules.h"

namespace Tolvane {

namespace {

enum Attribute { Damage = 104, Range = 107, FireRate = 108 };

// An attribute that isn't listed reads as 0, so it fails the comparisons below unless the stage
// has 0 as well.
int Shown(const Row& base, int attribute) {
    for (const std::vector<int>& pair : base.Lists("ShowAttribute"))
        if (pair[0] == attribute) return pair[1];
    return 0;
}

// Stages count from 0, and a missing one gives nullptr. CheckKeys refuses a second row with the
// same WeaponId and Level, so the first match is enough.
const Row* FindStage(const Content& content, const std::string& weapon, int stage) {
    for (const Row& row : content.Rows("tables/WeaponStatsTable"))
        if (row.Text("WeaponId") == weapon && row.Number("Level") == stage) return &row;
    return nullptr;
}

// Nobody owns these two, and they never reload.
bool IsOfHotkey(const std::string& weapon) { return weapon == "Weapon_Grenade_001" || weapon == "Weapon_TeslaGun_001"; }

// Levels, parcels and the tower draw from the pools.
bool IsInPoolOrShop(const Content& content, int item) {
    // The first number of an entry is the item; what follows it doesn't matter here.
    auto holds = [&](const char* table, const char* column) {
        return std::ranges::any_of(content.Rows(table), [&](const Row& row) {
            return std::ranges::any_of(row.Lists(column), [&](const auto& entry) { return entry[0] == item; });
        });
    };
    return holds("tables/DropPoolTable", "MustDropItem") || holds("tables/DropPoolTable", "RandomItem") ||
           holds("tables/ShopItemConfig", "ItemConfig");
}

void CheckStage(Content& content, const Row& stage) {
    // From there on the other rules ask for all that a player needs to own it.
    content.Require(content.Find("plan/roster", "WeaponId", stage.Text("WeaponId")), stage,
                    "plan/roster has no row of {}", stage.Text("WeaponId"));
    int bullets = stage.Number("BulletsPerShotMin");
    int magazine = stage.Number("MaxAmmo");
    content.Require(bullets > 0 && bullets == stage.Number("BulletsPerShotMax"), stage,
                    "BulletsPerShotMin and BulletsPerShotMax must be one number above 0");
    // Testing bullets first keeps the remainder from dividing by 0. With 3 bullets a shot, 30
    // passes and 31 doesn't. A magazine of 0 passes as well, which is why it has its own rule
    // below.
    content.Require(bullets > 0 && magazine % bullets == 0, stage,
                    "a magazine of {} holds no whole number of shots of {}", magazine, bullets);
    content.Require(magazine > 0 || IsOfHotkey(stage.Text("WeaponId")), stage, "there is no magazine");
    // Fights and pages count with the shown number.
    const Row* base = content.Find("tables/WeaponBaseTable", "WeaponId", stage.Text("WeaponId"));
    // Without a base row the stage is measured against its own Damage, which leaves only the
    // spread to check. CheckWeapon reports the missing row for weapons of the roster.
    int damage = base ? Shown(*base, Damage) : stage.Number("Damage");
    content.Require(stage.Number("Damage") == damage, stage, "Damage must be {}, the 104 of WeaponBaseTable", damage);
    // Comparing the sum with twice the damage avoids halves: 95 and 105 fit a damage of 100, 95
    // and 106 don't.
    content.Require(stage.Number("DamageMin") + stage.Number("DamageMax") == 2 * damage, stage,
                    "DamageMin and DamageMax must lie around {}, the 104 of WeaponBaseTable", damage);
}

void CheckWeapon(Content& content, const Row& weapon) {
    const std::string& id = weapon.Text("WeaponId");
    content.Require(weapon.Number("CardsForStage1") > 0, weapon, "the second stage must cost cards");
    const Row* item = content.Find("tables/ItemTable", "ItemId", weapon.Text("ItemId"));
    // The link must hold in both directions: the roster names the item, and the item names the
    // weapon.
    content.Require(item && item->Text("WeaponId") == id, weapon, "item {} must name {}", weapon.Text("ItemId"), id);
    content.Require(content.Find("tables/WeaponFragmentTypeTable", "TypeId", id), weapon,
                    "WeaponFragmentTypeTable has no row of {}", id);
    content.Require(IsOfHotkey(id) || IsInPoolOrShop(content, weapon.Number("ItemId")), weapon,
                    "{} is in no drop pool and no shop: nobody can own it", id);
    const Row* base = content.Find("tables/WeaponBaseTable", "WeaponId", id);
    const Row* stage = FindStage(content, id, 0);
    content.Require(base, weapon, "WeaponBaseTable has no row of {}", id);
    content.Require(stage && FindStage(content, id, 1), weapon, "WeaponStatsTable lacks a stage of {}", id);
    // Require goes on after a failure, so the pointers are tested before they are followed. Stage
    // 1 must exist, but nothing below reads it.
    if (!base || !stage) return;

    // The details page shows them.
    content.Require(Shown(*base, FireRate) == std::lround(stage->Decimal("FireRate") * 60), *base,
                    "108 must be the shots a minute, {}", std::lround(stage->Decimal("FireRate") * 60));
    content.Require(Shown(*base, Range) == std::lround(stage->Decimal("AttackRange") * 10000), *base,
                    "107 must be the range, {}", std::lround(stage->Decimal("AttackRange") * 10000));
}

}

void CheckWeapons(Content& content) {
    for (const Row& weapon : content.Rows("plan/roster")) CheckWeapon(content, weapon);
    for (const Row& stage : content.Rows("tables/WeaponStatsTable")) CheckStage(content, stage);
    // Where the game looks when no weapon is set.
    if (const Row* second = content.Find("plan/roster", "RosterIndex", 1))
        content.Require(second->Text("WeaponId") == "Weapon_Pistol_001", *second, "the first weapon stands at index 1");

    for (const Row& term : content.Rows("tables/WeaponRandomTermTable"))
        content.Require(term.Number("Type") == 1, term,
                        "a weapon's terms are attributes: of a buff it shows the raw number");
    // A GroupID of 0 passes for any attribute; hp_Ratio may have a group but needn't.
    for (const Row& attribute : content.Rows("tables/AttributeTable"))
        content.Require(!attribute.Number("GroupID") || attribute.Text("AttributeId") == "hp_Ratio", attribute,
                        "in a group this bonus is worth nothing; only hp_Ratio has one");
    // Growth of damage by upgrade and by creation, and its spread. Without the row the game takes its own number.
    for (int id : {3, 7, 21})
        if (const Row* constant = content.Find("tables/GlobeTable", "ID", id))
            content.Require(constant->Number("Value") > 0, *constant,
                            "at 0 weapons do no damage; leave the row out instead");
}

}
