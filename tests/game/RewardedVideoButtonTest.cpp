#include "engine/scene/Resources.h"
#include "game/interface/widgets/RewardedVideoButton.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/rules/inventory/CurrencyController.h"
#include "game/services/platform/AdsManager.h"
#include "game/services/platform/HalvaneBridge.h"
#include "tests/game/GameTest.h"

namespace Tolvane {

using namespace Engine;

class RewardedVideoButtonTest : public GameTest {
protected:
    void SetUp() override {
        WriteTable("ItemTable", "ItemId,TextId,TabType\n10000001,,0\n10000002,,0");
        WriteContent("settings/HalvaneSdkConfig.xml", R"(<HalvaneSdkConfig gameId="1"><adSlots>
            <S alias="Double" slotId="a"/></adSlots></HalvaneSdkConfig>)");
        WriteContent("templates/Pages/Ad Countdown.xml",
                     R"(<Object name="Ad"><UIAdCountdown secondsText="Seconds" closeButton="Close"/>
            <Object name="Seconds"><Label/></Object><Object name="Close"><Button/></Object></Object>)");
        // The blanks around the alias are meant: it still has to find the slot named Double.
        WriteContent("templates/Double.xml", R"(<Object rect="0 0 200 80"><Image/><Button/>
            <RewardedVideoButton rewardedAdSlotAlias=" Double " adsContentObject="Video" currencyContentObject="Price"
                currencyText="Price"/>
            <Object name="Video"/><Object name="Price" rect="fill"><Label/></Object></Object>)");
        // Comes after the tables and templates are written, so that they are in place when the
        // game starts.
        GameTest::SetUp();
        PlatformStandIn::Install();
        PlatformStandIn::behaviour = {};
        HalvaneBridge::EnsureExists();
        object = &Clone(*Resources::LoadTemplate("Double"));
        button = object->GetComponent<RewardedVideoButton>();
    }
    void TearDown() override {
        // Static, and turned off by one of the tests, so it is put back for those that follow.
        AdsManager::RewardedVideoType = AdProvider::Halvane;
        GameTest::TearDown();
    }
    void Bind(int price) {
        button->Init([this](bool isEarned) { answers += isEarned ? "yes " : "no "; }, {CurrencyType::Coins, price});
    }
    // Also when it can't be used: the balance may have changed since it was drawn.
    void Press() { object->GetComponent<Button>()->Clicked.Raise(); }

    Ref<SceneObject> object;
    Ref<RewardedVideoButton> button;
    std::string answers;
};

TEST_F(RewardedVideoButtonTest, AWatchedAdvertisementEarnsTheReward) {
    Bind(50);
    // While there are advertisements the price of 50 is hidden and isn't asked for.
    EXPECT_TRUE(object->FindChild("Video")->IsActive());
    EXPECT_FALSE(object->FindChild("Price")->IsActive());
    Press();
    PassTime(6);
    EXPECT_EQ(answers, "yes ");
    // The same button can be used again without another Init. Closed early, it answers with a
    // single "no ".
    Press();
    PassTime(0.1);
    Scenes::Find("Close")->GetComponent<Button>()->Click();
    RunFrames(3);
    EXPECT_EQ(answers, "yes no ");

    Press();
    PassTime(0.1);
    // The advertisement plays on to its end, but the answer of a button that is gone must not
    // arrive: the text stays as it was.
    Destroy(object.Get());  // its page is closed meanwhile
    PassTime(6);
    EXPECT_EQ(answers, "yes no ");
}

TEST_F(RewardedVideoButtonTest, WithoutAdvertisementsItHasAPrice) {
    AdsManager::RewardedVideoType = AdProvider::Disable;
    CurrencyController::Add(CurrencyType::Coins, 149);
    Bind(50);
    const Label& price = *object->FindChild("Price")->GetComponent<Label>();
    const Button& face = *object->GetComponent<Button>();
    EXPECT_EQ(price.Text(), "50");
    // A current price of 0 doesn't make it free: the 50 from Init is taken, and 149 - 50 leaves
    // 99.
    button->GetCurrentPrice = [] { return CurrencyAmount{CurrencyType::Coins, 0}; };
    Press();
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 99);
    EXPECT_TRUE(face.IsInteractable());

    // Asked anew at the press: 99 coins don't cover 100, so nothing is paid and the answer is "no
    // ".
    button->GetCurrentPrice = [] { return CurrencyAmount{CurrencyType::Coins, 100}; };
    Press();
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 99);
    EXPECT_EQ(answers, "yes no ");
    // The price that is asked for goes before the one set here, so the label says 100 and the
    // button can't be used with 99 coins.
    button->SetPrice({CurrencyType::Coins, 50});
    EXPECT_EQ(price.Text(), "100");
    EXPECT_FALSE(face.IsInteractable());
    // The change of the balance alone makes it usable again.
    CurrencyController::Add(CurrencyType::Coins, 1);
    EXPECT_TRUE(face.IsInteractable());

    // Afterwards a press has no effect: the 100 coins stay, although they would cover the price.
    button->Clear();
    Press();
    EXPECT_EQ(CurrencyController::Get(CurrencyType::Coins), 100);
    EXPECT_FALSE(object->IsActive());
}

}
