#include <fmt/format.h>
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <string>
#include <vector>

namespace Tolvane {

namespace {

const std::vector<std::string> FloorsFromBelow = {"engine", "services", "rules",  "interface",
                                                  "world",  "pages",    "guides", "flow"};

// "game/rules/inventory/ItemData.h" lies on the floor "rules", all of engine/ below it. Main.cpp may use everything.
int FloorOf(const std::string& path) {
    std::string name = path.substr(0, path.find('/'));
    if (name == "game") name = path.substr(5, path.find('/', 5) - 5);
    auto floor = std::ranges::find(FloorsFromBelow, name);
    return static_cast<int>(floor - FloorsFromBelow.begin());
}

std::vector<std::string> SourceFiles() {
    std::vector<std::string> files;
    for (const char* folder : {"engine", "game"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(folder))
            if (entry.path().extension() == ".h" || entry.path().extension() == ".cpp")
                files.push_back(entry.path().generic_string());
    return files;
}

}

TEST(House, IncludesLeadDownstairs) {
    for (const std::string& file : SourceFiles()) {
        std::ifstream source(file);
        for (std::string line; std::getline(source, line);) {
            constexpr std::string_view Include = "#include \"";
            if (!line.starts_with(Include)) continue;
            std::string included = line.substr(Include.size(), line.rfind('"') - Include.size());
            EXPECT_LE(FloorOf(included), FloorOf(file)) << file << " includes " << included << " from a floor above";
        }
    }
}

// Whoever reads a page should not have to know the one that opens it: the areas of pages have an order, like floors.
TEST(House, AreasOfPagesKnowEachOtherOneWayOnly) {
    std::map<std::string, std::map<std::string, std::string>> known;  // area, the areas it includes, a file that does
    auto areaOf = [](const std::string& path) {
        constexpr std::string_view Pages = "game/pages/";
        return path.starts_with(Pages) ? path.substr(Pages.size(), path.find('/', Pages.size()) - Pages.size()) : "";
    };
    for (const std::string& file : SourceFiles()) {
        std::string area = areaOf(file);
        if (area.empty()) continue;
        known[area];
        std::ifstream source(file);
        for (std::string line; std::getline(source, line);) {
            std::string other = line.starts_with("#include \"") ? areaOf(line.substr(10)) : "";
            if (!other.empty() && other != area) known[area].emplace(other, file);
        }
    }
    // Whoever knows nobody, or is known by nobody, is in no circle and goes, until only circles are left.
    auto isAtAnEnd = [&](const auto& area) {
        return area.second.empty() ||
               std::ranges::none_of(known, [&](const auto& other) { return other.second.contains(area.first); });
    };
    for (auto next = known.begin(); (next = std::ranges::find_if(known, isAtAnEnd)) != known.end();) {
        std::string name = next->first;
        known.erase(next);
        for (auto& [area, others] : known) others.erase(name);
    }
    for (const auto& [area, others] : known)
        for (const auto& [other, file] : others) ADD_FAILURE() << file << " leads in a circle through " << other;
}

// Whoever has bought "No ads" must never see one, so whatever earns something goes through the rule that knows.
TEST(House, AdvertisementsAreAskedForByTheRuleOnly) {
    for (const std::string& file : SourceFiles()) {
        bool mayAsk = file.starts_with("game/services/platform/") || file == "game/rules/shop/RewardedAd.cpp" ||
                      file == "game/pages/shop/ShopAds.cpp";
        std::ifstream source(file);
        for (std::string line; !mayAsk && std::getline(source, line);)
            for (const char* question : {"AdsManager::Show", "HalvaneAds::Show"})
                EXPECT_EQ(line.find(question), line.npos) << file << " asks for an advertisement by itself";
    }
}

// Two classes of one name are one to the linker, which keeps either.
TEST(House, NoTwoHeadersShareAName) {
    std::map<std::string, std::string> known;
    for (const std::string& file : SourceFiles()) {
        std::filesystem::path path = file;
        if (path.extension() != ".h") continue;
        auto [other, isNew] = known.emplace(path.filename().string(), file);
        EXPECT_TRUE(isNew) << file << " and " << other->second;
    }
}

}
