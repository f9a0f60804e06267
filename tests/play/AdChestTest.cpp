/*
 * Plays up to the chest in the second room that opens for an advertisement, and checks when its
 * button reacts. Enter starts a game of its own, clears two rooms and finds the chest; the tests
 * then place the hero beside it and press the spot where the button is drawn. PlatformStandIn and
 * the raised load states decide whether an advertisement can be shown, so the tests need no real
 * one.
 */
#include "engine/input/InputDevices.h"
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/login/UIAdCountdown.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/services/platform/AdsManager.h"
#include "game/services/platform/HalvaneBridge.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/LevelController.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

// In the room that has one, when everybody there is beaten.
class AdChest : public testing::Test {
protected:
    // Can be called again within one test: the old player goes first, then its folder, so that
    // nothing saved earlier is found by the new game.
    void Enter() {
        player.reset();
        std::filesystem::remove_all(TestData("ad-chest"));
        player.emplace(TestData("ad-chest"), 1080, 1920);
        ASSERT_TRUE(player->WaitForLobby());
        LevelSave::Get().LevelIndex = 4;
        ASSERT_TRUE(player->StartLevel());
        ClearRoom();
        LevelController::OnPlayerExitLevel();
        ClearRoom();
        for (const Ref<AbstractChestBehavior>& each : ActiveRoom::Chests())
            if (each->Object().FindChild("Ad")) chest = each;
        ASSERT_TRUE(chest);
        beside = chest->Object().Position() + Vector3{-1, 0, -1};
    }
    // The behaviour is static, so a test that turned the ads off would otherwise leave them off
    // for the next one.
    void TearDown() override { PlatformStandIn::behaviour = {}; }
    void ClearRoom() {
        player->Wait(1.5f);
        for (BaseEnemyBehavior* enemy : ActiveRoom::GetAliveEnemies()) enemy->TakeDamage(1e6f, {}, {});
    }
    static void TellOfAds(AdLoadState state) {
        for (std::string_view alias : AdsManager::RewardedAdSlotAliases)
            HalvaneBridge::OnAdLoadStateChanged.Raise({AdsManager::ResolveRewardedStubAdPosId(alias), state});
    }
    // Scales the viewport position by the 1080 by 1920 that Enter gives the player; a button at
    // 0.5 and 0.5 is pressed at 540, 960.
    Vector2 ButtonOnScreen() const {
        Vector3 place = Camera::Main()->WorldToViewport(chest->Object().FindChild("Ad")->Position());
        return {place.x * 1080, place.y * 1920};
    }

    std::optional<GamePlayer> player;
    Ref<AbstractChestBehavior> chest;
    Vector3 beside;
};

// The button of a chest stands in the room, below all pages.
TEST_F(AdChest, OpensForWhoeverPressesItsButtonAndNothingElse) {
    Enter();
    CharacterBehaviour& hero = *CharacterBehaviour::GetBehaviour();
    const SceneObject& face = *chest->Object().FindChild("Ad/Button/Face");
    hero.SetPosition(beside);
    EXPECT_TRUE(player->WaitUntil([&] { return face.IsActive(); }, 2));
    EXPECT_LT(face.LocalScale().x, 0.5f) << "it springs open";
    player->Wait(0.5f);
    player->Picture("ad-chest");
    hero.SetPosition(beside + Vector3{0, 0, -4});
    player->Wait(0.5f);
    EXPECT_FALSE(face.IsActive());
    hero.SetPosition(beside);
    player->Wait(2);

    // Puts a finger on the button, drags it 200 pixels to the left and lifts it. A touch taken for
    // steering would move the hero, so his place is compared before and after. The result tells
    // whether the chest opened.
    auto press = [&] {
        Vector2 point = ButtonOnScreen();
        Vector3 start = hero.Position();
        InputDevices::Touch(7, point);
        player->Wait(0.1f);
        InputDevices::MoveTouch(7, point + Vector2{-200, 0});
        player->Wait(0.3f);
        InputDevices::Lift(7);
        player->Wait(7);  // as long as an ad
        EXPECT_LT(Distance(hero.Position(), start), 0.01f) << "what begins there doesn't steer";
        return chest->IsOpened();
    };
    ASSERT_TRUE(player->Tap("PauseBtn"));
    player->Wait(0.5f);
    // The pause page covers the button, so the same press must leave the chest shut.
    EXPECT_FALSE(press());
    ASSERT_TRUE(player->Tap("Return")) << "the button of the settings lies over that of the chest";
    player->Wait(0.5f);
    ASSERT_TRUE(player->Tap("RecoverBtn"));
    player->Wait(0.5f);
    EXPECT_TRUE(press());
}

TEST_F(AdChest, TheGateBesideItWaitsForTheAdvertisement) {
    Enter();
    CharacterBehaviour::GetBehaviour()->SetPosition(beside);
    // The gate is put next to the hero, and the room index must still be 1 three seconds after the
    // press.
    ActiveRoom::ExitPoints()[0]->Object().SetPosition(beside + Vector3::Forward);
    player->Wait(1);
    player->Press(ButtonOnScreen());
    player->Wait(3);
    EXPECT_TRUE(Scenes::FindFirst<UIAdCountdown>());
    EXPECT_EQ(LevelController::CurrentRoomIndex(), 1);
}

TEST_F(AdChest, WhoLeavesBeforeTheAdvertisementIsLoadedSeesNone) {
    struct {
        const char* name;
        void (*leave)(GamePlayer& player);
    } ways[] = {
        {"the pause", [](GamePlayer& player) { EXPECT_TRUE(player.Tap("PauseBtn")); }},
        {"the next room", [](GamePlayer&) { LevelController::OnPlayerExitLevel(); }},
        {"the lobby", [](GamePlayer& player) { EXPECT_TRUE(player.LeaveLevel()); }},
    };
    for (const auto& [name, leave] : ways) {
        SCOPED_TRACE(name);
        Enter();
        // The order matters: no ad is ready when the button is pressed, the player leaves, and
        // only then is the ad reported as cached. That late report must not bring up the
        // countdown.
        PlatformStandIn::behaviour.hasAds = false;
        TellOfAds(AdLoadState::Loading);
        CharacterBehaviour::GetBehaviour()->SetPosition(beside);
        player->Wait(1);
        player->Press(ButtonOnScreen());
        leave(*player);
        player->Wait(1);
        TellOfAds(AdLoadState::Cached);
        player->Wait(0.5f);
        EXPECT_FALSE(Scenes::FindFirst<UIAdCountdown>());
    }
}

}
