/*
 * Drives the static page, overlay, tween, pool and sound services and checks them by counting
 * callbacks and captured sounds. The fixture writes a small scene, starts the engine with it and
 * empties a shared call list, to which TestPage and the page events append, so one comparison
 * proves both the number and the order of calls. Tests move time themselves by running frames or
 * passing seconds. The check of the real page templates stands apart: it has no fixture and starts
 * and stops the content engine itself.
 */
#include "engine/audio/Audio.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "engine/ui/Button.h"
#include "game/interface/framework/Overlay.h"
#include "game/interface/framework/UIButtonClickSoundGroup.h"
#include "game/interface/framework/UIController.h"
#include "game/services/AudioController.h"
#include "game/services/Pool.h"
#include "game/services/Tween.h"
#include "tests/engine/EngineTest.h"
#include "tests/game/ContentEngine.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Outlives the single test, so SetUp has to empty it each time.
std::vector<std::string> calls;

class TestPage : public UIPage {
public:
    void Init() override { calls.push_back("init"); }
    void PlayShowAnimation() override { calls.push_back("show"); }
    void PlayHideAnimation() override { calls.push_back("hide"); }
    int SortingOrder() const override { return 150; }
    BOOST_DESCRIBE_CLASS(TestPage, (UIPage), (), (), ())
};
ENGINE_COMPONENT(TestPage)

class PagesTest : public EngineTest {
protected:
    void SetUp() override {
        WriteContent("scenes/Pages.xml", R"(<Scene>
            <Object name="UI"><Canvas/><UIController/>
                <Object name="Pages" active="false"><Object name="Test" rect="fill"><Canvas/><HitTester/><TestPage/></Object></Object>
            </Object></Scene>)");
        Start({"Pages"});
        // Emptied after Start, so that whatever the start of the scene records doesn't count.
        calls.clear();
    }
};

}

TEST_F(PagesTest, PagesAreSetUpOnceShownAndHidden) {
    auto* controller = Scenes::FindFirst<UIController>();
    controller->Init();
    controller->InitPages();
    // The second call must not set the page up again: the list compared at the end holds a single
    // init.
    controller->InitPages();
    UIController::PageOpened.Add([](UIPage*, std::type_index) { calls.push_back("opened"); });
    UIController::PageClosed.Add([](UIPage*, std::type_index) { calls.push_back("closed"); });
    TestPage* page = UIController::GetPage<TestPage>();
    ASSERT_TRUE(page);
    EXPECT_FALSE(page->IsPageDisplayed());
    UIController::ShowPage<TestPage>();
    EXPECT_TRUE(page->IsPageDisplayed());
    EXPECT_EQ(page->Canvas()->Order(), 150);
    // A page counts as displayed only while its parent is active too. Hiding it afterwards still
    // plays the animation and raises PageClosed, because it had been shown.
    page->Object().Parent()->SetActive(false);
    EXPECT_FALSE(page->IsPageDisplayed());
    UIController::HidePage<TestPage>([] { calls.push_back("done"); });
    // Finds the page hidden already: no second hide or closed, but the callback still runs, hence
    // two times done.
    UIController::HidePage<TestPage>([] { calls.push_back("done"); });
    EXPECT_EQ(calls, (std::vector<std::string>{"init", "show", "opened", "hide", "closed", "done", "done"}));
    // The events are static and these handlers were added without an owner, so they are taken off
    // by hand.
    UIController::PageOpened.Clear();
    UIController::PageClosed.Clear();
}

TEST_F(PagesTest, AnInterruptedFadeNeverCallsBack) {
    int shown = 0, hidden = 0;
    // Fades have to advance although game time stands still.
    Time::SetScale(0);
    Overlay::Show(0.3f, [&] { ++shown; });
    PassTime(0.1);
    // Comes 0.1 s into a fade of 0.3 s. That fade is dropped together with its callback, so 0.6 s
    // later hidden is 1 and shown is still 0.
    Overlay::Hide(0.3f, [&] { ++hidden; });
    PassTime(0.6);
    EXPECT_EQ(shown, 0);
    EXPECT_EQ(hidden, 1);
    // A length of 0 calls back before Show returns, as no time passes before the check.
    Overlay::Show(0, [&] { ++shown; });
    EXPECT_EQ(shown, 1);
}

TEST_F(PagesTest, DelayedCallsEndWithTheirScene) {
    int count = 0;
    // Each call adds a digit of its own, so the sum tells which have run: the delay of 0 runs at
    // once (1), and after the wait it is 1 + 10 + 100 = 111.
    Tween::DelayedCall(0, [&] { count += 1; });
    Tween::DelayedCall(0.1f, [&] { count += 10; });
    Tween::NextFrame([&] { count += 100; }, 2);
    EXPECT_EQ(count, 1);
    // One frame is too few for the call that asked for 2.
    RunFrames(1);
    EXPECT_EQ(count, 1);
    PassTime(0.12);
    EXPECT_EQ(count, 111);
    // Would set the count to 0 after 0.1 s, but its scene is replaced before that, so 111 stays.
    Tween::DelayedCall(0.1f, [&] { count = 0; });
    Scenes::Load("Pages");
    PassTime(0.2);
    EXPECT_EQ(count, 111);
}

TEST_F(PagesTest, PoolsHandOutTheOldestFreeCopy) {
    WriteContent("templates/Coin.xml", "<Object name='Coin'/>");
    SceneObject* coin = Resources::LoadTemplate("Coin");
    Pool pool(coin, 3);
    SceneObject *first = pool.GetPooledObject(), *second = pool.GetPooledObject();
    // Being inactive is what makes a copy free. It is taken again although the third copy hasn't
    // been handed out yet.
    first->SetActive(false);
    EXPECT_EQ(pool.GetPooledObject(), first);
    // Hands out the third copy, so that none of the 3 is free for the next request.
    pool.GetPooledObject();
    EXPECT_EQ(pool.GetPooledObject(), first);   // full: the oldest is taken away
    EXPECT_EQ(pool.GetPooledObject(), second);  // and not the one that was just handed out
    // The copies have to outlive the change of scene: second is read after it, and
    // ReturnEverything still switches it off.
    Scenes::Load("Pages");
    RunFrames(1);
    PoolManager::ReturnEverything();
    EXPECT_FALSE(second->IsActive());
}

TEST_F(PagesTest, APanelIsHeardOnceAlsoRightAfterAButton) {
    // No click is named here, so the button adds no sound, and the 0 below shows that the plain
    // panel sound is held back right after it.
    WriteContent("settings/MD_AudioClips.xml", R"(<MD_AudioClips uiPanelOpen="open"/>)");
    WriteContent("sounds/open.ogg", "");
    AudioController::ResetForNewScene();
    AudioController::PrepareForGameplayStart(0);
    AudioController::SetVolume(AudioType::Sound, 1);
    SoundCapture sounds;
    AudioController::PlayButtonSound();
    AudioController::PlayPanelOpenSound();
    EXPECT_EQ(sounds.Sounds().size(), 0u);
    AudioController::PlayPanelOpenSoundForced();
    EXPECT_EQ(sounds.Sounds().size(), 1u);
    // 3 frames of 0.03 s make 0.09 s, too soon to repeat the sound. The fourth brings 0.12 s and
    // it is heard, so the limit lies between the two.
    RunFrames(3, 0.03);
    AudioController::PlayPanelOpenSoundForced();
    EXPECT_EQ(sounds.Sounds().size(), 1u);
    RunFrames(1, 0.03);
    AudioController::PlayPanelOpenSoundForced();
    EXPECT_EQ(sounds.Sounds().size(), 2u);
}

TEST_F(PagesTest, EachPressOfAButtonIsHeardOnce) {
    WriteContent("settings/Audio Settings (Audio Clips).xml",
                 R"(<MD_AudioClips defaultButtonSound="click" uiPanelOpen="open"/>)");
    for (const char* name : {"click", "open"}) WriteContent("sounds/" + std::string(name) + ".ogg", "");
    // The nearest group upwards decides: Buy is under the silent one of Goods, Refresh carries a
    // group of its own that isn't silent, and Back belongs to the outer one.
    WriteContent("templates/Shop.xml", R"(<Object><UIButtonClickSoundGroup/>
        <Object name="Back"><Button/></Object>
        <Object name="Goods"><UIButtonClickSoundGroup isSilent="true"/>
            <Object name="Buy"><Button/></Object>
            <Object name="Refresh"><Button/><UIButtonClickSoundGroup/></Object>
        </Object></Object>)");
    AudioController::PrepareForGameplayStart(0);
    AudioController::SetVolume(AudioType::Sound, 1);
    Scenes::FindFirst<UIController>()->Init();
    SceneObject& shop = Clone(*Resources::LoadTemplate("Shop"), Scenes::Find("UI"));
    auto press = [&](const SceneObject& object) {
        // A whole second passes first, so that the press before can't swallow this sound. Nothing
        // may touch the object after Click, since the last press destroys it.
        RunFrames(1, 1);
        SoundCapture sounds;
        object.GetComponent<Button>()->Click();
        std::string heard;
        for (const SoundCapture::Sound& sound : sounds.Sounds()) heard += sound.name + " ";
        return heard;
    };
    SceneObject &back = *shop.FindChild("Back"), &buy = *shop.FindChild("Goods/Buy");
    EXPECT_EQ(press(buy), "");
    EXPECT_EQ(press(*shop.FindChild("Goods/Refresh")), "click ");
    // Made later
    EXPECT_EQ(press(Clone(back, &shop)), "click ");
    // Under Goods the same button is silent: its place in the tree counts, not where it was copied
    // from.
    EXPECT_EQ(press(Clone(back, buy.Parent())), "");
    // A page that opens is not heard as well, and the old one may be gone.
    back.GetComponent<Button>()->Clicked.Add(&shop, [&] {
        // The button goes away inside its own click. The click is still heard, and the open sound
        // is left out.
        Destroy(&shop);
        UIController::ShowPage<TestPage>();
    });
    EXPECT_EQ(press(back), "click ");
}

TEST(PageTemplates, HaveTheClickSound) {
    StartContentEngine();
    for (const auto& file : std::filesystem::directory_iterator("content/templates/Pages")) {
        std::string page = "Pages/" + file.path().stem().string();
        // EXPECT lets the loop go on, so one run names each page that lacks the group.
        EXPECT_TRUE(Resources::LoadTemplate(page)->GetComponent<UIButtonClickSoundGroup>()) << page;
    }
    Application::Stop();
}

TEST_F(PagesTest, BurstsOfSoundsAreThinnedOut) {
    for (const char* name : {"a", "b", "c", "d", "e"}) WriteContent("sounds/" + std::string(name) + ".ogg", "");
    auto clip = [](const char* name) { return Resources::Load<AudioClip>(name); };
    AudioController::PrepareForGameplayStart(0);
    AudioController::SetVolume(AudioType::Sound, 1);
    SoundCapture sounds;
    // The second a is a repeat and e is the fifth different sound at once, so a, b, c and d make
    // the 4. One frame later e gets through, which gives 5.
    for (const char* name : {"a", "a", "b", "c", "d", "e"}) AudioController::PlaySound(clip(name));
    EXPECT_EQ(sounds.Sounds().size(), 4u);
    RunFrames(1, 0.02);
    AudioController::PlaySound(clip("a"));  // too soon
    AudioController::PlaySound(clip("e"));
    EXPECT_EQ(sounds.Sounds().size(), 5u);
    AudioController::SetVolume(AudioType::Sound, 0);
    PassTime(0.1);
    AudioController::PlaySound(clip("a"));
    EXPECT_EQ(sounds.Sounds().size(), 5u);
}

}
