/*
 * Plays the first level as a new player meets it and checks its guide: the arrow, the label and
 * the dialog bubble, when they come and when they go. One test follows the guide to the next room,
 * one looks at the bubble alone, and one is beaten halfway. Each uses a folder of its own and
 * empties it first, because the guide records in the save that it is finished and would not come
 * again.
 */
#include "engine/render/Camera.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/text/Label.h"
#include "game/guides/TutorialBaseSave.h"
#include "game/interface/bubbles/TutorialController.h"
#include "game/interface/bubbles/TutorialDialogBoxBehaviour.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/results/UIFailPanel.h"
#include "game/pages/results/UIGameOver.h"
#include "game/rules/tables/LanguageTable.h"
#include "game/services/SaveController.h"
#include "game/world/character/CharacterBehaviour.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/level/LevelController.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Finds active objects only, as Include::Inactive has to be asked for, so something hidden counts
// the same as something that doesn't exist.
bool IsShown(std::string_view name) { return Scenes::Find(name); }

}

// As a new player would: to the first enemy, let go of the stick, out through the gate.
TEST(Tutorial, TeachesToShootAndToLeave) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-tutorial";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder, 1080, 1920);
    ASSERT_TRUE(player.StartLevel());
    player.Wait(1);
    player.Picture("tutorial-1-start");
    EXPECT_TRUE(IsShown("Line Arrow"));
    EXPECT_TRUE(IsShown("Tutorial Label"));
    EXPECT_FALSE(IsShown("PauseBtn"));

    // The stick stays pushed during the waits, until an empty vector lets go of it.
    player.Steer({0, 1});
    EXPECT_TRUE(player.WaitUntil([] { return IsShown("Dialog Box"); }, 5));
    player.Wait(0.5f);
    player.Steer({});
    player.Picture("tutorial-2-bubble");
    // The test never fires: once he stands still he has to shoot by himself, and has 20 s to beat
    // them.
    EXPECT_TRUE(player.WaitUntil([] { return ActiveRoom::AreAllEnemiesDead(); }, 20));
    player.Wait(1.5f);
    player.Picture("tutorial-3-gate");
    EXPECT_FALSE(IsShown("Dialog Box"));
    EXPECT_FALSE(IsShown("Tutorial Label"));

    player.Steer({0, 1});
    EXPECT_TRUE(player.WaitUntil([] { return LevelController::CurrentRoomIndex() == 1; }, 10));
    player.Steer({});
    // The place of the gate is taken once, at the moment the room index changes and before he is
    // moved. He has arrived when his z is more than 5 below it: with the gate at 60, below 55.
    auto isThere = [gate = CharacterBehaviour::Transform()->Position().z] {
        return CharacterBehaviour::Transform()->Position().z < gate - 5;
    };
    ASSERT_TRUE(player.WaitUntil(isThere, 2));
    const SceneObject& camera = Camera::Main()->Object();
    // Position is copied while camera stays a reference, so the two can be compared after 1.5 s. A
    // camera still flying after him would have moved by more than 0.1.
    Vector3 view = camera.Position();
    player.Wait(1.5f);
    EXPECT_LT(Distance(camera.Position(), view), 0.1f) << "it jumps there in the dark, nobody sees it fly";
    player.Picture("tutorial-4-next-room");
    EXPECT_FALSE(IsShown("Line Arrow"));
    EXPECT_TRUE(IsShown("PauseBtn"));
    EXPECT_TRUE(SaveController::GetSaveObject<TutorialBaseSave>("TUTORIAL:FirstLevel").isFinished);
}

// A bubble lies over what it explains.
TEST(Tutorial, BubblesStayOnTheScreenAndLetPressesThrough) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-bubble";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder, 1080, 2400);
    ASSERT_TRUE(player.StartLevel());
    player.Wait(0.5f);
    // The bar may be switched off in the first level, so inactive objects are searched as well.
    SceneObject& slot = *Scenes::Find("Weapon Bar", Include::Inactive);
    // The language is set before the bubble is made and changed later while it is open, so its
    // frame has to fit a new text as well.
    LanguageTable::SetCurrentLanguageColumnName("cn");
    auto* bubble = TutorialController::CreateTutorialDialogBoxLocalized("tut_trial_open", "", slot.Child(0));
    ASSERT_TRUE(bubble);
    bubble->SetPointerVisible(true);
    bubble->SetDialogTopNearTarget(true);
    // The bubble's frame is measured in the coordinates of Pages, and only the left and right
    // edges are compared. The page is looked up once, the frame at each call, because it changes
    // while the bubble grows and when the language changes.
    auto expectOnScreen = [&page = *RectTransform::Of(*Scenes::Find("Pages"))](const char* when) {
        Rect frame = page.BoundsOf(*RectTransform::Of(*Scenes::Find("DialogBG")));
        EXPECT_GE(frame.x, page.LocalRect().x) << when;
        EXPECT_LE(frame.Right(), page.LocalRect().Right()) << when;
    };
    // 25 steps of 0.02 s cover the first half second, so a frame that leaves the screen for a
    // moment while popping up is noticed too.
    for (int frame = 0; frame < 25; ++frame) {
        player.Wait(0.02f);
        expectOnScreen("while it pops up");
    }
    player.Wait(0.1f);
    player.Picture("tutorial-5-control-cn");
    LanguageTable::SetCurrentLanguageColumnName("en");
    player.Wait(0.1f);
    player.Picture("tutorial-5-control-en");
    expectOnScreen("in another language");
    std::string name = slot.Child(0).Name();
    // The bubble points at this object and may lie over it, yet the tap has to reach it.
    EXPECT_TRUE(player.Tap(name));
    bubble->DisableWithFade(0, 0);
    player.Wait(0.1f);
    EXPECT_FALSE(IsShown("Dialog Box"));

    // Used again it says what is written in it, and pops up although its end is settled.
    bubble = TutorialController::CreateTutorialDialogBoxWithTemplateLocalization(slot.Child(0));
    // The end is ordered at once: three seconds, then a fade of 0.2 s. After 1 s the bubble must
    // have its full size and opacity all the same, and after 4 s, later than 3.2 s, it must be
    // gone.
    bubble->DisableWithFade(3, 0.2f);
    player.Wait(1);
    EXPECT_EQ(bubble->GetComponentInChildren<Label>()->Text(), LanguageTable::Get("tut_first_shoot"));
    EXPECT_EQ(bubble->Object().LocalScale(), Vector3::One);
    EXPECT_EQ(bubble->GetComponent<CanvasGroup>()->Alpha(), 1);
    player.Wait(3);
    EXPECT_FALSE(IsShown("Dialog Box"));
}

// Beaten while his last shot beats the enemy: back in the lobby nothing waits for a gate any more.
TEST(Tutorial, ComesAgainAfterADefeat) {
    std::filesystem::path folder = std::filesystem::temp_directory_path() / "lantern-post-defeat";
    std::filesystem::remove_all(folder);
    GamePlayer player(folder);
    ASSERT_TRUE(player.StartLevel());
    player.Wait(0.5f);
    // No time passes between the two blows, so his defeat and the end of the last enemy fall
    // together.
    CharacterBehaviour::GetBehaviour()->TakeDamage(1e6f);
    ActiveRoom::Enemies().front()->TakeDamage(1e6f, {}, {});
    ASSERT_TRUE(player.WaitUntil([] { return UIController::IsDisplayed<UIGameOver>(); }, 5));
    player.Wait(4);
    // Three pages are closed one after another on the way to the lobby, with a wait before each
    // tap so that its button has had time to appear.
    EXPECT_TRUE(player.Tap("ClossBtn"));
    ASSERT_TRUE(player.WaitUntil([] { return UIController::IsDisplayed<UIFailPanel>(); }, 5));
    player.Wait(4);
    EXPECT_TRUE(player.Tap("AbandonBG"));
    player.Wait(4);
    EXPECT_TRUE(player.Tap("CloseBtn"));
    ASSERT_TRUE(player.WaitUntil([] { return UIController::IsDisplayed<UIMainMenu>(); }, 5));
    // The event is static and outlives the level, so a handler left in it would still be called at
    // a gate in a later game.
    EXPECT_TRUE(LevelController::OnPlayerExitLevelEvent.IsEmpty());
    ASSERT_TRUE(player.StartLevel());
    player.Wait(0.5f);
    // A defeat doesn't count as finishing the guide, so the arrow is back.
    EXPECT_TRUE(IsShown("Line Arrow"));
}

}
