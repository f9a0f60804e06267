/*
 * Hits enemies and the hero and looks at the floating numbers as rectangles in screen pixels:
 * their size, place, text and overlap. The fixture sets up cameras, a level and a hero who may not
 * attack, and removes the enemies, so that the numbers come from the tests' own hits. Seen turns a
 * label in the world into a rectangle, and ShownNumbers collects the labels that are still fully
 * opaque. Each look therefore has to come at the right time after a hit, which the tests arrange
 * with PassTime.
 */
#include <gtest/gtest.h>

#include <array>

#include "engine/core/Rect.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Screen.h"
#include "engine/ui/text/Label.h"
#include "game/interface/bubbles/TutorialLabelBehaviour.h"
#include "game/rules/progression/ExperienceController.h"
#include "game/world/AbstractStateMachine.h"
#include "game/world/character/camera/CameraController.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/ActiveRoom.h"
#include "game/world/signs/FloatingTextHitBehaviour.h"
#include "game/world/signs/HealthbarBehaviour.h"
#include "tests/game/HeroInLevels.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Numbers as a player sees them, on a phone's screen.
class DamageNumberTest : public testing::Test, protected HeroInLevels {
protected:
    // The hero belongs to the base HeroInLevels, which is built before this body runs, so the
    // camera can be aimed at him. Enemies are cleared after the level is activated, so that any it
    // brings go too.
    DamageNumberTest() {
        Clone(*Resources::LoadTemplate("Cameras"));
        Scenes::FindFirst<CameraController>()->Initialise();
        CameraController::GetCamera(CameraType::Gameplay)->SetTarget(&hero->Object());
        LevelController::LoadCurrentLevel();
        LevelController::ActivateLevel();
        ActiveRoom::ClearEnemies();
        hero->SetPosition({0, 0, 5});
        hero->SetAttackingAllowed(false);
        PassTime(0.5);
    }
    // Stands there and does nothing.
    static BaseEnemyBehavior& AddEnemy(Vector3 place) {
        EnemyEntityData entity;
        entity.Position = place;
        const EnemyData* kind = EnemyController::Database()->GetEnemyData(EnemyType::Sniper);
        BaseEnemyBehavior& enemy = *ActiveRoom::SpawnEnemy(kind, entity, true);
        enemy.GetComponent<IStateMachine>()->StopMachine();
        return enemy;
    }

    static Vector2 OnScreen(Vector3 place) {
        Vector3 pixel = Camera::Main()->WorldToScreen(place);
        return {pixel.x, pixel.y};
    }
    // What a number's letters cover, without their tilt.
    static Rect Seen(Label& label) {
        const SceneObject& object = label.Object();
        // Half the text's width is laid along the camera's right, not the label's own, which is
        // what takes the tilt out.
        Vector3 half = Camera::Main()->Object().Right() * (label.RenderedWidth() * object.AccumulatedScale().x / 2);
        Vector2 left = OnScreen(object.Position() - half), right = OnScreen(object.Position() + half);
        // The width in pixels times the label's proportions gives the line height, and 0.3 of it
        // each way covers 0.6. A label seen 100 wide with proportions of 40 to 100 gives 12 up and
        // 12 down. The label must have text, since its width is the divisor.
        float halfHeight = (right.x - left.x) * label.RenderedHeight() / label.RenderedWidth() * 0.3f;
        return Rect::Between(left - Vector2{0, halfHeight}, right + Vector2{0, halfHeight});
    }
    // Those that don't fade yet.
    static std::vector<Rect> ShownNumbers() {
        // Alpha has to be exactly 1, so a number drops out of the list with the first step of its
        // fading.
        std::vector<Rect> seen;
        for (const auto* text : Scenes::FindAll<FloatingTextBaseBehavior>())
            if (auto* label = text->GetComponent<Label>(); label->Alpha() == 1) seen.push_back(Seen(*label));
        return seen;
    }
};

}

// In half a second on a phone, and above whoever was hit.
TEST_F(DamageNumberTest, CanBeRead) {
    BaseEnemyBehavior& enemy = AddEnemy({1, 0, 9});
    // A failed ASSERT leaves this lambda but not the test, so the name tells which of the two
    // figures it was.
    auto expectNumberAbove = [](const SceneObject& figure, const char* name) {
        PassTime(0.26);
        std::vector<Rect> numbers = ShownNumbers();
        ASSERT_EQ(numbers.size(), 1u) << name;
        EXPECT_GT(numbers[0].height, 28) << name;
        EXPECT_LT(numbers[0].height, 60) << name;
        // A point 1.5 above the figure's position stands for the head. Screen y grows upwards, so
        // a positive distance means above it.
        Vector2 fromHead = numbers[0].Center() - OnScreen(figure.Position() + Vector3::Up * 1.5f);
        EXPECT_LT(std::abs(fromHead.x), 90) << name;
        EXPECT_GT(fromHead.y, 40) << name;
        EXPECT_LT(fromHead.y, 260) << name;
        // The number has to be gone before the next figure is hit, or the next call would count
        // two.
        PassTime(1);
        EXPECT_TRUE(ShownNumbers().empty()) << name;
    };
    enemy.TakeDamage(24, hero->Position(), Vector3::Forward);
    expectNumberAbove(enemy.Object(), "enemy");
    hero->TakeDamage(24);
    expectNumberAbove(hero->Object(), "hero");
}

TEST_F(DamageNumberTest, TheHerosBarTellsWhatHeHasLeft) {
    const Label* number = nullptr;
    // The callback overwrites the pointer for each bar shown; without enemies in the room the bar
    // found is the hero's.
    HealthbarBehaviour::ForEachShown(
        [&](const SceneObject& bar, Vector2) { number = bar.GetComponentInChildren<Label>(); });
    ASSERT_TRUE(number);
    const int whole = std::stoi(number->Text());
    // The same label is read again each time, so the bar has to update its text in place. Losses
    // are counted from the first reading: 24 lost and 10 healed leave 14.
    auto expectLost = [&](int health) { EXPECT_EQ(number->Text(), std::to_string(whole - health)); };
    hero->TakeDamage(24);
    expectLost(24);
    hero->Heal(10);
    expectLost(14);
    hero->Reload(true);
    expectLost(0);
}

TEST_F(DamageNumberTest, PelletsOfOneBlastAreOne) {
    BaseEnemyBehavior& enemy = AddEnemy({1, 0, 9});
    // A damage of 0 is sent with the miss flag set, so one number describes both kinds of hit.
    auto hit = [&](float damage) { enemy.TakeDamage(damage, hero->Position(), Vector3::Forward, damage == 0); };
    auto expectShown = [](const char* text) {
        auto texts = Scenes::FindAll<FloatingTextHitBehaviour>();
        ASSERT_EQ(texts.size(), 1u) << text;
        EXPECT_EQ(texts[0]->GetComponent<Label>()->Text(), FloatingTextHitBehaviour::FormatAsSpriteText(text, false));
    };
    hit(0);
    expectShown("Miss");
    // Hits 0.02 seconds apart belong together: the 2 and the 3 replace "Miss" with -5, and the
    // miss that follows leaves the sum alone.
    for (float damage : {2.0f, 3.0f, 0.0f}) {
        PassTime(0.02);
        hit(damage);
    }
    expectShown("-5");
    // After 0.06 seconds the sum is closed. The next 2 neither turns it into -7 nor has a second
    // text standing beside it at this moment.
    PassTime(0.06);
    hit(2);
    expectShown("-5");
    PassTime(1);
    hit(2);
    expectShown("-2");
}

TEST_F(DamageNumberTest, LeaveWordsInTheRoomReadable) {
    BaseEnemyBehavior& enemy = AddEnemy({1, 0, 7});
    SceneObject& words = Clone(*Resources::LoadTemplate("Tutorial/Label"));
    words.GetComponent<TutorialLabelBehaviour>()->Activate("Chase him off!", enemy.Object(), {0, 3, 0});
    // The words get half a second to settle, and the number the usual 0.26, before their
    // rectangles are compared.
    PassTime(0.5);
    enemy.TakeDamage(24, hero->Position(), Vector3::Forward);
    PassTime(0.26);
    ASSERT_EQ(ShownNumbers().size(), 1u);
    auto* label = words.GetComponentInChildren<Label>();
    ASSERT_TRUE(label);
    EXPECT_FALSE(ShownNumbers()[0].Overlaps(Seen(*label)));
}

// Also right below the title.
TEST_F(DamageNumberTest, CoverNeitherEachOtherNorHealthBars) {
    // Two enemies stand close together, so their numbers compete for the same space; the third is
    // farther away and higher in the picture.
    const std::array enemies{&AddEnemy({-2.5f, 0, 5}), &AddEnemy({-1.5f, 0, 5.4f}), &AddEnemy({1.5f, 0, 12.2f})};
    for (int hit = 0; hit < 60; ++hit) {
        for (BaseEnemyBehavior* enemy : enemies) {
            // Hits 0, 20 and 40 are critical, except on the last enemy.
            bool isCritical = hit % 20 == 0 && enemy != enemies.back();
            enemy->TakeDamage(0.5f, hero->Position(), Vector3::Forward, false, isCritical);
        }
        // The healing keeps the hero alive and comes first, so the two hits on him in every
        // twelfth round are still fresh when the numbers are looked at.
        hero->Heal(1000);
        if (hit % 12 == 0) hero->TakeDamage(1), hero->TakeDamage(1);
        PassTime(0.26);
        std::vector<Rect> numbers = ShownNumbers();
        EXPECT_GE(numbers.size(), enemies.size());
        for (std::size_t i = 0; i < numbers.size(); ++i) {
            // Going up to i compares each pair once and no number with itself.
            for (std::size_t j = 0; j < i; ++j) {
                Rect hidden = numbers[i].CutBy(numbers[j]);
                // The thinner side of the overlap counts: numbers 40 high may cut into each other
                // along a strip less than 10 wide, however long it is.
                EXPECT_LT(std::min(hidden.width, hidden.height), numbers[i].height / 4) << hit;
            }
            HealthbarBehaviour::ForEachShown([&](const SceneObject& bar, Vector2) {
                EXPECT_FALSE(numbers[i].Contains(OnScreen(bar.Position()))) << hit;
            });
        }
    }
}

TEST_F(DamageNumberTest, NoticesGoAlongWithTheHero) {
    Vector3 beside = Vector3::Right * 2;
    // Spawned 2 to the right of the hero, who then moves 2 himself: from x = 0 he goes to 2 and
    // the notice has to end up at 4.
    auto* notice = FloatingTextController::SpawnFloatingText("NoAmmo", "Empty", hero->Position() + beside, {}, 1, {});
    hero->SetPosition(hero->Position() + beside);
    PassTime(0.2);
    EXPECT_NEAR(notice->Object().Position().x, hero->Position().x + beside.x, 0.01f);
}

// Experience is shown far beside the hero.
TEST_F(DamageNumberTest, StayInsideThePicture) {
    // The second round repeats the check with a safe area made smaller by the insets.
    for (Insets notch : {Insets{}, Insets{0, 500, 60, 0}}) {
        Screen::SetNotch(notch);
        hero->SetPosition({3, 0, 5});
        ExperienceController::GainExperience(1200, 0);
        for (int frame = 0; frame < 60; ++frame) {
            PassTime(0.02);
            // Cutting a rectangle by the safe area leaves it unchanged just when it lies wholly
            // inside. Sixty steps of 0.02 follow the number for 1.2 seconds, not only where it
            // first appears.
            for (const Rect& number : ShownNumbers()) EXPECT_EQ(number.CutBy(Screen::SafeArea()), number) << frame;
        }
    }
    // The notch is shared state of Screen and would outlast this test.
    Screen::SetNotch({});
}

}
