#pragma once

#include <boost/describe/enum.hpp>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Tolvane {

enum class ConditionCheckType {
    None = 0,
    PassLevelWorldAndLevel = 1,
    OpenChestCount = 2,
    EquipWeapon = 3,
    UpgradeWeaponToLevel = 4,
    SalvageEquipmentCount = 5,
    AnyGunLevelReached = 6,
    PlayerExpLevelReached = 7,
};

BOOST_DESCRIBE_ENUM(ConditionCheckType, None, PassLevelWorldAndLevel, OpenChestCount, EquipWeapon, UpgradeWeaponToLevel,
                    SalvageEquipmentCount, AnyGunLevelReached, PlayerExpLevelReached)

// Checks conditions as tables write them: a type and its numbers, "7+5" for player level 5.
class ConditionCheckRegistry {
public:
    struct Outcome {
        bool isSatisfied = false;
        std::string message;     // what the player should do; empty when there is nothing to say
        bool wasChecked = true;  // false when the condition can't be read or nobody can check it
    };
    using Handler = std::function<Outcome(const std::vector<int>& parameters)>;
    struct Condition {
        ConditionCheckType type = ConditionCheckType::None;
        std::vector<int> parameters;
    };

    // Whatever can't be read or checked is not satisfied, and says why.
    static Outcome Evaluate(std::string_view spec);
    static std::optional<Condition> TryParse(std::string_view spec, std::string& errorMessage);
    static void Register(ConditionCheckType type, Handler handler);  // in place of an earlier one
    static void Unregister(ConditionCheckType type);
    static void Clear();
    static bool IsRegistered(ConditionCheckType type);
};

}
