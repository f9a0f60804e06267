/*
 * Drives coroutines owned by a component through simulated frames and checks how far each has
 * come. They report through references to the test's locals, so the numbers show which wait was
 * passed last.
 */
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

namespace {

class Host : public Component {
public:
    Ref<Host> friendOfMine;
    int number = 0;
    BOOST_DESCRIBE_CLASS(Host, (Component), (), (), ())
};
ENGINE_COMPONENT(Host)

Routine Count(Host& host, int& steps) {
    ++steps;
    co_await NextFrame();
    ++steps;
    co_await Seconds(0.1f);
    ++steps;
    Destroy(&host.Object());
    ++steps;
    co_await NextFrame();
    ++steps;
}

Routine Whole(Host& host, std::vector<int>& order) {
    order.push_back(1);
    co_await [](std::vector<int>& list) -> Routine {
        list.push_back(2);
        co_await NextPhysicsStep();
        list.push_back(3);
    }(order);
    order.push_back(4);
    // Stopping from inside takes effect at the next wait, so 5 is still written and 6 is not.
    host.StopAllRoutines();
    order.push_back(5);
    co_await EndOfFrame();
    order.push_back(6);
}

Routine Beat(int& beats) {
    for (;; ++beats) co_await Seconds(0.16f);
}

Routine WaitForAFriend(Host& host) {
    // The reference is never set, so the condition itself fails, which costs one logged error and
    // ends this routine alone.
    co_await Until([&host] { return host.friendOfMine->number > 0; });
    ADD_FAILURE() << "nobody came";
}

using RoutineTest = EngineTest;

}

TEST_F(RoutineTest, RoutinesWaitAndEndWithTheirObject) {
    int steps = 0;
    Host& host = SceneObject::Create("host").AddComponent<Host>();
    RoutineHandle handle = host.StartRoutine(Count(host, steps));
    EXPECT_EQ(steps, 1);
    RunFrames(1);
    EXPECT_EQ(steps, 2);
    Time::SetScale(0);
    PassTime(0.4);
    EXPECT_EQ(steps, 2);
    Time::SetScale(1);
    PassTime(0.12);
    // The code behind Destroy runs on to its next wait, which makes 4; the fifth step is never
    // reached.
    EXPECT_EQ(steps, 4);
    EXPECT_FALSE(handle);
    handle.Stop();
    RunFrames(2);
    EXPECT_EQ(steps, 4);

    std::vector<int> order;
    Host& other = SceneObject::Create("other").AddComponent<Host>();
    other.StartRoutine(Whole(other, order));
    RunFrames(3);
    EXPECT_EQ(order, (std::vector<int>{1, 2, 3, 4, 5}));
    int calls = 0;
    other.CallLater("sound", 0.05f, [&] { calls += 1; });
    // The same name replaces the call still waiting, so the sum is 10 and not 11.
    other.CallLater("sound", 0.05f, [&] { calls += 10; });
    PassTime(0.1);
    EXPECT_EQ(calls, 10);
}

TEST_F(RoutineTest, RepeatedWaitsKeepTheirTimeInLongFrames) {
    Host& host = SceneObject::Create("host").AddComponent<Host>();
    int beats = 0;
    host.StartRoutine(Beat(beats));
    for (int rate : {15, 30, 144}) {
        beats = 0;
        RunFrames(16 * rate, 1.0 / rate);
        // 16 seconds hold 100 beats of 0.16. At 15 frames a second, a wait counted afresh from
        // each frame would take 3 frames, or 0.2 seconds, and give only 80, so the surplus must
        // carry over.
        EXPECT_NEAR(beats, 100, 1) << rate;
    }
}

TEST_F(RoutineTest, ARoutineWhoseConditionFailsEndsAlone) {
    LogCapture log;
    Host& host = SceneObject::Create("host").AddComponent<Host>();
    int steps = 0;
    RoutineHandle waiting = host.StartRoutine(WaitForAFriend(host));
    host.StartRoutine(Count(host, steps));
    RunFrames(3);
    EXPECT_FALSE(waiting);
    EXPECT_GT(steps, 1);
    EXPECT_EQ(log.Count(LogLevel::Error), 1);
}

}
