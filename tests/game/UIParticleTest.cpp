/*
 * Runs particle emitters with settings written for each test and checks how many particles live,
 * where they are and when they go. The settings are chosen so that the expected numbers follow
 * from rate, lifetime and speed. Time moves on just by the frames a test asks for, so a setting
 * and the frame counts below it belong together and have to be changed together.
 */
#include "engine/core/Time.h"
#include "engine/scene/Resources.h"
#include "game/interface/widgets/particles/UIParticleSystem.h"
#include "game/interface/widgets/particles/UIParticleTrail.h"
#include "tests/engine/UiTest.h"

namespace Tolvane {

using namespace Engine;

class UIParticleTest : public UiTest {
protected:
    void SetUp() override {
        WriteContent("templates/Spark.xml", R"(<Object rect="0 0 10 10"><Image/><UIParticle/></Object>)");
        UiTest::SetUp();
    }
    // The fields go inside the opening tag, so the text passed in has to close it with a ">" of
    // its own, before any child elements.
    void WriteSettings(std::string_view fields) {
        WriteContent("settings/Sparks.xml", "<UIParticleSettings uiParticleTemplate='template:Spark' " +
                                                std::string(fields) + "</UIParticleSettings>");
    }
    static std::vector<RectTransform*> Living(const SceneObject& parent) {
        std::vector<RectTransform*> living;
        for (UIParticle* particle : parent.GetComponentsInChildren<UIParticle>())
            living.push_back(RectTransform::Of(particle->Object()));
        return living;
    }
};

TEST_F(UIParticleTest, ParticlesComeEvenlyMoveAndGoBack) {
    // 100 a second that live 0.1 seconds make about 10 at a time. An angle of 90 sends them
    // towards negative x at 100 a second, so x divided by -100 is the age. The curve falls in a
    // straight line from 1 to 0, shrinking the size of 20 to nothing.
    WriteSettings(R"(emissionPerSecond="100" lifetime="0.1 0.1" speed="100 100" angle="90 90" startSize="20 20">
        <scaleCurve><keys><Key time="0" value="1" out="-1"/><Key time="1" value="0" in="-1"/></keys></scaleCurve>)");
    SceneObject& emitter = Make(R"(<Object rect="0 0 100 100"><UIParticleSystem settings="Sparks"/></Object>)");
    auto& system = *emitter.GetComponent<UIParticleSystem>();
    // Half a second is five lifetimes, enough for as many to go as come.
    RunFrames(20, 0.025);
    std::vector<RectTransform*> living = Living(emitter);
    ASSERT_NEAR(static_cast<double>(living.size()), 10, 1);
    for (RectTransform* particle : living) {
        float age = particle->AnchoredPosition().x / -100;
        EXPECT_NEAR(particle->AnchoredPosition().y, 0, 0.01f);
        EXPECT_LT(age, 0.101f);
    }
    // If particles were not reused, the next 2.5 seconds would add about 250 children.
    int made = emitter.ChildCount();
    RunFrames(100, 0.025);
    EXPECT_EQ(emitter.ChildCount(), made) << "they are used again";

    system.SetPlaying(false);
    system.SetDisableWhenReady(true);
    // After 0.05 seconds without new ones, those left are past half their life and so narrower
    // than half of 20.
    RunFrames(2, 0.025);
    EXPECT_TRUE(emitter.IsActive());
    EXPECT_LT(Living(emitter).front()->Width(), 10);
    // Another 0.1 seconds outlast the youngest particle, and with the last one gone the emitter
    // switches itself off.
    RunFrames(4, 0.025);
    EXPECT_FALSE(emitter.IsActive());
    // A second passes while it is off, worth 100 particles. The one frame after it is worth 2.5,
    // hence at most 3.
    RunFrames(40, 0.025);
    emitter.SetActive(true);
    RunFrames(1, 0.025);
    EXPECT_LE(Living(emitter).size(), 3u) << "nothing is made up for";
}

TEST_F(UIParticleTest, ABurstThatHasEndedLeavesTheOthersAlone) {
    // Samples are taken just after 0, 0.2, 0.4, 0.6 and 0.8 seconds, and a lifetime of 0.05 clears
    // the field in between. First come 3 + 2, then the second loop of 2, then the delayed one at
    // 0.4 and again at 0.8. Zero loops give nothing, and -1 goes on repeating.
    WriteSettings(R"(lifetime="0.05 0.05"><bursts>
        <Burst count="3" loopsCount="1"/><Burst count="2" loopsCount="2" interval="0.2"/>
        <Burst count="9" loopsCount="0"/>
        <Burst count="1" loopsCount="-1" interval="0.4" delay="0.4"/></bursts>)");
    SceneObject& emitter = Make(R"(<Object rect="0 0 100 100"><UIParticleSystem settings="Sparks"/></Object>)");
    std::vector<std::size_t> counts;
    for (int i = 0; i < 5; ++i) {
        RunFrames(1, 0.01);
        counts.push_back(Living(emitter).size());
        RunFrames(19, 0.01);
    }
    RunFrames(1, 0.01);
    EXPECT_EQ(counts, (std::vector<std::size_t>{5, 2, 1, 0, 1}));
}

TEST_F(UIParticleTest, ABurstWaitsUntilItsEmitterPlays) {
    WriteSettings(R"(playOnAwake="false" lifetime="0.5 0.5" speed="100 100"><bursts><Burst count="7"/></bursts>)");
    SceneObject& emitter = Make(R"(<Object rect="0 0 100 100"><UIParticleSystem settings="Sparks"/></Object>)");
    PassTime(2);
    EXPECT_TRUE(Living(emitter).empty());
    emitter.GetComponent<UIParticleSystem>()->SetPlaying(true);
    // 0.2 seconds at a speed of 100 make 20 upwards, the direction when no angle is given. Had the
    // burst started with the emitter, its particles would have died during the two seconds.
    PassTime(0.2);
    ASSERT_EQ(Living(emitter).size(), 7u);
    EXPECT_NEAR(Living(emitter).front()->AnchoredPosition().y, 20, 2.1f);
}

TEST_F(UIParticleTest, ATrailStartsWhereItsTargetIs) {
    WriteSettings(R"(emissionPerSecond="50" lifetime="1 1" speed="0 0">)");
    SceneObject& page = Make(R"(<Object rect="fill"><Object name="Star" rect="0 0 10 10"/>
        <Object name="Trail" rect="0 0 10 10"><UIParticleTrail settings="Sparks" targetRect="../Star"/></Object>
    </Object>)");
    auto& trail = *page.FindChild("Trail")->GetComponent<UIParticleTrail>();
    trail.SetPlaying(true);
    // It plays for two frames before it has a pool, which must leave nothing behind: the count
    // below starts after Init.
    RunFrames(2);
    // The pool hangs its particles under the page and not under the trail, so the page is where
    // they are looked for.
    trail.SetPool(std::make_shared<Pool>(Resources::LoadTemplate("Spark"), 0, &page));
    trail.Init();
    float start = Time::Now();
    for (float x : {100.0f, 200.0f}) {
        RectOf(page, "Star").SetAnchoredPosition({x, 0});
        PassTime(0.1);
        EXPECT_EQ(Living(page).back()->AnchoredPosition(), (Vector2{x, 0}));
    }
    EXPECT_NEAR(static_cast<float>(Living(page).size()), 50 * (Time::Now() - start), 1);
    // With a speed of 0 a particle stays where it was born, so the oldest still marks the first
    // place of the star.
    EXPECT_EQ(Living(page).front()->AnchoredPosition().x, 100);
}

}
