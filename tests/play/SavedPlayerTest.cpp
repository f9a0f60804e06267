#include <cstdlib>
#include <nlohmann/json.hpp>
#include <regex>
#include <set>

#include "engine/device/Files.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/SaveCrypto.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;
using nlohmann::json;

namespace {

// tests/play/saved-player is a player's data folder as the game leaves it. He has come as far as the fourth land, with
// guns, gear, parcels, a workshop of level 4 and what the shop remembers. The members of saved records are found by
// their names: whoever renames one takes from every player what lies under it.
//
// When a member goes on purpose, or new ones are to be watched as well, the game itself writes the folder anew:
//     RENEW=1 ./test play --gtest_filter='SavedPlayer.*'
class SavedPlayer : public testing::Test {
protected:
    void SetUp() override {
        GamePlayer anybody(TestData("anybody"));  // from now on saves can be read
        Files::Delete(folder);
        copy(kept, folder, std::filesystem::copy_options::recursive);
    }

    static std::filesystem::path SaveIn(const std::filesystem::path& data) {
        return std::filesystem::directory_iterator(data / "players")->path() / "save";
    }
    static json Read(const std::filesystem::path& data) {
        return json::parse(SaveCrypto::Unprotect(*Files::Read(SaveIn(data))));
    }
    static void Write(const std::filesystem::path& data, const json& save) {
        Files::Write(SaveIn(data), SaveCrypto::Protect(save.dump()));
    }

    // What the game reads it also writes, without members that it doesn't know.
    static void Mark(json& record) {
        json content = json::parse(std::string(record["json"]));
        content["unread"] = true;
        record["json"] = content.dump();
    }
    static bool WasRead(const json& record) { return !json::parse(std::string(record.at("json"))).contains("unread"); }

    // Of all members, such as "/Slots/ChestItemId".
    static std::set<std::string> NamesIn(const json& record) {
        static const std::regex number("/[0-9]+");
        std::set<std::string> names;
        json members = json::parse(std::string(record["json"])).flatten();
        for (const auto& [place, value] : members.items()) names.insert(std::regex_replace(place, number, ""));
        return names;
    }

    static void Visit(GamePlayer& player, int world, int level) {
        LevelSave::Get().WorldIndex = world;
        LevelSave::Get().LevelIndex = level;
        ASSERT_TRUE(player.StartLevel());
        player.Wait(1);
        ASSERT_TRUE(player.LeaveLevel());
    }

    static std::vector<std::string> CarriedGuns() {
        std::vector<std::string> guns;
        for (int slot = 0; slot < WeaponHudSlotsSave::DefaultHudSlotCount; ++slot)
            if (const WeaponData* gun = WeaponQuickSlots::GetWeaponDataAtHudSlot(slot)) guns.push_back(gun->ID());
        return guns;
    }

    const std::filesystem::path kept = "tests/play/saved-player", folder = TestData("saved-player");
};

}

TEST_F(SavedPlayer, FindsEverythingUnderItsName) {
    json before = Read(folder), marked = before;
    for (json& record : marked["saveObjects"]) Mark(record);
    Write(folder, marked);
    {
        GamePlayer player(folder);
        ASSERT_TRUE(player.WaitForLobby());
        EXPECT_EQ(CarriedGuns(),
                  (std::vector<std::string>{"Weapon_SMG_003", "Weapon_Minigun_002", "Weapon_Launcher_001"}));
        Visit(player, 0, 0);  // its lesson has a record, too
        Visit(player, 3, 3);  // where he stands
    }
    json after = Read(folder);
    if (std::getenv("RENEW")) {
        std::erase_if(after["saveObjects"].get_ref<json::array_t&>(),
                      [](const json& record) { return !WasRead(record); });
        return Write(kept, after);
    }
    std::map<int, json> records;
    for (const json& record : after["saveObjects"]) records[record["hash"]] = record;
    for (const json& record : before["saveObjects"]) {
        const json& now = records[record["hash"]];
        EXPECT_TRUE(WasRead(now)) << "nobody asks for this record any more, or by another name: " << record["json"];
        if (!WasRead(now)) continue;
        std::set<std::string> names = NamesIn(now);
        for (const std::string& name : NamesIn(record))
            EXPECT_TRUE(names.contains(name)) << "players lose what lies under \"" << name << "\"";
    }
}

}
