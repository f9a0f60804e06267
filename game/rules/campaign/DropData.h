#pragma once

#include <boost/describe/class.hpp>
#include <boost/describe/enum.hpp>
#include <optional>
#include <string>

#include "engine/core/Reference.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/Rarity.h"

namespace Tolvane {

using namespace Engine;

class CharacterData;
class WeaponData;

// What one reward gives.
enum class DropableItemType {
    None = -1,
    Currency = 0,
    WeaponCard = 1,
    Heal = 2,
    Weapon = 3,
    Character = 4,
    Drop = 5,  // an item of the item table, or a list of drop pools that is still to be rolled
    Pass = 6,  // the same; the parcel for a cleared level is rolled from these
};
BOOST_DESCRIBE_ENUM(DropableItemType, None, Currency, WeaponCard, Heal, Weapon, Character, Drop, Pass)

// How a new pickup flies out of its owner.
enum class DropFallingStyle { Default = 0, Coin = 1 };
BOOST_DESCRIBE_ENUM(DropFallingStyle, Default, Coin)

// One reward of a level, a room, a chest, an enemy or a parcel.
struct DropData {
    DropableItemType DropType = DropableItemType::Currency;
    Tolvane::CurrencyType CurrencyType = Tolvane::CurrencyType::Coins;
    Ref<WeaponData> Weapon;
    int Amount = 0;  // coins, cards, health points or items
    Ref<CharacterData> Character;
    int Level = 0;
    Rarity DropRarity = Rarity::White;
    std::string StringParam;  // drop pools that are still to be rolled
    int ItemTableItemId = 0;  // once rolled

    static DropData OfCurrency(Tolvane::CurrencyType type, int amount);
    static bool IsStringParameterDropType(DropableItemType type) {
        return type == DropableItemType::Drop || type == DropableItemType::Pass;
    }
    BOOST_DESCRIBE_CLASS(DropData, (),
                         (DropType, CurrencyType, Weapon, Amount, Character, Level, DropRarity, StringParam,
                          ItemTableItemId),
                         (), ())
};

// The two currencies as items of the item table.
struct ItemTableGameCurrencyItemIds {
    static constexpr int CoinsItemId = CurrencyController::CoinItemId;
    static constexpr int DiamondsItemId = CurrencyController::DiamondItemId;

    static std::optional<Tolvane::CurrencyType> TryGetCurrencyType(int itemTableItemId);
};

}
