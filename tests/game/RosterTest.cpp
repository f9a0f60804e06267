/*
 * Checks characters and their unlocking, upgrades and power against two small characters written
 * as XML. SetUp writes the content first, then brings up storage, profile, save and character
 * controller in that order, as each test needs them. Fox is locked and has gaps between his
 * upgrades, Maple is open from the start. The controllers are static, so calling Init again stands
 * for the next start of the game.
 */
#include "engine/scene/Resources.h"
#include "game/rules/characters/CharacterCardController.h"
#include "game/rules/characters/CharactersController.h"
#include "game/rules/weapons/SpoilsRecommendedWeaponsConfig.h"
#include "game/services/GameMVCContext.h"
#include "game/services/GameServices.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "tests/engine/EngineTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

class RosterTest : public EngineTest {
protected:
    void SetUp() override {
        WriteContent("settings/Build.xml", R"(<BuildSettings packageIdentifier="test"
            saveKey="AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8=" saveSalt="AAECAwQFBgcICQoLDA0ODw=="/>)");
        // Upgrades 0 and 2 change the stage, 1 and 3 say nothing and must inherit it.
        WriteContent("settings/Fox.xml", R"(<CharacterData id="Fox" requiredLevel="9" cardsToUnlock="10">
            <stages><Stage healthBarOffset="0 1 0"/><Stage healthBarOffset="0 2 0"/></stages>
            <upgrades>
                <Upgrade changeStage="true" stageIndex="0"><stats power="300" keyUpgradeNumber="2"/></Upgrade>
                <Upgrade/>
                <Upgrade changeStage="true" stageIndex="1"><stats power="700" keyUpgradeNumber="5"/></Upgrade>
                <Upgrade/>
            </upgrades></CharacterData>)");
        WriteContent("settings/Maple.xml", R"(<CharacterData id="Maple"><stages><Stage/></stages>
            <upgrades><Upgrade><stats health="200" power="100" keyUpgradeNumber="0"/></Upgrade></upgrades></CharacterData>)");
        WriteContent("settings/All.xml", R"(<CharactersDatabase characters="Fox; Maple"/>)");
        EngineTest::SetUp();
        SaveCrypto::Init();
        GameServices::SetSaveStorage(std::make_shared<FileJsonSaveStorage>());
        PlayerProfileManager::Init();
        SaveController::Init(0, false);
        CharactersController::Init(Resources::Load<CharactersDatabase>("All"));
        fox = CharactersController::GetCharacter("Fox");
    }
    // The storage is set globally and would otherwise outlast this test.
    void TearDown() override { GameServices::SetSaveStorage(nullptr); }

    CharacterData* fox = nullptr;
};

}

TEST_F(RosterTest, AnUpgradeKeepsTheLookOfTheLastOneThatChangedIt) {
    // Numbers before the first upgrade get stage 0, upgrade 3 keeps the look of 2, and 9 lies past
    // the end and gets the last look.
    for (auto [upgrade, height] : {std::pair{-2, 1.0f}, {1, 1}, {2, 2}, {3, 2}, {9, 2}})
        EXPECT_EQ(fox->GetStage(upgrade).healthBarOffset.y, height) << upgrade;
}

TEST_F(RosterTest, LevelsAskForThePowerOfTheLastKeyUpgrade) {
    // The key upgrades of both characters count together: 0 gives 100 from Maple, 2 gives 300 and
    // 5 gives 700 from Fox. Asking for 4 finds 2 as the last one reached, hence 300, and -1 falls
    // back to the lowest.
    for (auto [asked, power] : {std::pair{-1, 100}, {0, 100}, {4, 300}, {5, 700}, {99, 700}})
        EXPECT_EQ(CharactersController::GetCeilingUpgradePower(asked), power) << asked;
    EXPECT_EQ(CharactersController::BasePower(), 100);
}

TEST_F(RosterTest, CardsUnlockBeforeTheLevelDoes) {
    CharacterCardController::Init(CharactersController::GetDatabase());
    CharacterCardController::AddCards("Fox", 7);
    // Neither a negative amount nor an unknown name may change anything: 7 and 3 make exactly the
    // 10 cards that Fox costs. Had -7 counted, he would end with 3.
    CharacterCardController::AddCards("Fox", -7);
    CharacterCardController::AddCards("Nobody", 7);
    EXPECT_FALSE(fox->IsUnlocked());
    CharacterCardController::AddCards("Fox", 3);
    EXPECT_TRUE(fox->IsUnlocked());
    EXPECT_EQ(fox->CardsAmount(), 10);
}

TEST_F(RosterTest, ALockedChoiceWaitsInTheSave) {
    EXPECT_EQ(CharactersController::SelectedCharacter()->ID(), "Maple");
    // Fox is still locked, so the choice is only noted in the save. Each Init reads it again: the
    // first still falls back to Maple, the second comes after the ten cards and picks Fox.
    CharactersController::SelectCharacter(fox);
    EXPECT_EQ(GameMVCContext::CharacterSelection->SelectedCharacterID, "Fox");
    CharactersController::Init(CharactersController::GetDatabase());
    EXPECT_EQ(CharactersController::SelectedCharacter()->ID(), "Maple");
    fox->AddCards(10);
    CharactersController::Init(CharactersController::GetDatabase());
    EXPECT_EQ(CharactersController::SelectedCharacter(), fox);
}

TEST_F(RosterTest, LevelsRecommendWeapons) {
    WriteContent("settings/Advice.xml", R"(<SpoilsRecommendedWeaponsConfig><levelRecommendations>
        <Level RecommendedIndices="4; 2"/></levelRecommendations></SpoilsRecommendedWeaponsConfig>)");
    const auto& advice = *Resources::Load<SpoilsRecommendedWeaponsConfig>("Advice");
    using Indices = std::array<int, 8>;
    // The list names two indices for a fixed array of eight, and the rest are zeros on both sides
    // of the comparison.
    EXPECT_EQ(advice.GetRecommendedIndicesForLevel(0), (Indices{4, 2}));
    // Level 1 has no entry and level -1 doesn't exist, so both get eight indices in a row instead.
    EXPECT_EQ(advice.GetRecommendedIndicesForLevel(1), (Indices{3, 4, 5, 6, 7, 8, 9, 10}));
    EXPECT_EQ(advice.GetRecommendedIndicesForLevel(-1), (Indices{0, 1, 2, 3, 4, 5, 6, 7}));
}

}
