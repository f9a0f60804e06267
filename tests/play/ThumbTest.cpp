/*
 * Plays levels by touch and checks that a thumb resting on the screen steers the character,
 * whatever covered the stick when it came down. Scenarios put a touch down, drag it, let game time
 * pass, and then measure whether the character has moved. The fixture owns one running game, while
 * the touches go to the shared InputDevices, so a thumb stays down through all later steps until
 * it is lifted under the same id.
 */
#include "engine/input/InputDevices.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/results/UIGameOver.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/level/LevelController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Two different touch ids, so that both thumbs can rest on the screen at the same time during the
// change of hands.
constexpr std::int64_t RightThumb = 11, LeftThumb = 12;
constexpr Vector2 UnderRightThumb{700, 480}, UnderLeftThumb{300, 480}, MiddleOfEmptySlot{924, 161}, Push{0, 150};

// Thumbs come down too early, while something else covers the stick, and stay there.
class ThumbTest : public testing::Test {
protected:
    // The folder is emptied before the game is built, so that no save of an earlier run is loaded.
    // The level is chosen last, in the running game, and the tests start it themselves.
    ThumbTest() {
        std::filesystem::remove_all(TestData("thumb"));
        player.emplace(TestData("thumb"), 1080, 1920);
        EXPECT_TRUE(player->WaitForLobby());
        player->Wait(1);
        LevelSave::Get().LevelIndex = 2;  // with enemies who are not beaten at once
    }
    // The thumb rests for 0.02 s before it moves, so the game sees a touch and then a drag from
    // it, not a touch that begins at the end point.
    void PutDown(std::int64_t thumb, Vector2 place) {
        InputDevices::Touch(thumb, place);
        player->Wait(0.02f);
        InputDevices::MoveTouch(thumb, place + Push);
    }
    // Goes by the distance between two positions 0.1 s apart: more than 0.1 counts, which is about
    // 1 unit per second. The invulnerability keeps enemies from ending the measurement by beating
    // him.
    bool IsWalking() {
        CharacterBehaviour::GetBehaviour()->MakeInvulnerable(5);
        Vector3 before = CharacterBehaviour::Transform()->Position();
        player->Wait(0.1f);
        return Distance(before, CharacterBehaviour::Transform()->Position()) > 0.1f;
    }
    // A thumb comes down that long after a change began, and the player sees the room after another time.
    void ExpectToWalk(const char* change, float delay, float secondsUntilSeen) {
        player->Wait(delay);
        PutDown(RightThumb, UnderRightThumb);
        // The time until the room is seen counts from the change, not from the touch. With 0.5 s
        // until seen and a delay of 0.2 s, 0.3 s remain, and 0.2 s of margin come on top; a thumb
        // that comes later than that waits for the margin only.
        player->Wait(std::max(secondsUntilSeen - delay, 0.0f) + 0.2f);
        EXPECT_TRUE(IsWalking()) << change << ", " << delay << " s";
        InputDevices::Lift(RightThumb);
        player->Wait(0.3f);
        EXPECT_FALSE(IsWalking()) << change << ", " << delay << " s";
        EXPECT_TRUE(CharacterBehaviour::GetBehaviour()->IsAttackingAllowed()) << change << ", " << delay << " s";
    }

    // One revive is free, once.
    void DieAndPress(const std::string& revive) {
        // Set both ways, so the wanted button is offered whatever earlier deaths have used up.
        LevelSave::Get().FirstFreeReviveConsumed = revive != "FreeBtn";
        // The blow is repeated until it is taken, since IsWalking may have made him invulnerable
        // shortly before.
        player->WaitUntil([] { return CharacterBehaviour::GetBehaviour()->TakeDamage(100000); }, 10);
        player->WaitUntil([] { return UIController::IsDisplayed<UIGameOver>(); }, 2);
        player->Wait(1.5f);
        EXPECT_TRUE(player->Tap(revive));
    }

    // Optional, because the constructor has to empty the folder before the game starts on it.
    std::optional<GamePlayer> player;
};

}

TEST_F(ThumbTest, SteersWheneverItCameDown) {
    // Fourteen delays, from 0 to 13 * 0.05 = 0.65 s. A round ends in the lobby, where the next one
    // needs its StarBtn.
    for (int step = 0; step <= 13; ++step) {
        float delay = 0.05f * static_cast<float>(step);
        ASSERT_TRUE(player->Tap("StarBtn"));
        ExpectToWalk("start", delay, Overlay::UsualSeconds);

        LevelController::OnPlayerExitLevel();
        ExpectToWalk("gate", delay, Overlay::UsualSeconds);

        ASSERT_TRUE(player->Tap("PauseBtn"));
        player->Wait(0.5f);
        ASSERT_TRUE(player->Tap("RecoverBtn"));
        ExpectToWalk("resume", delay, 0);

        DieAndPress("FreeBtn");
        ExpectToWalk("revive", delay, 0);

        // The left thumb comes down while the right one still holds the stick, and is dragged only
        // after the right one has gone. Here the delay is the time during which both rest on the
        // screen.
        PutDown(RightThumb, UnderRightThumb);
        player->Wait(0.2f);
        InputDevices::Touch(LeftThumb, UnderLeftThumb);
        player->Wait(delay);
        InputDevices::Lift(RightThumb);
        InputDevices::MoveTouch(LeftThumb, UnderLeftThumb + Push);
        player->Wait(0.2f);
        EXPECT_TRUE(IsWalking()) << "change of hands, " << delay << " s";
        InputDevices::Lift(LeftThumb);

        ASSERT_TRUE(player->LeaveLevel());
        player->Wait(1);
    }
}

// While it rests on the screen, another finger taps.
TEST_F(ThumbTest, GoesOnSteeringAfterWhatCameBetween) {
    ASSERT_TRUE(player->StartLevel());
    player->Wait(0.5f);
    // Kept for later: after walking he may stand at an obstacle, where a thumb that works would
    // move him no further.
    Vector3 freeGround = CharacterBehaviour::Transform()->Position();
    auto tap = [this](const char* button) {
        EXPECT_TRUE(player->Tap(button)) << button;
        player->Wait(0.3f);
    };
    // This touch is held without another move through the pause, the death and the revive, up to
    // the Lift below.
    PutDown(RightThumb, UnderRightThumb);
    tap("PauseBtn");
    tap("RecoverBtn");
    EXPECT_TRUE(IsWalking()) << "held through a pause";
    DieAndPress("FreeBtn");
    player->Wait(0.3f);
    EXPECT_TRUE(IsWalking()) << "held through death and revive";
    InputDevices::Lift(RightThumb);

    CharacterBehaviour::GetBehaviour()->SetPosition(freeGround);
    tap("PauseBtn");
    PutDown(RightThumb, UnderRightThumb);
    tap("RecoverBtn");
    EXPECT_TRUE(IsWalking()) << "put down in a pause";
    InputDevices::Lift(RightThumb);

    ASSERT_TRUE(player->LeaveLevel() && player->StartLevel());
    player->Wait(0.5f);
    DieAndPress("ADBtn");
    player->Wait(0.3f);
    PutDown(RightThumb, UnderRightThumb);
    // The end of the advertisement is recognised by the level page coming back, not by a fixed
    // time.
    EXPECT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIGame>(); }, 10));
    player->Wait(0.1f);
    EXPECT_TRUE(IsWalking()) << "put down in an advertisement";
    InputDevices::Lift(RightThumb);
    player->Wait(0.3f);

    PutDown(RightThumb, MiddleOfEmptySlot);
    player->Wait(0.2f);
    EXPECT_TRUE(IsWalking()) << "put down where no gun is";
    InputDevices::Lift(RightThumb);
}

}
