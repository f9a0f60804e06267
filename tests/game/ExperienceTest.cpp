/*
 * Checks how experience becomes levels, how written conditions are judged and how long new recipes
 * stay marked. The fixture writes small tables of its own before the game starts, then listens to
 * the events and starts ExperienceController with four levels, so the expected numbers can be
 * worked out by hand. Experience is gained first and counts towards a level once it is applied, by
 * ApplyExperience or by the next Init.
 */
#include <gmock/gmock.h>

#include "engine/core/Time.h"
#include "game/rules/progression/ConditionCheckRegistry.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/ExperienceDatabase.h"
#include "game/rules/progression/FunctionUnlockModel.h"
#include "game/rules/workshop/WorkShopSave.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;
using testing::ElementsAre;

namespace {

// Holds the two numbers that an early save kept under "Experience". BOOST_DESCRIBE_CLASS lists
// them so that code can find them by name; a field missing from that list would go unnoticed.
struct EarlyExperienceSave : ISaveObject {
    int CurrentLevel = 0, CurrentExperiencePoints = 0;
    BOOST_DESCRIBE_CLASS(EarlyExperienceSave, (), (CurrentLevel, CurrentExperiencePoints), (), ())
};

class ExperienceTest : public GameTest {
protected:
    // The tables have to be written before GameTest::SetUp. The listeners come before Init,
    // because Init may already open features and that should be heard too.
    void SetUp() override {
        // These are totals from the very beginning. The steps from level to level are therefore
        // 100, 150 and 200.
        WriteContent("settings/Levels.xml", R"(<ExperienceDatabase><experienceData>
            <L experienceRequired="0"/><L experienceRequired="100"/><L experienceRequired="250"/><L experienceRequired="450"/>
            </experienceData></ExperienceDatabase>)");
        // Feature 101 waits for player level 3, while 301 has no condition and opens at once. The
        // condition of 401 is of a type that has no handler here, so it stays shut.
        WriteTable("FunctionUnlock", "ID,TargetTypeParam\n101, 7 + 3\n301,\n401,2+1\n0,");
        GameTest::SetUp();
        FunctionUnlockModel::OnFeatureUnlocked.Add(&listener, [this](FunctionUnlockFeature feature) {
            told.push_back("opened " + std::to_string(static_cast<int>(feature)));
        });
        ExperienceController::LevelIncreased.Add(&listener, [this] { told.push_back("level"); });
        ExperienceController::ExperienceGained.Add(&listener,
                                                   [this](int amount) { told.push_back(std::to_string(amount)); });
        ExperienceController::Init(Resources::Load<ExperienceDatabase>("Levels"));
    }

    Referable listener;
    // What the events said, in the order they came: a risen level, an opened feature or an amount
    // of experience.
    std::vector<std::string> told;
};

}

TEST_F(ExperienceTest, OneRunMayRaiseSeveralLevels) {
    EXPECT_THAT(told, ElementsAre("opened 301"));
    ExperienceController::GainExperience(60, 1);
    ExperienceController::GainExperience(200, 2);
    // Gained but not applied yet, so nothing shows.
    EXPECT_EQ(ExperienceController::ExperiencePoints(), 0);
    ExperienceController::ApplyExperience();
    // The second call finds nothing left to apply; the list below has a single "260".
    ExperienceController::ApplyExperience();
    EXPECT_EQ(ExperienceController::CurrentLevel(), 3);
    // 60 and 200 make 260. Level 3 begins at 250, which leaves 10, and level 4 at 450, which makes
    // the bar 200 long.
    EXPECT_EQ(ExperienceController::ExperiencePoints(), 10);
    EXPECT_EQ(ExperienceController::GetXpPointsForDisplay(), 10);
    EXPECT_EQ(ExperienceController::GetXpSpanForDisplay(), 200);
    // Both levels come first, then the feature they open, then the whole amount in one piece.
    EXPECT_THAT(told, ElementsAre("opened 301", "level", "level", "opened 101", "260"));

    // Together with the 10 left over this makes exactly the 200 that level 4 asks for.
    ExperienceController::GainExperience(190);
    ExperienceController::ApplyExperience();
    EXPECT_EQ(ExperienceController::CurrentLevel(), 4) << "exactly enough";
    EXPECT_EQ(ExperienceController::ExperiencePoints(), 0);
    ExperienceController::GainExperience(810);
    ExperienceController::ApplyExperience();
    EXPECT_EQ(ExperienceController::CurrentLevel(), 4);
    // Beyond the last level the points are kept in full; the display alone stops at 200.
    EXPECT_EQ(ExperienceController::ExperiencePoints(), 810);
    EXPECT_EQ(ExperienceController::GetXpPointsForDisplay(), 200) << "the last level's bar is full";
    EXPECT_EQ(ExperienceController::GetXpSpanForDisplay(), 200);
    ExperienceController::SetLevelDev(1);
    EXPECT_TRUE(FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::FeatureWorkshop));  // for good
    EXPECT_FALSE(FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::GameplayBossSupply));
    EXPECT_FALSE(FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::FeatureClan));
    EXPECT_FALSE(FunctionUnlockModel::IsFeatureUnlocked(FunctionUnlockFeature::None));
}

TEST_F(ExperienceTest, WhatAnEndedGameLeftIsAppliedAtTheNextStart) {
    ExperienceController::GainExperience(120);
    // Starting again stands for the next launch. The 120 points were never applied, and they are
    // enough for the 100 of level 2.
    ExperienceController::Init(Resources::Load<ExperienceDatabase>("Levels"));
    EXPECT_EQ(ExperienceController::CurrentLevel(), 2);
}

TEST_F(ExperienceTest, EarlySavesCountedAllExperience) {
    struct {
        // The new level follows from the total alone, whatever level was stored: 300 is 50 past
        // the 250 of level 3, and 9999 is 9549 past the 450 of the last level.
        int level, total, newLevel, newPoints;
    } cases[] = {{1, 300, 3, 50}, {4, 120, 2, 20}, {9, 9999, 4, 9549}, {1, 0, 1, 0}};
    for (const auto& [level, total, newLevel, newPoints] : cases) {
        // Started twice in each round: once to have a save to write the early numbers into, and
        // once more to read them back and convert them.
        StartGame();
        auto& early = SaveController::GetSaveObject<EarlyExperienceSave>("Experience");
        early.CurrentLevel = level;
        early.CurrentExperiencePoints = total;
        SaveController::Save(true, false);
        StartGame();
        EXPECT_EQ(ExperienceController::CurrentLevel(), newLevel) << total;
        EXPECT_EQ(ExperienceController::ExperiencePoints(), newPoints) << total;
    }
}

TEST_F(ExperienceTest, ConditionsSayWhatIsMissing) {
    struct {
        std::string_view condition, message;
        // True where a handler has judged the parameters, even if it found one missing. False
        // where the text is malformed or no handler exists.
        bool wasChecked = false;
    } cases[] = {{" ", "spec empty"},
                 {"+5", "missing type segment"},
                 {"x+5", "invalid type segment"},
                 {"0+1", "type cannot be None"},
                 {"9+1", "unknown ConditionCheckType: 9"},
                 {"7+", "empty parameter at index 1"},
                 {"7+x", "invalid integer parameter at index 1"},
                 {"7", "缺少玩家等级条件参数", true},
                 {"1+2+3", "no handler for PassLevelWorldAndLevel"},
                 {"7+5", "玩家等级需要达到5级", true}};
    for (const auto& [condition, message, wasChecked] : cases) {
        ConditionCheckRegistry::Outcome outcome = ConditionCheckRegistry::Evaluate(condition);
        EXPECT_FALSE(outcome.isSatisfied) << condition;
        EXPECT_EQ(outcome.message, message);
        EXPECT_EQ(outcome.wasChecked, wasChecked) << condition;
    }
    EXPECT_TRUE(ConditionCheckRegistry::Evaluate(" 7 + 1 ").isSatisfied);
    // The handler gets the numbers after the type, so "2+3" gives it a single 3.
    ConditionCheckRegistry::Register(ConditionCheckType::OpenChestCount, [](const std::vector<int>& parameters) {
        return ConditionCheckRegistry::Outcome{parameters[0] <= 3, ""};
    });
    EXPECT_TRUE(ConditionCheckRegistry::Evaluate("2+3").isSatisfied);
    LogCapture log;
    // Takes the place of the handler above. There is one parameter, so at(7) throws, and Evaluate
    // has to turn that into a message instead of letting it through.
    ConditionCheckRegistry::Register(ConditionCheckType::OpenChestCount,
                                     [](const std::vector<int>& parameters) -> ConditionCheckRegistry::Outcome {
                                         return {parameters.at(7) > 0, ""};
                                     });
    EXPECT_TRUE(ConditionCheckRegistry::Evaluate("2+3").message.starts_with("handler exception: "));
    // Registering nullptr takes the handler away again, as the last check shows.
    ConditionCheckRegistry::Register(ConditionCheckType::OpenChestCount, nullptr);
    EXPECT_EQ(log.Count(LogLevel::Warning), 2);
    EXPECT_EQ(ConditionCheckRegistry::Evaluate("2+3").message, "no handler for OpenChestCount");
}

TEST_F(ExperienceTest, NewRecipesAreMarkedForADay) {
    WriteTable("WorkShopMakeFunctionTable", "ID,MakeType,UnlockLevel\n1,1,2\n2,1,3\n3,1,5\n4,9,3");
    WriteTable("WorkShopChangeFunctionTable", "ID,MakeType,UnlockLevel\n15,2,4");
    std::int64_t now = Clock::UtcTicks();
    Clock::SetSource([&now] { return now; });
    // Takes in what opens above level 2 and up to level 4. Recipe 1 opened before, recipe 3 opens
    // later, and recipe 4 has the unfitting type 9. The ids join type and recipe: 1 and 2 give
    // 1000002, 2 and 15 give 2000015.
    WorkShopSave::Get().RegisterNewlyUnlockedRecipes(2, 4);
    // A range that runs backwards adds nothing.
    WorkShopSave::Get().RegisterNewlyUnlockedRecipes(5, 3);
    EXPECT_THAT(WorkShopSave::Get().ActiveNewRecipeIds, ElementsAre(1000002, 2000015));
    EXPECT_TRUE(WorkShopSave::Get().IsNewRecipeBadgeActive(WorkshopMakeType::EquipmentRecombine, 15));
    // The clock reads this variable by reference, so adding to it lets time pass. After exactly 24
    // hours the mark must already be gone.
    now += 24 * 3600 * Clock::TicksPerSecond;
    EXPECT_FALSE(WorkShopSave::Get().IsNewRecipeBadgeActive(WorkshopMakeType::EquipmentRecombine, 15));
}

}
