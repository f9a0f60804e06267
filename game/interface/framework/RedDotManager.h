#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Reference.h"

namespace Tolvane {

using namespace Engine;

class UIRedDot;

// The paths of the marks. "{0}" stands for a number.
struct RedDotPath {
    static constexpr std::string_view WorkshopEquip = "Equip";
    static constexpr std::string_view WorkshopBtnMake = "Equip/BtnMake";
    static constexpr std::string_view WorkshopTab = "Equip/BtnMake/Tab";
    static constexpr std::string_view Workshop = "Equip/BtnMake/Tab/{0}";  // a recipe that can be made
    static constexpr std::string_view EquipSlot = "Equip/Slot/{0}";        // a weapon that can be upgraded
    static constexpr std::string_view OnboardingEquip = "Equip/Onboarding";
    static constexpr std::string_view OnboardingBtnMake = "Equip/BtnMake/Onboarding";
    static constexpr std::string_view OnboardingTab = "Equip/BtnMake/Tab/Onboarding";
    static constexpr std::string_view Shop = "Shop";
    static constexpr std::string_view DailyMustFreeBuy = "Shop/FreeBuy";
    static constexpr std::string_view ShopBox1 = "Shop/Box1";
    static constexpr std::string_view ShopBox2 = "Shop/Box2";
    static constexpr std::string_view GoldFreeBuy = "Shop/GoldFreeBuy";
    static constexpr std::string_view VipClaim = "Shop/VipClaim";

    static std::string WithNumber(std::string_view path, int number);
};

// What waits for the player, as counts on a tree of paths. A mark shows the sum of everything at and below its path, so
// the button of a page lights up for whatever can be done inside. Counts survive scene loads and are not saved.
class RedDotManager {
public:
    static void SetRedDotCount(std::string_view path, int count);
    static int GetRedDotCount(std::string_view path);

    // A badge shows one path at a time, and is told at once and at every change.
    static void Register(std::string_view path, UIRedDot* badge);
    static void Unregister(UIRedDot* badge);
    static void Clear();

private:
    struct Binding {
        std::string path;
        Ref<UIRedDot> badge;
    };
    static inline std::map<std::string, int, std::less<>> counts;  // only those above 0
    static inline std::vector<Binding> bindings;
};

}
