/*
 * Checks the guides, whose bubbles point at one control after another until the player has learned
 * something. A test hands out what a guide is about, waits for the bubble, then follows, ignores
 * or interrupts it, and compares the texts with the language table. The bubble is found through
 * scene objects with fixed names, and its place is measured against "Pages" and the labels around
 * it. Tests of Guides run on each screen that PlayScreens yields, those of GuidedPlayer on one.
 * Start keeps the data folder, so it also serves as a restart, while SetUp wipes it.
 */
#include <ranges>

#include "engine/core/Random.h"
#include "engine/device/Window.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/text/Label.h"
#include "game/guides/TutorialProgressSave.h"
#include "game/interface/framework/RedDotManager.h"
#include "game/interface/framework/UIController.h"
#include "game/interface/widgets/UIGetItemList.h"
#include "game/pages/equipment/details/ItemDetailsInfoWindow.h"
#include "game/pages/hud/UIGame.h"
#include "game/pages/results/UIComplete.h"
#include "game/pages/tower/UITrialTower.h"
#include "game/rules/campaign/LevelSave.h"
#include "game/rules/campaign/TrialLevelFlowService.h"
#include "game/rules/inventory/EquipmentWearSlots.h"
#include "game/rules/inventory/InventoryFlowRuntime.h"
#include "game/rules/parcels/ChestSlotController.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/rules/progression/MainTaskService.h"
#include "game/rules/weapons/FightValueHelper.h"
#include "game/rules/weapons/WeaponQuickSlots.h"
#include "game/services/SaveController.h"
#include "game/services/platform/AdsManager.h"
#include "game/world/character/CharacterBehaviour.h"
#include "tests/TestData.h"
#include "tests/play/LevelPlayer.h"
#include "tests/play/PlayScreen.h"

namespace Tolvane {

using namespace Engine;

using Texts = std::vector<std::string>;

// Somebody who has played the first level, and then has what each guide is about.
class Guides : public testing::TestWithParam<PlayScreen> {
protected:
    static constexpr int Coins = 10000001, Cloth = 10010001, Gun = 20050201, OtherGun = 20030201, LeastGun = 20050101,
                         GoldenGun = 20010501;

    // The game is shut down before its folder is removed. That matters because
    // WhoClosesTheGameFindsTheWayAgain calls SetUp again while a game is running. LevelIndex is
    // set last, in the game that Start has brought up.
    void SetUp() override {
        player.reset();
        std::filesystem::remove_all(folder);
        Start();
        LevelSave::Get().LevelIndex = 1;
    }
    void Start() {
        player.reset();
        player.emplace(folder, 1080, GetParam().height);
        GetParam().Apply();
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(1);
    }
    // Into a level and out again.
    void PlayARun() {
        ASSERT_TRUE(player->StartLevel());
        player->Wait(1);
        LeaveRun();
    }
    void LeaveRun() {
        ASSERT_TRUE(player->LeaveLevel());
        player->Wait(0.5f);
    }
    // Takes over in a level that has already started and ends in the lobby with the reward
    // claimed.
    void WinRun() {
        CharacterBehaviour::GetBehaviour()->SetInvulnerable(true);  // guides must not hang on luck in a fight
        ASSERT_TRUE(LevelPlayer(*player).Play(150));
        ASSERT_TRUE(player->WaitUntil([] { return UIController::IsDisplayed<UIComplete>(); }, 10));
        player->Wait(6);
        ASSERT_TRUE(player->Tap("Claim Button"));
        ASSERT_TRUE(player->WaitForLobby());
        player->Wait(1);
    }

    // Time flies.
    void OpenParcels() {
        for (int slot = 0; slot < ChestSlotController::MAX_SLOTS; ++slot) {
            // Not every slot need hold a parcel; an id of 0 or less marks an empty one.
            if (ChestSlotController::GetChestItemId(slot) <= 0) continue;
            ChestSlotController::StartOpening(slot);
            ChestSlotController::CompleteOpeningWithoutCost(slot);
            player->Wait(0.1f);
            ASSERT_TRUE(player->Tap("AchievePanelbg"));
            // Asked again and again until both taps succeed in the same round. ReceiveBtn is tried
            // only after LotteryBG took its tap, and a miss starts over with LotteryBG.
            auto takeAll = [this] { return player->Tap("LotteryBG") && player->Tap("ReceiveBtn"); };
            ASSERT_TRUE(player->WaitUntil(takeAll, 20));
            player->Wait(1);
        }
    }

    static void GetGun() { Model().AddItem(Gun, 1, 1); }
    // Gives what the next level costs at the weapon's present level, so a call after an upgrade
    // brings the parts for the level after that.
    static void GetParts() {
        for (const NeedItemEntry& part : FightValueHelper::GetLevelUpMaterials(*FirstWeapon()))
            Model().AddItem(part.ItemId, part.Count, 0);
    }
    static void GetCloth() {
        ExperienceController::SetLevelDev(2);  // opens the workshop
        Model().AddItem(Cloth, 14, 0);
        Model().AddItem(Coins, 1000, 0);
    }
    static void OpenTower() { ExperienceController::SetLevelDev(10); }
    // Without the New key these weapons don't count as new arrivals, so they can fill the list
    // without calling up the guide for new weapons. The key is taken off after AddItem has
    // returned, so the model has to be told about the change separately.
    static void GetOldWeapons(int count, int kind = LeastGun) {
        for (ItemData* weapon : Model().AddItem(kind, count, 1)) weapon->Attributes.Remove(AttrKeys::New);
        Model().NotifyItemsChangedAfterInPlaceEdit();
    }
    static void FillBackpack() {
        // Adds exactly the free places: with 3 of 30 used, 27 weapons.
        GetOldWeapons(Model().GetSlotCapacity(InventoryTab::Weapons) - Model().GetUsedSlotCount(InventoryTab::Weapons));
    }

    // What the bubble says; empty without one.
    static std::string Bubble() {
        if (UIController::IsDisplayed<UIGame>()) return "";  // people talk there, too
        const SceneObject* bubble = Scenes::Find("Dialog Box");
        return bubble ? bubble->GetComponentInChildren<Label>()->Text() : "";
    }
    // Each round first closes the list of received items, which would otherwise stay open over the
    // lobby or the page. A false result means that no bubble was seen for the whole time limit,
    // which is what tests rely on when they expect silence.
    bool WaitForBubble() {
        auto closeWhatWasMade = [] {
            if (UIGetItemList::IsShown()) UIController::GetPage<UIGetItemList>()->Close();
        };
        return player->WaitUntil(
            [&] {
                closeWhatWasMade();
                return !Bubble().empty();
            },
            6);
    }
    // Where the point of the bubble points at.
    static Vector2 Finger() {
        const SceneObject& point = *Scenes::Find("DialogTop");
        // The tip lies 75 canvas units from the object's position, against its own up direction,
        // so this holds however the bubble is turned. The scale factor converts them to window
        // pixels: at a factor of 2 they are 150.
        Vector3 finger = point.Position() - point.Up() * (75 * Canvas::Of(point)->ScaleFactor());
        return {finger.x, finger.y};
    }
    static Vector2 Words() {
        Vector3 middle = RectTransform::Of(*Scenes::Find("DialogBG"))->WorldCenter();
        return {middle.x, middle.y};
    }
    // Some tap what it points at, others its words, which mean the same.
    void FollowBubble() {
        ASSERT_NE(Bubble(), "") << "it has gone";
        bool tapsWords = GetParam().notch > 0;
        player->Press(tapsWords ? Words() : Finger());
        // The result is ignored on purpose: two bubbles in a row may say the same, as
        // tut_workshop_equip_crafted does in the workshop guide, and then this simply waits out
        // its time.
        player->WaitUntil([said = Bubble()] { return Bubble() != said; }, 1);
    }
    // One after the other, until there is none for a while.
    Texts FollowBubbles(const std::string& picture = "") {
        Texts said;
        // The limit of 20 ends the loop if a bubble keeps coming back; the longest guide here has
        // 11. The normal end is a wait without a bubble.
        while (said.size() < 20 && WaitForBubble()) {
            // A press right after the bubble appears isn't taken as an answer, as
            // WhoIgnoresThemPlaysOnAndIsLeftAlone shows, so the pause has to come before
            // FollowBubble. The checks stand in between, while the bubble is still there.
            player->Wait(0.6f);
            said.push_back(Bubble());
            if (!picture.empty())
                player->Picture(fmt::format("guide-{}-{:02}-{}", picture, said.size(), GetParam().name));
            ExpectBubbleOnScreen();
            ExpectMarkOnGearTab();
            ExpectNothingHiddenThatItSpeaksOf();
            FollowBubble();
        }
        return said;
    }
    static void ExpectBubbleOnScreen() {
        // Stops here without a bubble, because the lines below dereference its parts.
        ASSERT_NE(Bubble(), "") << "it has gone";
        const auto& page = *RectTransform::Of(*Scenes::Find("Pages"));
        // Both rectangles are in the local units of "Pages", so the comparison holds at any window
        // size. Touching the edge is allowed.
        Rect frame = page.BoundsOf(*RectTransform::Of(*Scenes::Find("DialogBG")));
        EXPECT_GE(frame.x, page.LocalRect().x) << Bubble();
        EXPECT_LE(frame.Right(), page.LocalRect().Right()) << Bubble();
        EXPECT_LE(frame.Top(), page.LocalRect().Top()) << Bubble();
        EXPECT_GE(frame.y, page.LocalRect().y) << Bubble();
    }
    // While he is led to what he has made.
    static void ExpectMarkOnGearTab() {
        bool isLedThere = Bubble() == LanguageTable::Get("tut_workshop_open_equipment_tab") ||
                          Bubble() == LanguageTable::Get("tut_workshop_equip_crafted");
        // The flag counts as a number here: exactly one mark while he is led there, and none
        // otherwise.
        EXPECT_EQ(RedDotManager::GetRedDotCount(RedDotPath::OnboardingTab), isLedThere) << Bubble();
    }
    // Neither on the control itself nor on the panel that it belongs to.
    static void ExpectNothingHiddenThatItSpeaksOf() {
        ASSERT_NE(Bubble(), "") << "it has gone";
        const auto& page = *RectTransform::Of(*Scenes::Find("Pages"));
        // The frame is taken 14 smaller on each side, so a bubble whose margin reaches 10 into a
        // text still passes.
        Rect frame = Insets::All(14).Inside(page.BoundsOf(*RectTransform::Of(*Scenes::Find("DialogBG"))));
        // Stays empty while the pointer is inactive, and the width check below then skips the
        // hand. Otherwise it is a square of 100 by 100 around the pointer's middle, whatever the
        // size of its picture.
        Rect hand;  // only in the lobby
        if (const SceneObject* pointer = Scenes::Find("Dialog Box")->FindChild("Pointer"); pointer->IsActive()) {
            constexpr Vector2 Half{50, 50};
            Vector2 middle = page.BoundsOf(*RectTransform::Of(*pointer)).Center();
            hand = Rect::Between(middle - Half, middle + Half);
        }
        // The bubble's own parts are dropped from the hits, so the first one left is what lies
        // directly under its tip. From there FindHandler looks for the object that would take the
        // click, since the hit itself may be just a picture on a button.
        std::vector<EventSystem::Hit> hits = EventSystem::HitsAt(Finger());
        std::erase_if(hits,
                      [](const EventSystem::Hit& hit) { return hit.object->IsBelow(*Scenes::Find("Dialog Box")); });
        ASSERT_FALSE(hits.empty()) << Bubble();
        const SceneObject* part = EventSystem::FindHandler(hits.front().object.Get(), {PointerEventKind::Click});
        ASSERT_TRUE(part) << Bubble() << " points at nothing";
        // Inside "clickTips" the whole panel counts, not just the button, so the texts around the
        // button have to stay readable too.
        if (const SceneObject* tips = Scenes::Find("clickTips"); tips && part->IsBelow(*tips)) part = tips;
        // Only texts are protected; the bubble may cover pictures.
        for (Label* label : part->GetComponentsInChildren<Label>()) {
            Rect text = page.BoundsOf(*RectTransform::Of(label->Object()));
            EXPECT_FALSE(frame.Overlaps(text)) << Bubble() << " lies on " << label->Text();
            EXPECT_FALSE(hand.width > 0 && hand.Overlaps(text)) << Bubble() << ": its hand lies on " << label->Text();
        }
    }
    // Looks the texts up in the language that is set at the moment of the call, so the same ids
    // serve screens in different languages.
    static Texts Say(const std::vector<const char*>& ids) {
        Texts texts;
        for (const char* id : ids) texts.push_back(LanguageTable::Get(id));
        return texts;
    }

    static InventoryFlowModel& Model() { return InventoryFlowRuntime::Model(); }
    // Gives the model's own item, so tests can write its level directly. Ask again after Start,
    // since the item belongs to the game that was running before.
    static ItemData* FirstWeapon() { return Model().GetItemData(WeaponQuickSlots::InitialWeapon()->InstanceId()); }

    // Each screen has a folder of its own, so one doesn't load what another has saved.
    const std::filesystem::path folder = TestData("guides") / GetParam().name;
    std::optional<GamePlayer> player;
};

INSTANTIATE_TEST_SUITE_P(Screens, Guides, PlayScreens(), testing::PrintToStringParamName());

// What he does is the same on every screen.
class GuidedPlayer : public Guides {};
INSTANTIATE_TEST_SUITE_P(Screens, GuidedPlayer, testing::Values(PlayScreen{"en", "en", 1920, 0}),
                         testing::PrintToStringParamName());

// The guides come one after another in a single game, and the state that each leaves behind is the
// start of the next, so the blocks can't be reordered freely.
TEST_P(Guides, WhoFollowsThemLearnsEverything) {
    GetGun();
    EXPECT_EQ(FollowBubbles("weapon"),
              Say({"tut_new_equip_obtained", "tut_inv_click_weapon", "tut_inv_click_putOn", "tut_inv_click_mainBtn"}));
    EXPECT_EQ(WeaponQuickSlots::CountHudSlotsVisibleInInventoryWeaponBar(), 2);

    // One guide has just ended, and the next must not follow until he has been in a level,
    // although the parts are already there.
    GetParts();
    EXPECT_EQ(FollowBubbles("none"), Texts()) << "first he plays";
    PlayARun();
    EXPECT_EQ(FollowBubbles("upgrade"), Say({"tut_upg_open_equip", "tut_upg_click_weapon", "tut_upg_click_details",
                                             "tut_upg_click_levelup", "tut_upg_click_close", "tut_upg_go_battle"}));
    EXPECT_EQ(FirstWeapon()->Level, 2);

    GetCloth();
    PlayARun();
    EXPECT_EQ(FollowBubbles("craft"),
              Say({"tut_workshop_open_equip", "tut_workshop_open_make", "tut_workshop_pick_recipe",
                   "tut_workshop_pick_material", "tut_workshop_click_make", "tut_workshop_return_inventory",
                   "tut_workshopmain_return_inventory", "tut_workshop_open_equipment_tab", "tut_workshop_equip_crafted",
                   "tut_workshop_equip_crafted", "tut_workshop_go_battle"}));
    EXPECT_FALSE(EquipmentWearSlots::IsSlotEmpty(0));

    PlayARun();
    // The backpack is filled after the run, since a full one would keep the level from starting.
    // This guide begins on the gear page, so he goes there himself; recycling makes the room that
    // the run below needs.
    GetOldWeapons(1, GoldenGun);
    FillBackpack();
    ASSERT_TRUE(player->Tap("Equip"));
    EXPECT_EQ(FollowBubbles("recycle"), Say({"tut_recycle_open", "tut_recycle_pick_weapon", "tut_recycle_confirm",
                                             "tut_recycle_back_inventory"}));

    ASSERT_TRUE(player->Tap("MainBtn"));
    player->Wait(0.5f);
    OpenTower();
    PlayARun();
    EXPECT_EQ(FollowBubbles("tower"), Say({"tut_trial_open", "tut_trial_start"}));
    // The last bubble starts the tower, so following it ends in a level instead of the lobby.
    EXPECT_TRUE(UIController::IsDisplayed<UIGame>());
}

// From his first start on a new player fights, opens his parcels, and does what bubbles say.
TEST_P(GuidedPlayer, ANewPlayerNeedsNobodyElseToAsk) {
    // Undoes what SetUp did, so that he really begins with the first level. The fixed seed starts
    // the random numbers at the same point in each run of the test.
    LevelSave::Get().LevelIndex = 0;
    Random::Seed(7);
    auto hasLearned = [](TutorialID guide) { return TutorialProgressSave::Get().HasFlowCompleted(guide); };
    bool hasClimbed = false;
    // Ends as soon as he has both climbed the tower and raised a gun, and gives up after 12
    // rounds. A round in which bubbles lead him into a level counts as well.
    for (int run = 0; run < 12 && !(hasClimbed && hasLearned(TutorialID::EquipmentUpgradeFlow)); ++run) {
        FollowBubbles();
        // Following bubbles can itself start a level. He leaves it without fighting, and it counts
        // as climbing only if it is a tower run.
        if (UIController::IsDisplayed<UIGame>()) {
            hasClimbed = TrialLevelFlowService::IsTowerRun();
            player->Wait(1);
            LeaveRun();
            continue;
        }
        player->Tap("MainBtn");
        player->Wait(0.5f);
        OpenParcels();
        ASSERT_TRUE(player->StartLevel());
        WinRun();
    }
    EXPECT_TRUE(hasClimbed);
    EXPECT_TRUE(hasLearned(TutorialID::EquipmentUpgradeFlow));
    EXPECT_GE(WeaponQuickSlots::CountHudSlotsVisibleInInventoryWeaponBar(), 2);
    auto isWorn = [](int slot) { return !EquipmentWearSlots::IsSlotEmpty(slot); };
    EXPECT_TRUE(std::ranges::any_of(std::views::iota(0, EquipmentWearSlots::SlotCount), isWorn));
}

TEST_P(GuidedPlayer, NobodyIsLedToAWeakerGunThanHeCarries) {
    constexpr int Pistol = 20010101;
    // The pistol must count as new, or the missing bubble below would prove nothing. At level 2 it
    // is weaker than the gun raised to 5; the one at level 30 is worth a guide and ends up in slot
    // 0.
    ASSERT_TRUE(Model().AddItem(Pistol, 1, 2).front()->IsNew());
    FirstWeapon()->Level = 5;
    EXPECT_FALSE(WaitForBubble());
    std::int64_t better = Model().AddItem(Pistol, 1, 30).front()->InstanceId;
    FollowBubbles();
    EXPECT_EQ(WeaponQuickSlots::GetWeaponDataAtHudSlot(0)->InstanceId(), better);
}

// A press that began on the hand and ended beside it would do nothing.
TEST_P(GuidedPlayer, WhatIsBelowAFingerStaysThereWhileTheHandTaps) {
    GetGun();
    ASSERT_TRUE(WaitForBubble());
    player->Wait(0.6f);
    // For each offset from the finger, the objects that a press there would reach at different
    // moments of the hand's movement. Steps of 8 from -100 to 100 make 26 by 26 places, each
    // looked at 20 times; a set with more than one entry means that the target changed under a
    // resting finger.
    std::map<std::pair<int, int>, std::set<SceneObject*>> pressed;
    for (int moment = 0; moment < 20; ++moment, player->Wait(0.04f))
        for (int x = -100; x <= 100; x += 8)
            for (int y = -100; y <= 100; y += 8)
                pressed[{x, y}].insert(
                    EventSystem::PressedAt(Finger() + Vector2{static_cast<float>(x), static_cast<float>(y)}));
    EXPECT_EQ(std::ranges::count_if(pressed, [](const auto& place) { return place.second.size() > 1; }), 0);
}

// With a full bar he would have to choose one, and no bubble can say which.
TEST_P(GuidedPlayer, NobodyIsLedToGiveUpAWeapon) {
    constexpr int Minigun = 20040301;
    // Slot 0 keeps the gun he began with, so these three in slots 1 to 3 make the bar full. Each
    // needs an item in the backpack before it is put on the bar.
    for (int slot = 1; const char* id : {"Weapon_Shotgun_001", "Weapon_SMG_002", "Weapon_Sniper_001"}) {
        WeaponData* weapon = WeaponQuickSlots::GetWeapon(id);
        WeaponQuickSlots::EnsureWeaponHasInventoryInstance(weapon);
        WeaponQuickSlots::SetHudSlotWeaponIndex(slot++, WeaponQuickSlots::GetWeaponIndex(weapon));
    }
    Model().AddItem(Minigun, 1, 8);
    EXPECT_EQ(FollowBubbles(), Texts());
}

TEST_P(GuidedPlayer, WhoIgnoresThemPlaysOnAndIsLeftAlone) {
    GetParts();
    ASSERT_TRUE(WaitForBubble());
    player->PressAtOnce(GamePlayer::PlaceOf("MapIcon"));
    EXPECT_NE(Bubble(), "") << "he can't have read it yet";
    // Another page over the lobby takes the bubble away, but that isn't his refusal, so the guide
    // must come again.
    UIController::ShowPage<UITrialTower>();
    player->Wait(0.1f);
    UIController::HidePage<UITrialTower>();
    EXPECT_EQ(Bubble(), "");
    GetParts();
    ASSERT_TRUE(WaitForBubble()) << "nor has he turned it down";
    player->Wait(0.6f);
    // This is the first refusal, and the guide may come once more. Opening the gear page and
    // turning back is the second; after that neither new parts nor a run brings it up.
    ASSERT_TRUE(player->Tap("SetBtn"));
    EXPECT_EQ(Bubble(), "") << "it goes when he does something else";
    player->Wait(0.5f);
    ASSERT_TRUE(player->Tap("Return"));
    player->Wait(0.5f);

    GetParts();
    ASSERT_TRUE(WaitForBubble()) << "it comes once more";
    ASSERT_TRUE(player->Tap("Equip"));
    ASSERT_TRUE(WaitForBubble());
    player->Wait(0.6f);
    ASSERT_TRUE(player->Tap("MainBtn"));
    player->Wait(0.5f);
    GetParts();
    EXPECT_FALSE(WaitForBubble());
    PlayARun();
    EXPECT_FALSE(WaitForBubble());

    GetGun();
    ASSERT_TRUE(WaitForBubble());
    PlayARun();
    EXPECT_TRUE(WaitForBubble()) << "new weapons are worth a second look";
    // He follows the first bubble and then turns back without putting the gun on. That settles it
    // for this gun, and only another new one starts the guide again.
    ASSERT_TRUE(player->Tap("Equip"));
    ASSERT_TRUE(WaitForBubble());
    ASSERT_TRUE(player->Tap("MainBtn"));
    EXPECT_FALSE(WaitForBubble()) << "he has seen it";
    Model().AddItem(OtherGun, 1, 1);
    EXPECT_TRUE(WaitForBubble());
    player->Wait(31);
    EXPECT_EQ(Bubble(), "") << "nobody stands there pointing for ever";
}

// A finished task glows beside the bubble.
TEST_P(GuidedPlayer, WhoTakesRewardsFirstHasTurnedNothingDown) {
    auto takeReward = [this] {
        // Starting the tasks over and reporting a finished level makes the first reward ready each
        // time, so it can be taken repeatedly. Task 2 afterwards shows that the tap really claimed
        // it.
        MainTaskSave::Get() = {};
        MainTaskService::Report(MainTaskEventType::LevelCompleted, 1011, 0);
        player->Wait(2);
        ASSERT_TRUE(player->Tap("Task"));
        EXPECT_EQ(MainTaskService::CurrentState().TaskId, 2);
    };
    struct Visit {
        void (*find)();
        const char* text;
    };
    // In each visit he takes three rewards, which must not count as ignoring the bubble, and then
    // does ignore it.
    for (auto [find, text] : {Visit{GetCloth, "tut_workshop_open_equip"},
                              {GetCloth, "tut_workshop_open_equip"},
                              {GetGun, "tut_new_equip_obtained"}}) {
        find();
        for (int reward = 0; reward < 3; ++reward) {
            ASSERT_TRUE(WaitForBubble());
            EXPECT_EQ(Bubble(), LanguageTable::Get(text));
            takeReward();
        }
        ASSERT_TRUE(WaitForBubble());
        player->Wait(2);
        player->PressAtOnce(GamePlayer::PlaceOf("Task"));  // the next one isn't done yet: only now has he ignored it
        PlayARun();
    }
    // Over the two visits with cloth the bubble was waited for eight times, four in each, but
    // counts only once per visit.
    EXPECT_EQ(TutorialProgressSave::Get().GetShowCount(TutorialID::WorkshopCraftFlow), 2);
}

TEST_P(GuidedPlayer, WhoLooksAfterHisParcelsFirstHasTurnedNothingDown) {
    constexpr int Parcel = 70010101;
    GetCloth();
    // Adds parcels until no slot is left; the empty body is intended.
    while (ChestSlotController::AddChest(Parcel, {}, {})) {
    }
    // A count of 0 is the point: the bubble has come back, and the interruption wasn't charged to
    // the guide.
    auto expectItBack = [this](const char* after) {
        EXPECT_TRUE(WaitForBubble()) << after;
        EXPECT_EQ(TutorialProgressSave::Get().GetShowCount(TutorialID::WorkshopCraftFlow), 0) << after;
        player->Wait(1);
    };
    expectItBack("nothing yet");
    // Both answers are given to the first parcel: closing its window, then setting it to open with
    // time. That is why slot 0 can be completed further down.
    for (const char* answer : {"UI ChestPreviewTips/Popup/SpoilsOfWarBG/Close", "TimeOpen"}) {
        ASSERT_TRUE(player->Tap("TreasureBox01"));
        player->Wait(1);
        EXPECT_EQ(Bubble(), "") << "the parcel's window lies there";
        ASSERT_TRUE(player->Tap(answer));
        expectItBack(answer);
    }
    ASSERT_TRUE(player->Tap("TreasureBox02"));
    player->Wait(0.5f);
    ASSERT_TRUE(player->Tap("ADOpen"));
    ASSERT_TRUE(player->WaitUntil([] { return AdsManager::IsShowing(); }, 5));
    player->Wait(1);
    EXPECT_EQ(Bubble(), "") << "an advertisement plays";
    auto takeAll = [this] { return player->Tap("LotteryBG") && player->Tap("ReceiveBtn"); };
    ASSERT_TRUE(player->WaitUntil(takeAll, 60));
    expectItBack("an advertisement and what it opened");
    // With no room left, opening the finished parcel asks him for room, and this too must not
    // count against the guide.
    FillBackpack();
    ChestSlotController::CompleteOpeningWithoutCost(0);
    player->Wait(1);
    ASSERT_TRUE(player->Press("TreasureBox01", 0.7f));
    player->Wait(1);
    EXPECT_EQ(TutorialProgressSave::Get().GetShowCount(TutorialID::WorkshopCraftFlow), 0) << "he is asked for room";
}

// The phone takes the game away in the middle of a guide: it begins again, unless its lesson has been learned.
TEST_P(GuidedPlayer, WhoClosesTheGameFindsTheWayAgain) {
    struct Case {
        void (*prepare)();
        // How many bubbles he follows before the game closes, and the text that must greet him
        // afterwards; null if the lesson is learned by then. The turning point lies before the
        // guide's end: putting the gun on is the third of four bubbles, raising it the fourth of
        // six.
        int bubbles;  // followed before
        const char* next;
    };
    const Case cases[] = {
        {GetGun, 2, "tut_new_equip_obtained"},    {GetGun, 3, nullptr},   {GetParts, 1, "tut_upg_open_equip"},
        {GetParts, 3, "tut_upg_open_equip"},      {GetParts, 4, nullptr}, {GetCloth, 2, "tut_workshop_open_equip"},
        {GetCloth, 4, "tut_workshop_open_equip"}, {GetCloth, 6, nullptr}, {OpenTower, 1, "tut_trial_open"}};
    for (const Case& guide : cases) {
        // Names the failing row by its index in the table.
        SCOPED_TRACE(&guide - cases);
        SetUp();
        guide.prepare();
        for (int i = 0; i < guide.bubbles; ++i) {
            ASSERT_TRUE(WaitForBubble());
            player->Wait(0.6f);
            FollowBubble();
        }
        player->Wait(0.7f);
        // Start keeps the folder, so the new game knows just what has been saved here.
        SaveController::Save(true, false);
        Start();
        // The result isn't checked, because for learned lessons no bubble should come; the
        // comparison of texts covers both outcomes.
        WaitForBubble();
        EXPECT_EQ(Bubble(), guide.next ? LanguageTable::Get(guide.next) : "");
        EXPECT_TRUE(player->StartLevel());
    }
}

TEST_P(Guides, WhatLiesFarDownInAListComesUp) {
    // The weapons that fill the backpack aren't new, so the gun added after them is the one that
    // the guide must find.
    FillBackpack();
    GetGun();
    EXPECT_TRUE(player->Tap("StarBtn"));
    EXPECT_TRUE(player->Tap("UIBtnsConfirmTips/OK/abandonbg"));
    player->Wait(4);
    EXPECT_EQ(Bubble(), "") << "the window that sells room lies over it";
    EXPECT_TRUE(player->Tap("btnClose"));
    FollowBubbles("list");
    EXPECT_EQ(WeaponQuickSlots::CountHudSlotsVisibleInInventoryWeaponBar(), 2);
}

TEST_P(GuidedPlayer, BubblesLookForAnotherPlaceWhenTheWindowChanges) {
    GetOldWeapons(9);
    GetGun();
    ASSERT_TRUE(player->Tap("Equip"));
    for (int bubble = 0; bubble < 2; ++bubble) {
        ASSERT_TRUE(WaitForBubble());
        // Tall, wide, nearly square, and last the size it began with, so the bubble is followed in
        // the usual window.
        for (auto [width, height] : {std::pair{1080, 2400}, {1920, 1080}, {1812, 2176}, {1080, 1920}}) {
            // Packs both sizes into one readable number: 1080 and 2400 become 10802400.
            SCOPED_TRACE(width * 10000 + height);
            Window::Resize(width, height);
            player->Wait(1.5f);
            player->Picture(fmt::format("guide-window-{}-{}x{}", bubble, width, height));
            ExpectBubbleOnScreen();
            ExpectNothingHiddenThatItSpeaksOf();
        }
        FollowBubble();
    }
}

// After a fight the lobby rises from the dark, and the last parcel may still be on its way.
TEST_P(Guides, TheTowersBubbleLeavesTheParcelsFree) {
    OpenTower();
    for (int parcel : {70010101, 70010201, 70010301}) ChestSlotController::AddChest(parcel, {}, {});
    for (const char* parcel : {"comes", "lies there"}) {
        SCOPED_TRACE(parcel);
        // Forgets what he has seen, so that the guide starts again for the second pass, when the
        // parcels have already arrived.
        TutorialProgressSave::Get().Entries.clear();
        PlayARun();
        ASSERT_TRUE(WaitForBubble());
        player->Wait(1);
        const auto& page = *RectTransform::Of(*Scenes::Find("Pages"));
        Rect frame = page.BoundsOf(*RectTransform::Of(*Scenes::Find("DialogBG")));
        EXPECT_FALSE(frame.Overlaps(page.BoundsOf(*RectTransform::Of(*Scenes::Find("TreasureBox03")))));
    }
    Window::Resize(1812, 2176);
    player->Wait(1.5f);
    ExpectBubbleOnScreen();
}

// There its hand may lie on what it points at.
TEST_P(GuidedPlayer, BubblesLeadOnInAnotherLanguage) {
    GetGun();
    ASSERT_TRUE(WaitForBubble());
    LanguageTable::SetCurrentLanguageColumnName("cn");
    player->Wait(0.6f);
    // He presses the words, because the hand may cover the target in this language. The bubble was
    // put up before the change, and the next one must already speak the new language.
    player->Press(Words());
    EXPECT_TRUE(WaitForBubble());
    EXPECT_EQ(Bubble(), LanguageTable::Get("tut_inv_click_weapon"));
}

// After the last upgrade there is nothing left to do on the page. That is said once on a device.
TEST_P(Guides, TheWayOutPulsesWhenNothingIsLeftToRaise) {
    // One level below the highest leaves exactly one upgrade, and GetParts then brings what that
    // one costs.
    FirstWeapon()->Level = FightValueHelper::GetMaxLevel(*FirstWeapon()) - 1;
    GetParts();
    auto pulses = [this] {
        ItemDetailsInfoWindow::Show(*FirstWeapon(), ItemDetailsWeaponListMode::HudBarBySlotIndex);
        player->Wait(2.5f);
        player->Tap("levelUpButton");
        player->Wait(2.5f);
        const SceneObject& button = UIController::GetPage<ItemDetailsInfoWindow>()->GetCloseButton()->Object();
        // Two looks at the button a moment apart are enough: at rest its scale stays the same,
        // while a pulse changes it.
        float before = button.LocalScale().x;
        player->Wait(0.1f);
        return button.LocalScale().x != before;
    };
    EXPECT_TRUE(pulses());
    Start();
    // Going one level back makes the last upgrade possible again: with a highest level of 10, from
    // 10 to 9. The situation is the same as before, yet the button must now stay still, even after
    // a restart.
    FirstWeapon()->Level -= 1;
    GetParts();
    EXPECT_FALSE(pulses());
}

}
