/*
 * Ends the game abruptly at awkward moments and checks what the next start finds. Kill keeps the
 * files as they were before the shutdown, and Start opens a new game on them, so a test sees just
 * what had been saved by then. The tests cover a fight, a defeat, the victory page and parcels
 * left without a slot. Balances are compared across the kill, which shows whether something was
 * lost, given back or paid twice.
 */
#include "engine/device/BackgroundWriter.h"
#include "engine/scene/TemplateReader.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/UILogin.h"
#include "game/pages/parcels/ChestReplacementPanel.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/GameMVCContext.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// Phones end games without asking, at any moment.
class ClosedGame : public testing::Test {
protected:
    static constexpr int SmallParcel = 70010101, BigParcel = 70010201;

    ClosedGame() {
        std::filesystem::remove_all(folder);
        Start();
    }
    // With false, reloadSceneOnSuccess is switched off on the login page as soon as that is
    // displayed, so that the lobby comes up in the same scene.
    void Start(bool isNewSceneAfterLogin = true) {
        player.reset();
        player.emplace(folder, 1080, 1920);
        if (!isNewSceneAfterLogin) {
            EXPECT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UILogin>(); }, 5));
            TemplateReader test("test");
            ReadFields(UIController::GetPage<UILogin>(), FieldsOf<UILogin>(),
                       XmlElement::Read(R"(<L reloadSceneOnSuccess="false"/>)", "test"), test);
        }
        EXPECT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
    }
    // What the game would write on its way out never reaches the disk.
    void Kill() {
        // The order makes the kill: pending writes are finished, the folder is copied, and only
        // then is the player destroyed. Whatever its shutdown writes goes into the old folder,
        // which is deleted and replaced by the copy.
        BackgroundWriter::Finish();
        const std::filesystem::path kept = TestData("closed-game-kept");
        std::filesystem::remove_all(kept);
        std::filesystem::copy(folder, kept, std::filesystem::copy_options::recursive);
        player.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::rename(kept, folder);
    }
    template <class Page>
    void ExpectPage() {
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<Page>(); }, 10)) << typeid(Page).name();
    }
    void FillSlots(int parcel) {
        for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ChestSlotController::AddChest(parcel, {}, {});
    }
    // Until his results are there.
    void Win() {
        player->Wait(1);
        LevelController::OnLevelCompleted();
        ExpectPage<UIComplete>();
    }
    static const SceneObject& Question() {
        return UIController::GetPage<UIMainMenu>()->Area<ChestReplacementPanel>()->Object();
    }
    static bool IsAsked() { return Question().IsActive(); }
    static int Coins() { return CurrencyController::Get(CurrencyType::Coins); }
    static int Diamonds() { return CurrencyController::Get(CurrencyType::Diamonds); }
    static int Tickets() {
        return InventoryFlowRuntime::Model().GetItemCount(TrialLevelFlowService::TrialPrivilegeItemId());
    }

    const std::filesystem::path folder = TestData("closed-game");
    std::optional<GamePlayer> player;
};

TEST_F(ClosedGame, InAFightHeKeepsHisCoinsAndHisLoan) {
    for (bool isNewSceneAfterLogin : {true, false}) {
        SCOPED_TRACE(isNewSceneAfterLogin ? "a new scene after the login" : "one scene");
        LevelSave::Get().LevelIndex = 3;  // a gun is lent there
        ExperienceController::SetLevelDev(4);
        // UpdateItem adds to the stock, so the difference brings it to exactly 5, whatever the
        // pass before left.
        InventoryFlowRuntime::Model().UpdateItem(TrialLevelFlowService::TrialPrivilegeItemId(), 5 - Tickets());
        auto ownBar = WeaponHudSlotsSave::Get().SlotWeaponIndices;
        // Read anew in each pass, because the second goes on with the save of the first, which is
        // already 70 coins richer.
        int coins = Coins(), diamonds = Diamonds();
        ASSERT_TRUE(player->Tap("StarBtn"));
        player->Wait(0.6f);
        ASSERT_TRUE(player->Tap("TryOutBtn"));
        ExpectPage<UIGame>();
        player->Wait(1);
        TrialLevelFlowService::PayTickets(2);
        ExperienceController::GainExperience(100);
        player->Wait(0.1f);
        LevelController::OnCoinPicked(70);
        LevelController::OnDiamondPicked(8);
        player->Wait(0.1f);
        Kill();
        Start(isNewSceneAfterLogin);
        EXPECT_EQ(Coins(), coins + 70);
        EXPECT_EQ(Diamonds(), diamonds) << "or a boss's room would pay them again and again";
        // The 2 paid tickets are back, as the run was cut off, while the experience gained stays:
        // level 4 has become 5.
        EXPECT_EQ(Tickets(), 5);
        EXPECT_EQ(ExperienceController::CurrentLevel(), 5);
        EXPECT_EQ(WeaponHudSlotsSave::Get().SlotWeaponIndices, ownBar);
        EXPECT_FALSE(LevelSave::Get().WeaponTryOutFreeTrialConsumed);
        // A start that paid the coins without noting it on disk would pay again here and give 140
        // more instead of 70.
        Kill();
        Start();
        EXPECT_EQ(Coins(), coins + 70) << "paid once";
    }
}

TEST_F(ClosedGame, AfterADefeatNothingComesBack) {
    LevelSave::Get().LevelIndex = 1;
    ASSERT_TRUE(player->StartLevel());
    InventoryFlowRuntime::Model().UpdateItem(TrialLevelFlowService::TrialPrivilegeItemId(), 5);
    TrialLevelFlowService::PayTickets(2);
    TrialLevelFlowService::BeginTowerRun(TrialLevelFlowService::DefaultTrialLevelRowId);
    // Counted after paying, so the 2 tickets are expected to stay spent; a run cut off in the
    // middle of a fight gives them back.
    int tickets = Tickets();
    player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(100000); }, 10);
    ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIFailPanel>(); }, 20));
    Kill();
    Start();
    EXPECT_EQ(Tickets(), tickets);
}

TEST_F(ClosedGame, OnTheVictoryPageTheLobbyAsksForAPlace) {
    FillSlots(SmallParcel);
    // Makes the slots unlike: 0 is ready, 1 has its lock running and the rest are untouched. The
    // answer at the end must take slot 2, the first where neither is lost.
    ChestSlotController::CompleteOpeningWithoutCost(0);
    ChestSlotController::StartOpening(1);
    LevelSave::Get().LevelIndex = 5;  // always gives a big one
    int diamonds = Diamonds();
    ASSERT_TRUE(player->StartLevel());
    LevelController::OnDiamondPicked(8);
    Win();
    Kill();
    // The first pass closes the game with the question unanswered, so the second start must ask
    // again. The diamonds must still be 8 more and not 16, and WorldIndex stays 1.
    for (bool isDecided : {false, true}) {
        Start();
        EXPECT_EQ(LevelSave::Get().WorldIndex, 1);
        EXPECT_EQ(Diamonds(), diamonds + 8);
        EXPECT_GT(ExperienceController::CurrentLevel(), 1);
        player->Wait(1);
        ASSERT_TRUE(IsAsked()) << isDecided;
        player->Picture("closed-which-parcel");
        auto& places = *Question().FindDeep("TreasurePanel");
        EXPECT_EQ(places.FindChild("TreasureBox/Parcel/TreasureCount")->GetComponentInChildren<Label>()->Text(),
                  LanguageTable::Get("label_parcel_ready"))
            << "nothing asks to open it";
        EXPECT_TRUE(places.FindChild("TreasureBox01/Parcel/TreasureCount")->IsActive()) << "its time";
        if (!isDecided) Kill();
    }
    player->TakeGamepad();
    player->Press(GamepadButton::South);
    player->Wait(2);
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(ChestSlotController::GetChestItemId(0), SmallParcel) << "it is ready";
    EXPECT_EQ(ChestSlotController::GetChestItemId(1), SmallParcel) << "its lock is running";
    EXPECT_EQ(ChestSlotController::GetChestItemId(2), BigParcel);
    // The answer must be on disk as well, or the next start would ask once more.
    Kill();
    Start();
    player->Wait(1);
    EXPECT_FALSE(IsAsked());
}

TEST_F(ClosedGame, ALesserParcelTakesNobodysPlace) {
    constexpr int GoldenParcel = 70010301, LaterGolden = 70020301;
    // Leaves a parcel waiting without a slot; the next start must move it into slot 0.
    ChestSlotController::KeepWithoutSlot(SmallParcel, {}, {});
    Start();
    player->Wait(1);
    EXPECT_FALSE(IsAsked());
    EXPECT_EQ(ChestSlotController::GetChestItemId(0), SmallParcel) << "there was a free one";
    // Every slot holds the first parcel and the second one waits. Equal parcels lead to the
    // question; a big one against golden ones does not, nor does a golden one against those of
    // LaterGolden.
    for (auto [waiting, newOne, isAsked] : {std::tuple(BigParcel, BigParcel, true),
                                            {GoldenParcel, BigParcel, false},
                                            {LaterGolden, GoldenParcel, false}}) {
        for (int i = 0; i < ChestSlotController::MAX_SLOTS; ++i) ChestSlotController::ReplaceChest(i, waiting, {}, {});
        ChestSlotController::KeepWithoutSlot(newOne, {}, {});
        Start();
        player->Wait(1);
        EXPECT_EQ(IsAsked(), isAsked) << newOne;
    }
    // A parcel that isn't worth asking about is dropped, not kept for a later start.
    EXPECT_EQ(ChestSlotController::ChestWithoutSlot(), 0);
}

TEST_F(ClosedGame, AParcelThatWasPaidForIsOpenAtTheNextStart) {
    FillSlots(SmallParcel);
    LevelSave::Get().LevelIndex = 1;
    ASSERT_TRUE(player->StartLevel());
    player->Wait(1);
    // With this set before the win, the full slots must not matter: the parcel is pending to be
    // opened, the lobby is covered and no question appears.
    GameMVCContext::EnsureGameState().TrialTowerPrivilegeAutoOpenChest = true;
    LevelController::OnLevelCompleted();
    ExpectPage<UIComplete>();
    Kill();
    Start();
    player->Wait(1);
    EXPECT_TRUE(ChestSlotController::PendingOpenChest());
    EXPECT_TRUE(UIController::GetPage<UIMainMenu>()->IsCovered());
    EXPECT_FALSE(IsAsked());
}

}
