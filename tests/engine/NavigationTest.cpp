/*
 * Bakes walkable meshes from boxes and checks how agents move on them. SetUp builds the level and
 * bakes it; a test that adds boxes has to bake again before its agents can notice them. Agents
 * move in two ways: towards a destination by themselves, or pushed by SetPosition from outside,
 * after which the next frame corrects where they stand. Most tests therefore run frame by frame
 * and judge positions against the same wall, which ends at x = 2 and reaches 0.35 to either side
 * of z = 0.
 */
#include "engine/core/Time.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/physics/Collider.h"
#include "engine/scene/Layers.h"
#include "engine/scene/TemplateReader.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

namespace {

// A room of 12 x 16 with a wall across its middle that leaves a gap on the right.
class NavigationTest : public EngineTest {
protected:
    void SetUp() override {
        EngineTest::SetUp();
        level = &SceneObject::Create("level");
        Box("Ground", {0, -0.5f, 0}, {12, 1, 16});
        // Centre -2 and width 8 make the wall reach from -6, the edge of the floor, to 2. The gap
        // runs from there to the other edge at 6.
        Box("Obstacle", {-2, 0.6f, 0}, {8, 1.2f, 0.7f});
        Box("Ground", {30, -0.5f, 0}, {6, 1, 6});  // out of reach
        // Comes last, since the bake works from the colliders that are there by then.
        level->AddComponent<NavigationSurface>().Bake();
    }
    // The layer's name also serves as the object's name. Positions are in world space, even below
    // a parent that is moved.
    SceneObject& Box(const char* layer, Vector3 position, Vector3 size) {
        SceneObject& object = SceneObject::Create(layer, level);
        object.SetLayer(Layers::Number(layer));
        object.SetPosition(position);
        object.AddComponent<BoxCollider>().SetBox({}, size);
        return object;
    }
    static NavigationAgent& Agent(Vector3 position) {
        SceneObject& object = SceneObject::Create("agent");
        // The position is set before the component is added, so the agent starts out on the mesh
        // at this place.
        object.SetPosition(position);
        return object.AddComponent<NavigationAgent>();
    }
    // Parent of whatever Box creates; a test may point it to a room of its own.
    SceneObject* level = nullptr;
};

}

TEST_F(NavigationTest, WalkersGoRoundWallsAndStopAtTheGoal) {
    NavigationAgent& agent = Agent({-4, 0, -4});
    EXPECT_TRUE(agent.IsOnMesh());
    agent.SetDestination({-4, 0, 4});
    float farthest = -4;
    for (double time = 0; time < 8; time += FrameSeconds) {
        RunFrames(1);
        Vector3 position = agent.Object().Position();
        farthest = std::max(farthest, position.x);
        // Looks at each frame, since an agent that cuts through the wall would still arrive in the
        // end.
        EXPECT_FALSE(position.x < 2 && std::fabs(position.z) < 0.35f) << "inside the wall";
    }
    // Proves that the way led through the gap.
    EXPECT_GT(farthest, 2);
    EXPECT_LT(Distance(agent.Object().Position(), {-4, 0, 4}), 0.3f);
    EXPECT_EQ(agent.Velocity(), Vector3::Zero);
}

TEST_F(NavigationTest, AGoalOutOfReachLeadsAsNearAsPossible) {
    NavigationAgent& agent = Agent({0, 0, -4});
    // A goal on the separate floor, one just beyond the edge and one far from everything. All
    // three should end near the edge at x = 6.
    for (Vector3 goal : {Vector3{30, 0, -4}, Vector3{9, 0, -4}, Vector3{99, 0, -4}}) {
        agent.SetDestination(goal);
        PassTime(6);
        EXPECT_GT(agent.Object().Position().x, 5.4f) << goal.x;
        EXPECT_LT(agent.Object().Position().x, 6) << goal.x;
        // Puts the agent back at once, so each goal is tried from the same place.
        agent.Warp({0, 0, -4});
    }
}

TEST_F(NavigationTest, OnlySolidThingsInTheWayCutHoles) {
    // What counts is whether somebody could walk there. The table's underside at 0.7 is too low to
    // pass, while the lamp's at 1.75 leaves room. The foundation ends level with the floor at 0,
    // and triggers and enemies are no obstacles.
    struct {
        const char* what;
        const char* layer;
        Vector3 position, size;
        bool isTrigger, isHole;
    } cases[] = {
        {"crate", "Obstacle", {0, 0.5f, 0}, {1, 1, 1}, false, true},
        {"thin fence", "Obstacle", {0, 0.5f, 0}, {3, 1, 0.04f}, false, true},
        {"table", "Obstacle", {0, 0.75f, 0}, {1, 0.1f, 1}, false, true},
        {"lamp overhead", "Obstacle", {0, 2, 0}, {1, 0.5f, 1}, false, false},
        {"foundation", "Obstacle", {0, -0.5f, 0}, {1, 1, 1}, false, false},
        {"zone", "Obstacle", {0, 0.5f, 0}, {1, 1, 1}, true, false},
        {"enemy", "Enemy", {0, 0.5f, 0}, {1, 1, 1}, false, false},
    };
    SceneObject& room = SceneObject::Create("room");
    // Far from the level of SetUp, whose mesh would otherwise answer for this room.
    room.SetPosition({100, 0, 0});
    level = &room;
    Box("Ground", {100, -0.5f, 0}, {8, 1, 8});
    NavigationSurface& surface = room.AddComponent<NavigationSurface>();
    for (const auto& each : cases) {
        SceneObject& thing = Box(each.layer, each.position + Vector3{100, 0, 0}, each.size);
        thing.GetComponent<Collider>()->SetTrigger(each.isTrigger);
        surface.Bake();
        // The point asked for is the middle of the thing, so a hole leaves no floor within 0.1 of
        // it.
        EXPECT_EQ(!Navigation::NearestPoint({100, 0, 0}, 0.1f), each.isHole) << each.what;
        // Without the thing a new bake has to close the hole, which also leaves a whole floor for
        // the next case.
        thing.SetActive(false);
        surface.Bake();
        EXPECT_TRUE(Navigation::NearestPoint({100, 0, 0}, 0.1f)) << each.what;
    }
    Destroy(&room);
    // The mesh goes with its surface, at once and without a frame.
    EXPECT_FALSE(Navigation::NearestPoint({100, 0, 0}, 1));
}

TEST_F(NavigationTest, WhoIsMovedByOthersSlidesAlongWalls) {
    NavigationAgent& hero = Agent({-2, 1, -2});
    RunFrames(1);
    for (int i = 0; i < 100; ++i) {
        // The 100 steps add up to 2 sideways and 5 forwards, which would end beyond the wall at z
        // = 3. The agent must hold back the forward part and keep the sideways one.
        hero.Object().SetPosition(hero.Object().Position() + Vector3{0.02f, 0, 0.05f});
        RunFrames(1);
    }
    Vector3 position = hero.Object().Position();
    EXPECT_LT(position.z, -0.35f);
    EXPECT_GT(position.x, -0.5f);
    // Only the place on the floor is corrected; the height of 1 stays as it was set.
    EXPECT_EQ(position.y, 1);
    hero.Object().SetPosition({-2, 1, 5});  // a jump, into the next room
    RunFrames(2);
    EXPECT_EQ(hero.Object().Position(), (Vector3{-2, 1, 5}));
}

TEST_F(NavigationTest, OnlyEndsOfEdgesAndNarrowThingsLetHimSlipPast) {
    // Two boxes that differ in width, 0.8 and 1.8; below, the hero is pushed against the middle of
    // each.
    Box("Obstacle", {4.2f, 0.5f, -4.5f}, {0.8f, 1, 0.8f});
    Box("Obstacle", {-3, 0.5f, -4.5f}, {1.8f, 1, 0.8f});
    level->GetComponent<NavigationSurface>()->Bake();
    SceneObject& object = Clone(*TemplateReader("hero").Read(
        XmlElement::Read(R"(<Object><NavigationAgent slipsPast="0.5"/></Object>)", "hero")));
    // The wall and the room that he needs beside it end at 2.4.
    struct {
        float x, z;
        // With slipsPast at 0.5, x = 2.05 lacks only 0.35 to the free line at 2.4 and gets by. 1.6
        // lacks 0.8 and stays.
        bool isFreeToGo;
    } cases[] = {{1.6f, -2, false}, {2.05f, -2, true}, {2.3f, -2, true}, {4.2f, -6, true}, {-3, -6, false}};
    for (auto [x, z, isFreeToGo] : cases) {
        object.SetPosition({x, 0, z});
        RunFrames(1);
        for (int i = 0; i < 100; ++i) {
            object.SetPosition(object.Position() + Vector3{0, 0, 0.05f});
            RunFrames(1);
        }
        // The pushes add up to 5, so more than 3 means that he got past.
        EXPECT_EQ(object.Position().z > z + 3, isFreeToGo) << x;
        // Who cannot pass must not be shifted sideways either.
        if (!isFreeToGo) EXPECT_NEAR(object.Position().x, x, 0.01f);
    }
}

TEST_F(NavigationTest, ADetourLeadsRoundThingsWithoutTurningBack) {
    Box("Obstacle", {0, 0.5f, -4}, {2, 1, 0.7f});
    Box("Obstacle", {3.4f, 0.5f, -4}, {2, 1, 0.7f}).SetEulerAngles({0, 12, 0});
    // A dead end.
    for (float x : {-4.6f, -2.4f}) Box("Obstacle", {x, 0.5f, 4}, {0.3f, 1, 2});
    Box("Obstacle", {-3.5f, 0.5f, 5}, {2.5f, 1, 0.3f});
    level->GetComponent<NavigationSurface>()->Bake();
    SceneObject& object = Clone(*TemplateReader("hero").Read(
        XmlElement::Read(R"(<Object><NavigationAgent slipsPast="0.5"/></Object>)", "hero")));
    auto& agent = *object.GetComponent<NavigationAgent>();
    // A detour of 0 turns it off. Otherwise the push decides along with the start: from 0.3 at -20
    // degrees he is about 0.6 further left when he reaches the bench, so he goes round the left
    // end although he began nearer the right one.
    struct {
        const char* what;
        Vector3 start;
        float angle, detour;
        int side;  // to which he goes round it; 0: not at all
    } cases[] = {
        {"in a fight", {0.1f, 0, -6}, 0, 0, 0},       {"right end", {0.1f, 0, -6}, 0, 1.7f, 1},
        {"left end", {-0.1f, 0, -6}, 0, 1.7f, -1},    {"aslant to the farther one", {0.3f, 0, -6}, -20, 1.7f, -1},
        {"turned bench", {3.3f, 0, -6}, 0, 1.7f, -1}, {"room's wall", {4, 0, 6}, 0, 1.7f, 0},
        {"dead end", {-3.5f, 0, 3}, 0, 1.7f, 0},
    };
    constexpr float speed = 4, seconds = 2.2f;
    auto push = [&](float angle, float step) {
        object.SetPosition(object.Position() + Quaternion::AngleAxis(angle, Vector3::Up) * Vector3::Forward * step);
    };
    // Runs each case at three frame rates, where one step is about 0.27, 0.08 or 0.03 long. The
    // way he takes must not depend on that.
    for (const auto& each : cases)
        for (int rate : {15, 50, 144}) {
            agent.SetDetour(each.detour);
            agent.Warp(each.start);
            RunFrames(20);  // long enough to forget the last one
            float farthestBack = 0, farthestAside = 0;
            auto isPast = [&] { return object.Position().z > each.start.z + 3; };
            for (int frame = 0; frame < static_cast<int>(seconds * static_cast<float>(rate)) && !isPast(); ++frame) {
                // Swings the push by 6 degrees to either side, like an unsteady thumb. The chosen
                // side must not flip with it.
                float tremble = frame % 2 ? 6.0f : -6.0f;
                Vector3 before = object.Position();
                push(each.angle + tremble, speed / static_cast<float>(rate));
                RunFrames(1, 1.0 / rate);
                // Push and correction together, which is the movement that a player sees.
                Vector3 moved = object.Position() - before;
                farthestBack = std::min(farthestBack, moved.z);
                // Multiplied by the side, a step away from the chosen end is negative whichever
                // end it is.
                if (each.side) farthestAside = std::min(farthestAside, moved.x * static_cast<float>(each.side));
            }
            std::string place = std::string(each.what) + " at " + std::to_string(rate);
            EXPECT_EQ(isPast(), each.side != 0) << place;
            if (!each.side) EXPECT_NEAR(object.Position().x, each.start.x, 0.7f) << place;
            // Times the rate, the worst step becomes a speed: he may fall back by at most 4 / 3 a
            // second.
            EXPECT_GT(farthestBack * static_cast<float>(rate), -speed / 3) << place;
            // The tremble alone moves him sideways by about 0.42 a second (4 * sin 6°), within the
            // limit of 4 / 6.
            EXPECT_GT(farthestAside * static_cast<float>(rate), -speed / 6) << place;
        }
    // First to the side where it is too far, then straight on.
    agent.SetDetour(1.7f);
    // He stands 0.1 inside the right end of the bench and 1.9 from the left one, which is more
    // than the detour of 1.7. The first ten pushes point to the left all the same, and must not
    // keep him from going round the right end afterwards.
    agent.Warp({0.9f, 0, -4.9f});
    for (int frame = 0; frame < 50; ++frame) {
        push(frame < 10 ? -25 : 0, speed / 50);
        RunFrames(1, 1 / 50.0);
    }
    EXPECT_GT(object.Position().z, -3);
}

TEST_F(NavigationTest, OrdersAndKnocksOnTheWay) {
    NavigationAgent& agent = Agent({4, 0, -6});
    SceneObject& object = agent.Object();
    agent.SetDestination({4, 0, 6});
    PassTime(0.2);
    EXPECT_NEAR(agent.Velocity().Length(), agent.Speed(), 0.01f);
    agent.SetStopped(true);
    // Stopping takes effect at once, without waiting for a frame.
    EXPECT_EQ(agent.Velocity(), Vector3::Zero);
    object.SetEulerAngles({0, 90, 0});
    // A stopped agent must leave the object where others put it, and turned as they turned it.
    object.SetPosition(object.Position() + Vector3{0.3f, 0, 0});
    Vector3 stopped = object.Position();
    PassTime(0.2);
    EXPECT_EQ(object.Position(), stopped);
    EXPECT_NEAR(object.EulerAngles().y, 90, 0.01f);
    agent.SetStopped(false);
    // The order is valid again, but no game time passes, so he must not move yet.
    Time::SetScale(0);
    PassTime(0.2);
    EXPECT_EQ(object.Position(), stopped);
    Time::SetScale(1);
    // Knocked behind the wall's end, and against the wall: he goes round it all the same.
    for (Vector3 knock : {Vector3{-0.9f, 0, 0}, Vector3{-0.9f, 0, 0}, Vector3{-0.9f, 0, 0}, Vector3{0, 0, 0.9f}}) {
        object.SetPosition(object.Position() + knock);
        RunFrames(1);
    }
    for (double time = 0; time < 5; time += FrameSeconds) {
        EXPECT_FALSE(object.Position().x < 2 && std::fabs(object.Position().z) < 0.35f) << "inside the wall";
        RunFrames(1);
    }
    EXPECT_LT(Distance(object.Position(), {4, 0, 6}), 0.1f);
    // Disabling takes him off the mesh and enabling puts him back, both without a frame.
    agent.SetEnabled(false);
    EXPECT_FALSE(agent.IsOnMesh());
    agent.SetEnabled(true);
    EXPECT_TRUE(agent.IsOnMesh());
    // The floor ends at z = 8, so there is nothing within 0.5 of 12.
    EXPECT_FALSE(Navigation::NearestPoint({4, 0, 12}, 0.5f));
}

TEST_F(NavigationTest, AnAgentKeepsItsDistance) {
    NavigationAgent& agent = Agent({4, 0, -6});
    agent.SetStoppingDistance(3);
    agent.SetDestination({4, 0, 0});
    PassTime(3);
    // The goal is at z = 0 and straight ahead through open floor, so a distance of 3 ends at -3.
    EXPECT_NEAR(agent.Object().Position().z, -3, 0.06f);
}

TEST_F(NavigationTest, WalkersKeepApart) {
    std::vector<NavigationAgent*> agents;
    // They start 0.1 apart and share one goal, so they have to spread out on the way and cannot
    // all stand on it.
    for (int i = 0; i < 4; ++i) agents.push_back(&Agent({4.0f - static_cast<float>(i) * 0.1f, 0, -4}));
    for (NavigationAgent* agent : agents) agent->SetDestination({4, 0, 4});
    PassTime(10);
    for (NavigationAgent* a : agents)
        for (NavigationAgent* b : agents)
            if (a != b) {
                EXPECT_GT(Distance(a->Object().Position(), b->Object().Position()), 0.7f);
            }
}

// They come no nearer to him, but nobody holds them up either.
TEST_F(NavigationTest, WalkersKeepApartWhenTheyChaseSomebody) {
    NavigationAgent &first = Agent({5, 0, -2}), &second = Agent({5, 0, -6});
    float nearest = 9;
    for (double time = 0; time < 2.4; time += FrameSeconds) {
        // The goal runs off to the left at the walkers' own speed and is set anew in each frame.
        // Both close in on the line z = -4 from either side and have to stop short of each other.
        for (NavigationAgent* agent : {&first, &second})
            agent->SetDestination({2.5f - static_cast<float>(time) * agent->Speed(), 0, -4});
        RunFrames(1);
        nearest = std::min(nearest, Distance(first.Object().Position(), second.Object().Position()));
    }
    EXPECT_GT(nearest, 0.7f);
}

TEST_F(NavigationTest, WhoeverStopsInsideAnotherStepsAside) {
    NavigationAgent &hero = Agent({4, 0, -4}), &first = Agent({4, 0, -4}), &second = Agent({4, 0, -4});
    for (NavigationAgent* agent : {&first, &second}) {
        // An order that is taken back at once marks these two as having stopped, without a single
        // step. The hero never had one, so he is the one who must stay exactly where he is.
        agent->SetDestination({4, 0, 4});
        agent->ClearDestination();
    }
    PassTime(1.5);
    EXPECT_GT(Distance(first.Object().Position(), second.Object().Position()), 0.75f);
    EXPECT_EQ(hero.Object().Position(), (Vector3{4, 0, -4}));
}

// He stands right at the end of the wall, where everybody wants to turn.
TEST_F(NavigationTest, WalkersGetRoundWhoeverStandsAtACorner) {
    // Just beside the wall's end, on its near side, its far side and in line with it. Two walkers
    // pass in opposite directions, so each has to turn round him.
    for (Vector3 corner : {Vector3{2.4f, 0, -0.3f}, {2.4f, 0, 0.3f}, {2.5f, 0, 0}}) {
        NavigationAgent &shooter = Agent(corner), &walker = Agent({-2, 0, -2}), &back = Agent({-2, 0, 2});
        walker.SetDestination({-4, 0, 4});
        back.SetDestination({-4, 0, -4});
        PassTime(8);
        EXPECT_LT(Distance(walker.Object().Position(), {-4, 0, 4}), 0.1f) << corner.z;
        EXPECT_LT(Distance(back.Object().Position(), {-4, 0, -4}), 0.1f) << corner.z;
        // Clears the corner, or those who stand there would block the next round as well.
        for (NavigationAgent* agent : {&shooter, &walker, &back}) Destroy(&agent->Object());
    }
}

TEST_F(NavigationTest, WalkersSqueezeThroughAGapThatIsTaken) {
    // Closes the floor from x = 3 to 6, which leaves a gap of 1 with the shooter in its middle.
    Box("Obstacle", {4.5f, 0.6f, 0}, {3, 1.2f, 0.7f});
    level->GetComponent<NavigationSurface>()->Bake();
    NavigationAgent &shooter = Agent({2.5f, 0, 0}), &walker = Agent({2.5f, 0, -4});
    walker.SetDestination({2.5f, 0, 4});
    PassTime(6);
    EXPECT_LT(Distance(walker.Object().Position(), {2.5f, 0, 4}), 0.1f);
    // Compared exactly: the walker has to find room without pushing him. No distance between the
    // two is demanded here, unlike in the open.
    EXPECT_EQ(shooter.Object().Position(), (Vector3{2.5f, 0, 0}));
}

TEST_F(NavigationTest, WalkersPassEachOtherAndWhoeverStands) {
    NavigationAgent &down = Agent({4, 0, -6}), &up = Agent({4, 0, 6}), &shooter = Agent({4, 0, -3}),
                    &hero = Agent({4, 0, 3});
    // One stands because he was stopped, the other because he never had an order; walkers must
    // treat both alike.
    shooter.SetStopped(true);
    down.SetDestination({4, 0, 6});
    up.SetDestination({4, 0, -6});
    float nearest = 9;
    for (double time = 0; time < 6; time += FrameSeconds) {
        RunFrames(1);
        // Measures both walkers against everybody in each frame, since they meet only for a moment
        // on the way.
        for (NavigationAgent* walker : {&down, &up})
            for (NavigationAgent* other : {&down, &up, &shooter, &hero})
                if (walker != other)
                    nearest = std::min(nearest, Distance(walker->Object().Position(), other->Object().Position()));
    }
    EXPECT_GT(nearest, 0.7f);
    EXPECT_LT(Distance(down.Object().Position(), {4, 0, 6}), 0.1f);
    EXPECT_LT(Distance(up.Object().Position(), {4, 0, -6}), 0.1f);
    // Those who stand may not be moved at all, however closely the walkers pass.
    EXPECT_EQ(shooter.Object().Position(), (Vector3{4, 0, -3}));
    EXPECT_EQ(hero.Object().Position(), (Vector3{4, 0, 3}));
}

}
