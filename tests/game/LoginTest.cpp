#include "game/pages/login/LoginFlowController.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/services/platform/HalvaneBootstrap.h"
#include "game/services/platform/HalvaneSdkConfig.h"
#include "game/services/platform/HalvaneTrack.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

namespace {

class LoginTest : public GameTest {
protected:
    void SetUp() override {
        WriteContent("settings/HalvaneSdkConfig.xml", R"(<HalvaneSdkConfig gameId="1"/>)");
        GameTest::SetUp();
        PlatformStandIn::Install();
        PlatformStandIn::behaviour = {};
        HalvaneBridge::EnsureExists();
        HalvaneTrack::AutoHookToProfileManager();
        HalvaneBootstrap::Initialize(HalvaneSdkConfig::Load());
    }
    void Ask() {
        LoginFlowController::EnsureLoggedIn(
            [this](bool isLoggedIn, const std::string& reason) { answers += isLoggedIn ? "in " : reason + " "; });
    }
    std::string answers;
};

}

TEST_F(LoginTest, WhoeverNeedsAnAccountHearsHowItWent) {
    Ask();
    Ask();
    EXPECT_EQ(answers, "");
    // One answer from the platform serves both who asked, each once.
    PassTime(0.1);
    EXPECT_EQ(answers, "in in ");
    Ask();
    EXPECT_EQ(answers, "in in in ") << "he is, so nobody waits";

    LoginFlowController::Logout();
    EXPECT_FALSE(PlayerProfileManager::HasCurrent());
    answers.clear();
    PlatformStandIn::behaviour.answersLogin = false;
    Ask();
    PassTime(0.1);
    EXPECT_EQ(answers, "");
    // The failure comes as a platform message, and its msg reaches the waiting caller as the
    // reason.
    HalvaneBridge::EnsureExists().VaxoNativeBack(R"({"event_name":"loginFail","msg":"offline"})");
    EXPECT_EQ(answers, "offline ");
    Ask();
    LoginFlowController::StopWaiting();
    EXPECT_EQ(answers, "offline given_up ");
}

}
