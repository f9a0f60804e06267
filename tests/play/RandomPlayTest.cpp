/*
 * Plays at random from each listed place and fails when something breaks: a negative balance, an
 * error in the log, or a state from which the lobby is not reached again. Each test gets a fresh
 * game, opens everything, takes the route, acts for a while and then looks for the way back. The
 * choices come from one generator whose seed is printed at the start, so a run can be repeated.
 * Counts of earlier taps are shared by playing and returning, which steers both towards controls
 * that were tried least.
 */
#include <iostream>
#include <map>
#include <random>

#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/device/Files.h"
#include "engine/input/InputDevices.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Selectable.h"
#include "game/interface/framework/UIController.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/login/UIAdCountdown.h"
#include "game/rules/campaign/LevelRewardSessionService.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/services/platform/AdsManager.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Places.h"
#include "tests/play/SaveWatch.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The game is created with this size and random points are drawn from it, so they always fall on
// the screen: x from 0 to 539, y from 0 to 959.
constexpr int Width = 540, Height = 960;
constexpr float SecondsToFindTheWayBack = 180;

// Text that does not begin with a number is read as 0, not as the default, which applies only when
// the variable is unset.
unsigned Setting(const char* name, unsigned otherwise) {
    const char* value = std::getenv(name);
    return value ? static_cast<unsigned>(std::strtoul(value, nullptr, 10)) : otherwise;
}

}

// Somebody who taps, drags and types without reading anything, in a game where every page is open. He does so for
// PLAY_SECONDS of the game's time from each of them; SEED makes him another one.
class RandomPlay : public testing::TestWithParam<Place> {
protected:
    RandomPlay() : seed(Setting("SEED", 1)), chance(seed) {
        // At once, so that it can be read when the game crashes.
        std::cout << "This is SEED=" << seed << std::endl;
        // Each test starts as a new player, without what the previous one saved.
        std::filesystem::remove_all(TestData("random"));
        player.emplace(TestData("random"), Width, Height);
        // The engine's own random numbers get the same seed, as they too decide what the game
        // does.
        Random::Seed(seed);
    }

    // The links he finds open no browser.
    static void SetUpTestSuite() {
        // An empty script under the name of the command that opens links on Linux desktops. It
        // must be executable and its folder must come first in PATH, or the real command would be
        // found instead.
        std::filesystem::path browser = TestData("no-browser") / "xdg-open";
        Files::Write(browser, "#!/bin/sh\n");
        std::filesystem::permissions(browser, std::filesystem::perms::all);
        // Kept so that the change, which affects the whole process, can be undone after the last
        // test.
        usualPath = std::getenv("PATH");
        setenv("PATH", (browser.parent_path().string() + ":" + usualPath).c_str(), 1);
    }
    static void TearDownTestSuite() { setenv("PATH", usualPath.c_str(), 1); }

    // The watch looks at the end of each frame for as long as this method runs. A round counts as
    // 0.2 seconds whatever it really took, so 5 seconds are about 25 rounds. The first failure
    // ends the loop, leaving the game near the state that caused it.
    void PlayFor(float seconds) {
        SaveWatch saves;
        player->FrameEnded.Add(&saves, &SaveWatch::Look);
        for (float played = 0; played < seconds && !HasFailure(); played += 0.2f) {
            DoSomething();
            player->Wait(0.1f * static_cast<float>(Below(4)));
            ExpectNoDebts();
        }
    }

    // By pressing what can be pressed, each as often as the others: what never leads back is stuck.
    bool FindsTheWayBack() {
        // An advertisement may still play above the lobby.
        auto isBack = [] {
            // The order matters: StopWaiting is called only once the lobby is displayed and free
            // and no countdown is found.
            return UIController::IsDisplayed<UIMainMenu>() && UIController::GetPage<UIMainMenu>()->IsFree() &&
                   !Scenes::FindFirst<UIAdCountdown>() && AdsManager::StopWaiting();
        };
        // At half a second a round this makes 360 attempts. One in five presses a random point,
        // for pages that close by a press beside their controls.
        for (float waited = 0; waited < SecondsToFindTheWayBack; waited += 0.5f) {
            if (isBack()) return true;
            if (Below(5) == 0) player->Press(AnyPoint());
            else TapControl();
            player->WaitUntil(isBack, 0.5f);
        }
        // The last press may have been the one that led back, so it is checked once more.
        return isBack();
    }

    static std::string ShownPages() {
        std::string names;
        for (UIPage* page : UIController::DisplayedPages()) names += page->Object().Name() + " ";
        return names;
    }

    // Gives 0 to end - 1. The end must be above zero, as it is the divisor.
    int Below(int end) { return static_cast<int>(chance() % static_cast<unsigned>(end)); }

    static inline std::string usualPath;
    const unsigned seed;
    // Declared before the player, so it exists before the game starts and outlives it.
    LogCapture log;
    std::optional<GamePlayer> player;

private:
    Vector2 AnyPoint() { return {static_cast<float>(Below(Width)), static_cast<float>(Below(Height))}; }

    // Of ten equal chances, five tap a control, two press a point for 0 to 0.4 seconds, and one
    // each drags, flicks or uses the keyboard.
    void DoSomething() {
        int choice = Below(10);
        if (choice < 5) return TapControl();
        if (choice < 7) return player->Press(AnyPoint(), 0.1f * static_cast<float>(Below(5)));
        if (choice < 8) return Drag();
        if (choice < 9) return Flick();
        auto key = static_cast<Key>(Below(static_cast<int>(Key::Count)));
        InputDevices::Press(key);
        // The character is independent of the key held down: 32 + 0 to 94 covers printable ASCII,
        // from the space to the tilde.
        InputDevices::Type(std::string(1, static_cast<char>(' ' + Below(95))));
        player->Wait(0.1f);
        InputDevices::Release(key);
    }

    // Often a tap stops what glides.
    void Flick() {
        // Up to 60 either way, vertical at first and turned horizontal one time in three. Length
        // stretches way and time alike, so the speed depends on the way alone: 60 with length 3
        // gives 180 in 0.06.
        Vector2 way{0, static_cast<float>(Below(121) - 60)};
        if (Below(3) == 0) std::swap(way.x, way.y);
        int length = 1 + Below(6);
        player->Flick(AnyPoint(), way * static_cast<float>(length), 0.02f * static_cast<float>(length));
        player->Wait(0.02f * static_cast<float>(Below(10)));
        if (Below(2) == 0) player->Press(AnyPoint());
    }

    // The finger wanders over one to five random points and is still down when another control may
    // be tapped, so the game also meets two touches at once.
    void Drag() {
        constexpr std::int64_t Finger = 7;
        InputDevices::Touch(Finger, AnyPoint());
        for (int moves = 1 + Below(5); moves > 0; --moves) {
            player->Wait(0.04f);
            InputDevices::MoveTouch(Finger, AnyPoint());
        }
        // Sometimes another finger comes down meanwhile.
        if (Below(3) == 0) TapControl();
        InputDevices::Lift(Finger);
        player->Wait(0.02f);
    }

    // One of those that he has tapped least.
    void TapControl() {
        std::vector<std::pair<std::string, Vector2>> candidates;
        int fewest = std::numeric_limits<int>::max();
        for (Selectable* control : Scenes::FindAll<Selectable>()) {
            if (!control->CanBeUsed()) continue;
            // A control counts only if a click at its middle would reach it. One that lies under
            // another page, or whose middle is covered, is left out.
            Vector3 middle = RectTransform::Of(control->Object())->WorldCenter();
            auto hits = EventSystem::HitsAt({middle.x, middle.y});
            if (hits.empty() ||
                EventSystem::FindHandler(hits[0].object.Get(), {PointerEventKind::Click}) != &control->Object())
                continue;
            // Counts go by the names up to the root, not by address, so a control that a page
            // builds anew keeps its count. Controls with equal paths share one.
            std::string path;
            for (SceneObject* object = &control->Object(); object; object = object->Parent())
                path += "/" + object->Name();
            int count = taps[path];
            // A lower count discards what was gathered so far. With counts 2, 1, 1, 3 the first is
            // dropped at the second, the third joins it, and the fourth is passed over.
            if (count < fewest) candidates.clear(), fewest = count;
            if (count == fewest) candidates.emplace_back(path, Vector2{middle.x, middle.y});
        }
        // With nothing to tap, a random point is pressed, so a page without controls still gets
        // some input.
        if (candidates.empty()) return player->Press(AnyPoint());
        const auto& [path, point] = candidates[static_cast<std::size_t>(Below(static_cast<int>(candidates.size())))];
        ++taps[path];
        player->Press(point);
    }

    void ExpectNoDebts() {
        for (CurrencyType type : {CurrencyType::Coins, CurrencyType::Diamonds})
            EXPECT_GE(CurrencyController::Get(type), 0) << ShownPages();
        EXPECT_GE(LevelRewardSessionService::CollectedCoins(), 0) << ShownPages();
        EXPECT_GE(LevelRewardSessionService::CollectedDiamonds(), 0) << ShownPages();
    }

    // Seeded from seed, which is declared earlier and therefore already set.
    std::mt19937 chance;
    std::map<std::string, int> taps;
};

// The tests are named after the places, so a place's name must be unique and made of letters,
// digits and underscores, as GoogleTest demands.
INSTANTIATE_TEST_SUITE_P(From, RandomPlay, testing::ValuesIn(Places()), testing::PrintToStringParamName());

TEST_P(RandomPlay, BreaksNothing) {
    ASSERT_TRUE(player->WaitForLobby());
    // Some can buy everything, some soon nothing.
    int coins = Below(20000), diamonds = Below(1000);
    OpenEverything(coins, diamonds);
    player->Wait(1);
    ASSERT_TRUE(GetParam().goThere(*player)) << ShownPages();
    PlayFor(static_cast<float>(Setting("PLAY_SECONDS", 5)));
    if (!FindsTheWayBack()) {
        // The picture is taken before the failure is reported, while the page that holds the
        // player is still on the screen.
        player->Picture(std::string("stuck-") + GetParam().name);
        ADD_FAILURE() << "stuck at " << ShownPages();
    }
    // Read at the very end, so errors from the start, the play and the way back all count, even
    // when the player got stuck.
    for (const LogCapture::Line& line : log.Lines())
        if (line.level == LogLevel::Error) ADD_FAILURE() << line.text;
}

}
