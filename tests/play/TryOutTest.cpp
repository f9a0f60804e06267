/*
 * Plays the offer to borrow a gun before a level, from the lobby through the level to the shop.
 * The lent gun may be in the inventory and on the bar during that level only; after a victory, a
 * departure or a killed game the player's own bar has to be back. SetUp remembers that bar, and
 * ExpectOwnWeapons compares with it. A killed game is played by copying the data folder of the
 * running game and starting again on the copy.
 */
#include "game/interface/framework/UIController.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/lobby/UIMainMenu.h"
#include "game/pages/lobby/WeaponTryOutPanelPage.h"
#include "game/pages/login/PlatformStandIn.h"
#include "game/pages/shop/UIShoppingMenu.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/services/SaveController.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/TestData.h"
#include "tests/play/GamePlayer.h"
#include "tests/play/Kit.h"
#include "tests/play/LevelPlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The item id under which the inventory counts the lent gun; among the weapons the same gun is
// Weapon_SMG_003.
constexpr int SummerCicada = 20050401;

LevelSave& Campaign() { return LevelSave::Get(); }
// Returns a copy, so ownBar keeps the old slots while the level changes the save.
std::vector<int> Bar() { return WeaponHudSlotsSave::Get().SlotWeaponIndices; }
// Counts pieces of that gun from whatever source, so one earned in the shop counts too. Zero means
// that nothing is lent only as long as he owns none.
int LentPieces() { return InventoryFlowRuntime::Model().GetTotalItemCount(SummerCicada); }

}

// In the lobby, before 1-4, with two guns of the player's own.
class TryOut : public testing::TestWithParam<PlayScreen> {
protected:
    // The two guns go into slots 0 and 2, so giving the bar back has to respect the gap between
    // them. Each gets its inventory piece before it goes on the bar, and ownBar is read when both
    // are there.
    void SetUp() override {
        std::filesystem::remove_all(folder);
        Start();
        ExperienceController::GainExperience(500);
        ExperienceController::ApplyExperience();
        Campaign().LevelIndex = 3;
        for (int slot : {0, 2}) {
            WeaponData* weapon = WeaponsController::GetWeapon(slot == 0 ? "Weapon_SMG_001" : "Weapon_Pistol_001");
            WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
            WeaponsController::SetHudSlotWeaponIndex(slot, WeaponsController::GetWeaponIndex(weapon));
        }
        ownBar = Bar();
        player->Wait(0.3f);
    }
    // The behaviour of the platform is static and would outlive the test. The game ends first,
    // then the next test gets the defaults again.
    ~TryOut() override {
        player.reset();
        PlatformStandIn::behaviour = {};
    }
    void Start() {
        player.reset();
        player.emplace(folder, 1080, GetParam().height);
        GetParam().Apply();
        // Advertisements last one second; the waits in the tests are chosen to fit that.
        PlatformStandIn::behaviour.adSeconds = 1;
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(0.5f);
    }
    void OpenOffer() {
        ASSERT_TRUE(player->Tap("StarBtn"));
        ASSERT_TRUE(UIController::IsDisplayed<WeaponTryOutPanelPage>());
        player->Wait(0.6f);
    }
    // What the player's folder holds if the game ends this moment.
    std::filesystem::path KeepFolder() const {
        const std::filesystem::path copy = TestData("tryout-killed");
        std::filesystem::remove_all(copy);
        std::filesystem::copy(folder, copy, std::filesystem::copy_options::recursive);
        return copy;
    }
    // The running game has to end before its folder is replaced, or it could still write there.
    // Renaming uses up the kept folder, so a copy serves for one start.
    void StartWith(const std::filesystem::path& kept) {
        player.reset();
        std::filesystem::remove_all(folder);
        std::filesystem::rename(kept, folder);
        Start();
    }
    template <class Page>
    void ExpectPage(float seconds = 10) {
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<Page>(); }, seconds));
    }
    // The bar is compared slot by slot, so the right guns in the wrong order fail too.
    void ExpectOwnWeapons() {
        EXPECT_EQ(Bar(), ownBar);
        EXPECT_EQ(LentPieces(), 0);
        EXPECT_FALSE(Campaign().WeaponTryOutRunActive);
    }
    void Picture(const std::string& name) { player->Picture("tryout-" + name + "-" + GetParam().name); }

    const std::filesystem::path folder = TestData("tryout");
    std::vector<int> ownBar;
    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(Screens, TryOut, PlayScreens(), testing::PrintToStringParamName());

TEST_P(TryOut, ALentGunWinsAndIsEarnedInTheShop) {
    OpenOffer();
    Picture("free");
    ASSERT_TRUE(player->Tap("TryOutBtn"));
    ExpectPage<UIGame>(1);
    player->Wait(0.5f);
    Picture("level");
    ASSERT_EQ(LentPieces(), 1);
    // The gun's instance id leads to its piece in the inventory, whose attributes hold the level
    // that was lent.
    const ItemData* lent =
        InventoryFlowRuntime::Model().GetItemData(WeaponsController::GetWeapon("Weapon_SMG_003")->InstanceId());
    EXPECT_EQ(lent->Attributes.TryGetInt(AttrKeys::InitLevel), 2) << "as was promised";
    EXPECT_EQ(WeaponsController::GetCurrentWeapon()->ID(), "Weapon_SMG_003");
    ASSERT_TRUE(LevelPlayer(*player).Play(120));

    player->Wait(6);
    // Taken after the victory but before it is claimed, and used at the end of this test: the
    // restarted game has to give back the own guns and still show the victory panel.
    std::filesystem::path killedOnVictoryPage = KeepFolder();
    ASSERT_TRUE(player->Tap("Claim Button"));
    ExpectPage<UIMainMenu>();
    ExpectOwnWeapons();
    EXPECT_TRUE(Campaign().WeaponTryOutFreeTrialConsumed);
    player->Wait(1.5f);
    ASSERT_TRUE(WeaponTryOutPanelPage::IsVictoryPanelDisplayed());
    Picture("won");
    ASSERT_TRUE(player->Tap("ObtainBtn"));
    player->Wait(1);
    EXPECT_TRUE(UIController::IsDisplayed<UIShoppingMenu>());
    Picture("shop");
    SceneObject& price = *UIController::GetPage<UIShoppingMenu>()
                              ->Object()
                              .FindDeep("WeaponPurchase")
                              ->FindChild("WeaponCard01/BuyText");
    // The price comes from the shop table, so the test follows a change there. The count is
    // checked before each press, which proves that only the last advertisement brings the gun.
    int needed = ShopItemConfigTable::GetRowsByShopAndSubId(ShopId::WeaponPurchase, 1).front()->NeedAd;
    for (int advertisement = 0; advertisement < needed; ++advertisement) {
        EXPECT_EQ(LentPieces(), 0);
        player->Press(*RectTransform::Of(price));
        // Covers the one second of the advertisement and the return to the shop.
        player->Wait(2.5f);
    }
    EXPECT_EQ(LentPieces(), 1);
    Picture("earned");

    StartWith(killedOnVictoryPage);
    ExpectOwnWeapons();
    player->Wait(1);
    EXPECT_TRUE(WeaponTryOutPanelPage::IsVictoryPanelDisplayed());
}

TEST_P(TryOut, AfterTheFirstOneItTakesAnAdvertisementToItsEnd) {
    Campaign().WeaponTryOutFreeTrialConsumed = true;
    OpenOffer();
    Picture("ad");
    ASSERT_TRUE(player->Tap("TryOutBtn"));
    player->Wait(0.3f);
    // Closed after 0.3 of its 1 s, so nothing is earned: the offer stays open and no item is left
    // pending for a later start.
    player->CloseAdvertisement();
    player->Wait(0.5f);
    EXPECT_TRUE(UIController::IsDisplayed<WeaponTryOutPanelPage>());
    EXPECT_EQ(Campaign().WeaponTryOutPendingItemId, 0);
    ASSERT_TRUE(player->Tap("TryOutBtn"));
    ExpectPage<UIGame>(5);
    EXPECT_EQ(LentPieces(), 1);
    player->Wait(1);
    ASSERT_TRUE(player->LeaveLevel());
    ExpectOwnWeapons();
    player->Wait(0.5f);
    EXPECT_FALSE(UIController::IsDisplayed<WeaponTryOutPanelPage>()) << "only after a victory";
    EXPECT_FALSE(Campaign().WeaponTryOutFreeTrialConsumed) << "a stage that was left uses nothing up";

    OpenOffer();
    // Closing the offer refuses the gun, not the level, which starts at once with his own bar.
    ASSERT_TRUE(player->Tap("WeaponTryOutPanel/Panel/Close"));
    ExpectPage<UIGame>(1);
    ExpectOwnWeapons();
}

TEST_P(TryOut, ComesToEverybodyButIsPraisedOnlyWhereItIsBetter) {
    // The arrow icon is the praise. It is looked up at each call, when the offer is open.
    auto isPraised = [] {
        return UIController::GetPage<WeaponTryOutPanelPage>()->Object().FindDeep("aroowsicon")->IsActive();
    };
    OpenOffer();
    EXPECT_TRUE(isPraised());
    UIController::HidePage<WeaponTryOutPanelPage>();
    player->Wait(0.5f);
    // His own piece has level 3 and the lent one would have 2, so the arrow goes, but the offer
    // still comes. The piece is only in the inventory, not on the bar.
    InventoryFlowRuntime::Model().AddItem(SummerCicada, 1, 1).front()->Attributes.Set(AttrKeys::InitLevel, 3);
    OpenOffer();
    EXPECT_FALSE(isPraised()) << "his own one is stronger";

    UIController::HidePage<WeaponTryOutPanelPage>();
    player->Wait(0.5f);
    Kit::Carry("Weapon_SMG_003", 1, 3);
    // An index of -1 empties the slot. StarBtn must now lead straight into the level, without the
    // offer.
    WeaponsController::SetHudSlotWeaponIndex(3, -1);
    ASSERT_TRUE(player->Tap("StarBtn"));
    ExpectPage<UIGame>(1);  // what he has, though taken off, can't be lent
}

TEST_P(TryOut, AGameThatIsKilledHasTheOwnWeaponsAgain) {
    OpenOffer();
    ASSERT_TRUE(player->Tap("TryOutBtn"));
    ExpectPage<UIGame>(1);
    player->Wait(1);
    // Written while the lent gun is in use. Without this the copy might hold the state before the
    // loan, and the test would prove nothing.
    SaveController::Save(true, false);
    StartWith(KeepFolder());
    ExpectOwnWeapons();
}

}
