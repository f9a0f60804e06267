#include "engine/core/Time.h"
#include "engine/device/Messages.h"
#include "engine/ui/Button.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/services/platform/AdsManager.h"
#include "game/services/platform/HalvaneAds.h"
#include "game/services/platform/HalvaneBridge.h"
#include "game/services/platform/OrlithSDKBridge.h"
#include "game/services/platform/WebGLLetterbox.h"
#include "tests/engine/EngineTest.h"

namespace Tolvane {

using namespace Engine;

namespace {

class PlatformTest : public EngineTest {
protected:
    void SetUp() override {
        // The blanks around b are meant: the slot is reported as plain b later on.
        WriteContent("settings/HalvaneSdkConfig.xml", R"(<HalvaneSdkConfig gameId="1"><adSlots>
            <S alias="Quenby_AND_Reward_001" slotId="a"/><S alias="Quenby_AND_Reward_002" slotId=" b "/>
            <S alias="Quenby_AND_Reward_003" slotId="c"/></adSlots></HalvaneSdkConfig>)");
        WriteContent("templates/Pages/Ad Countdown.xml",
                     R"(<Object name="Ad"><UIAdCountdown secondsText="Seconds" closeButton="Close"/>
            <Object name="Seconds"><Label/></Object><Object name="Close"><Button/></Object></Object>)");
        Start({"Start"});
        PlatformStandIn::Install();
        // Static as well, so a test that turned advertisements off would otherwise pass that on to
        // the next.
        PlatformStandIn::behaviour = {};
        HalvaneBridge::EnsureExists();
    }
    // Adds one word per callback. A request that fails calls both, first with false and then the
    // failure, which reads "no failed "; a watched one reads "yes ".
    void Ask(std::string_view alias = "") {
        AdsManager::ShowRewardBasedVideo([this](bool isWatched) { answers += isWatched ? "yes " : "no "; },
                                         [this] { answers += "failed "; }, std::nullopt, alias);
    }
    std::string answers;
};

}

TEST_F(PlatformTest, AnAdvertisementAnswersOnce) {
    Ask();
    PassTime(0.1);
    // Refused at once while the first still plays. The first isn't disturbed by that and answers
    // "yes " later on, even with game time stopped.
    Ask();  // one at a time
    EXPECT_EQ(answers, "no failed ");
    answers.clear();
    Time::SetScale(0);
    PassTime(6);
    EXPECT_EQ(answers, "yes ");
    // An alias without a slot fails at once, with no time passing.
    Ask("nowhere");
    EXPECT_EQ(answers, "yes no failed ");
}

TEST_F(PlatformTest, ClosedEarlyOrNeverLoadedItEarnsNothing) {
    Ask();
    PassTime(0.1);
    Scenes::Find("Close")->GetComponent<Button>()->Click();
    RunFrames(3);
    EXPECT_EQ(answers, "no failed ");
    answers.clear();
    PlatformStandIn::behaviour.hasAds = false;
    Ask();
    // After 14 s it is still waiting for one to load, after 16 s it has given up.
    PassTime(14);
    EXPECT_EQ(answers, "");
    PassTime(2);
    EXPECT_EQ(answers, "no failed ");
}

TEST_F(PlatformTest, WatchedIsWatchedWhateverThePlatformTellsAfterwards) {
    // Both speak as the platform would, for slot a, which is the one behind the alias asked for
    // below.
    auto play = [](AdPlayState state) { HalvaneBridge::OnAdPlayStateChanged.Raise({"a", state, ""}); };
    auto cannotLoad = [] { HalvaneBridge::OnAdLoadStateChanged.Raise({"a", AdLoadState::LoadFailed}); };
    struct {
        const char* what;
        std::function<void()> happens;
        const char* answers;
    } cases[] = {
        {"the next one can't be loaded", [&] { cannotLoad(), play(AdPlayState::UserReward), cannotLoad(); }, ""},
        {"and then it is closed", [&] { play(AdPlayState::UserReward), play(AdPlayState::PlayClose); }, "yes "},
        {"it breaks down", [&] { play(AdPlayState::UserReward), play(AdPlayState::PlayFailed); }, "yes "},
        {"it broke down before", [&] { play(AdPlayState::PlayFailed); }, "no failed "},
    };
    for (const auto& [what, happens, expected] : cases) {
        answers.clear();
        Ask("Quenby_AND_Reward_001");
        PassTime(0.1);
        happens();
        EXPECT_EQ(answers, expected) << what;
        // The events were made up, so the countdown page is still there. It is closed to let the
        // next round ask again; what this adds to the answers is cleared there.
        Scenes::Find("Close")->GetComponent<Button>()->Click();
        RunFrames(3);
    }
}

TEST_F(PlatformTest, AnEndThatIsNeverReportedBlocksNothingOnceTheGameIsInFrontAgain) {
    for (bool isWatched : {false, true}) {
        answers.clear();
        Ask("Quenby_AND_Reward_001");
        PassTime(0.1);
        if (isWatched) HalvaneBridge::OnAdPlayStateChanged.Raise({"a", AdPlayState::UserReward, ""});
        // With its page gone the advertisement can't report its end.
        Destroy(Scenes::Find("Ad"));
        Application::ChangePause(true);
        // Time in the background doesn't count: 14 s bring no answer. Back in front, 9.8 s are too
        // few and 10.2 s are enough, so the limit is about 10 s.
        PassTime(14);
        EXPECT_EQ(answers, "") << "it may still play";
        Application::ChangePause(false);
        PassTime(9.8);
        EXPECT_EQ(answers, "");
        PassTime(0.4);
        EXPECT_EQ(answers, isWatched ? "yes " : "no failed ");
    }
    answers.clear();
    // Shows that the request that was given up no longer blocks a new one.
    Ask();
    PassTime(8);
    EXPECT_EQ(answers, "yes ");
}

TEST_F(PlatformTest, AnAdvertisementThatWasClosedIsNotFollowedByAnother) {
    std::string heard;
    HalvaneAds::Request first, again;
    again.onFailed = [&](const std::string& reason) { heard += reason; };
    // Asks for the next one from inside the failure of the first. Slot b still counts as busy at
    // that moment, so the second request fails with "ad_busy:b" and no new page opens.
    first.onFailed = [&](const std::string& reason) {
        heard += reason + " ";
        HalvaneAds::ShowRewarded("Quenby_AND_Reward_001", again);
    };
    HalvaneAds::ShowRewarded("Quenby_AND_Reward_002", first);
    PassTime(0.1);
    Scenes::Find("Close")->GetComponent<Button>()->Click();
    PassTime(0.1);
    EXPECT_EQ(heard, "user_close_no_reward ad_busy:b");
    EXPECT_FALSE(Scenes::Find("Close"));
}

TEST_F(PlatformTest, WaitingForOneCanBeGivenUp) {
    int toldNone = 0, toldLoading = 0;
    AdsManager::NoneAvailable.Add(&HalvaneBridge::EnsureExists(), [&] { ++toldNone; });
    AdsManager::Loading.Add(&HalvaneBridge::EnsureExists(), [&] { ++toldLoading; });
    PlatformStandIn::behaviour.hasAds = false;
    Ask("Quenby_AND_Reward_001");
    PassTime(1.2);
    // Giving up answers the request at once. It isn't told as NoneAvailable, which stays at 0.
    EXPECT_TRUE(AdsManager::StopWaiting());
    EXPECT_EQ(answers, "no failed ");
    // Arrives when nobody waits any more, so it must not start to play by itself. It is kept for
    // the next request.
    HalvaneBridge::OnAdLoadStateChanged.Raise({"a", AdLoadState::Cached});
    PassTime(0.1);
    EXPECT_FALSE(Scenes::Find("Close"));
    EXPECT_EQ(toldNone, 0);

    Ask("Quenby_AND_Reward_001");
    PassTime(0.1);
    EXPECT_TRUE(Scenes::Find("Close")) << "the one that came too late is shown now";
    // The second request found one ready and had nothing to load, so the count is still that of
    // the first.
    EXPECT_EQ(toldLoading, 1);
    PassTime(8);
    Ask("Quenby_AND_Reward_001");
    // Nothing is kept now and none can be loaded, so this request runs out of time and
    // NoneAvailable is told.
    PassTime(16);
    EXPECT_EQ(toldNone, 1);
    PlatformStandIn::behaviour.hasAds = true;
    Ask("Quenby_AND_Reward_001");
    PassTime(0.1);
    EXPECT_FALSE(AdsManager::StopWaiting()) << "it plays";
    PassTime(8);
    // The handlers hold references to local counters and must be gone before those are.
    AdsManager::NoneAvailable.Clear();
    AdsManager::Loading.Clear();
}

TEST_F(PlatformTest, AnswersAreUnderstoodWhateverTheirShape) {
    std::string heard, answer;
    bool isWhole = false;
    HalvaneBridge::DescribeErrorCode = [](const std::string& code) { return "words for " + code; };
    HalvaneBridge::OnLoginResult.Add([&](const HalvaneBridge::LoginResult& result) {
        // The prefix makes even an empty message visible, so an empty text proves that the handler
        // wasn't called.
        heard = (result.Success ? "in " + result.SdkAccountId : "out " + result.Message);
        isWhole = result.RawJson == answer;
    });
    struct {
        // Data may be an object or a string that holds JSON, and an id may be text or a number.
        // For a failure the message comes first, then the words for the code: code 7 without a
        // message gives "out words for 7", and with no code either it is "code=?". Unknown events,
        // cut off text and empty text are passed over.
        const char* text;
        const char* heard;
    } cases[] = {
        {R"({"event_name":"loginSuccess","data":{"account_id":"7"}})", "in 7"},
        {R"({"eventName":"onVaxoLoginSuccess","data":"{\"account_id\":\"8\",\"sdk_token\":\"t\"}"})", "in 8"},
        {R"({"code":0,"data":{"account_id":9}})", "in 9"},
        {R"({"event_name":"loginFail","msg":"no net"})", "out no net"},
        {R"({"event_name":"loginFail","code":"7"})", "out words for 7"},
        {R"({"event_name":"loginFail"})", "out code=?"},
        {R"({"event_name":"onQuickLoginDone","code":"20000","data":{"userId":"5"}})", "in 5"},
        {R"({"event_name":"onQuickLoginDone","code":"3","message":"x"})", "out x"},
        {R"({"event_name":"something"})", ""},
        {R"({"event_name":"loginSucc)", ""},
        {"", ""},
    };
    for (const auto& [text, expected] : cases) {
        heard.clear();
        answer = text;
        LogCapture log;
        HalvaneBridge::EnsureExists().VaxoNativeBack(answer);
        EXPECT_EQ(heard, expected) << text;
        EXPECT_TRUE(isWhole) << text;
    }
    HalvaneBridge::OnLoginResult.Clear();
}

TEST_F(PlatformTest, TokensNeverReachTheLog) {
    // Covers both spellings of the key, nested JSON, blanks before the colon, text that breaks off
    // and tokens with a comma or brace inside. For "a,secret", hiding just the part up to the
    // comma would leave the rest in the log.
    for (const char* text :
         {R"({"data":{"sdk_token":"secret","a":1}})", R"({"data":"{\"sdkToken\":\"secret\"}"})",
          R"({"sdk_token" : "secret)", R"({"sdk_token":"a,secret"})", R"({"data":"{\"sdk_token\":\"a,}secret\"}"})"}) {
        LogCapture log;
        HalvaneBridge::EnsureExists().VaxoNativeBack(text);
        EXPECT_FALSE(log.Contains("secret")) << text;
    }
}

TEST_F(PlatformTest, ABrowserTellsWhetherTheGameWasShared) {
    std::string heard;
    OrlithSDKBridge::ShareCompleted.Add([&](bool isShared) { heard = isShared ? "yes" : "no"; });
    OrlithSDKBridge::StartListening();
    struct {
        const char* event;
        const char* heard;
    } cases[] = {
        {R"("eventType":"shareSuccess","data":[{"status":1}])", "yes"},
        {R"("eventType":"ShareSuccess","data":{"status":1})", "yes"},
        {R"("eventType":"shareSuccess","data":[{"status":0}])", "no"},
        {R"("eventType":"shareSuccess")", "no"},
        {R"("eventType":"shareSuccess","status":1)", "no"},
        {R"("eventType":"shareSuccess","data":"done","status":1)", "no"},
        {R"("eventType":"shareCanceled")", "no"},
        {R"("eventType":"shareOpened")", ""},
    };
    for (const auto& [event, expected] : cases) {
        heard.clear();
        // The rows hold the inner part of the message; the envelope and the closing brace are put
        // around them here.
        Messages::Send(OrlithMessageReceiver::ObjectName, "OnOrlithMessage",
                       std::string(R"({"channel":"orlith_sdk_v2","type":"orlith_sdk_event",)") + event + "}");
        RunFrames(1);
        EXPECT_EQ(heard, expected) << event;
    }
    OrlithSDKBridge::ShareCompleted.Clear();
}

TEST(LetterboxTest, TheGameStaysUprightInAnyWindow) {
    // The width is 9/16 of the height: 1000 gives 562.5, which becomes 562, while 500 wide gives
    // 888.9 and becomes 889. Neither side gets smaller than 2.
    EXPECT_EQ(WebGLLetterbox::Fit({1000, 1000}), Vector2(562, 1000));
    EXPECT_EQ(WebGLLetterbox::Fit({500, 2000}), Vector2(500, 889));
    EXPECT_EQ(WebGLLetterbox::Fit({1, 1}), Vector2(2, 2));
}

}
