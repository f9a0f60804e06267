/*
 * Checks the life of scene objects and their components: when they wake, in which order they get
 * their frames, how they end, and how templates and scenes build them. A component that logs each
 * of its calls into one static list is put on the objects, and a test compares that list with the
 * calls it expects. Through a static hook a test can also act in the middle of a call, which is
 * how changes made during waking, hiding and destruction are tried. Both statics are shared by all
 * the tests here, so the fixture resets them before each one.
 */
#include "engine/scene/ComponentType.h"
#include "engine/scene/Resources.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

namespace {

// Writes down its calls and does what a test asks for inside them.
class Witness : public Component {
public:
    static inline std::vector<std::string> calls;
    // Tests put lambdas here that refer to their own locals, so a hook is good only while its test
    // runs. An empty one means that calls are just written down.
    static inline std::function<void(Witness&, const std::string&)> react;

    void OnCreated() override { Note("created"); }
    void OnEnabled() override { Note("enabled"); }
    void OnFirstFrame() override { Note("first"); }
    void OnFrame() override { Note("frame"); }
    void OnDisabled() override { Note("disabled"); }
    void OnDestroyed() override { Note("destroyed"); }

    int number = 0;
    Ref<Witness> friendOfMine;
    std::vector<Ref<SceneObject>> parts;
    BOOST_DESCRIBE_CLASS(Witness, (Component), (number, friendOfMine, parts), (), ())

private:
    // The call is written down before the hook runs. Calls that the hook causes therefore stand
    // behind their cause in the list, and a call whose hook throws is still recorded.
    void Note(const std::string& call) {
        calls.push_back(Object().Name() + " " + call);
        if (react) react(*this, call);
    }
};
ENGINE_COMPONENT(Witness)

class EarlyWitness : public Witness {
public:
    // The lower number comes first, both in waking and in frames; the expected lists below put
    // this type ahead of a plain Witness.
    static constexpr int CallOrder = -5;
    BOOST_DESCRIBE_CLASS(EarlyWitness, (Witness), (), (), ())
};
ENGINE_COMPONENT(EarlyWitness)

using Calls = std::vector<std::string>;

class SceneTest : public EngineTest {
protected:
    SceneTest() {
        Witness::calls.clear();
        Witness::react = nullptr;
    }
    // Empties the list as it reads it, so each check sees only what has happened since the last
    // one. Tests also call it just to drop the calls of their setup.
    static Calls Taken() { return std::exchange(Witness::calls, {}); }
};

}

TEST_F(SceneTest, ReactionsRunInsideTheCallsThatCauseThem) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    child.SetActive(false);
    Witness& witness = child.AddComponent<Witness>();
    // The child is switched off, so even the created call waits until the object is active
    // together with all its parents.
    EXPECT_EQ(Taken(), Calls{});
    parent.SetActive(false);
    child.SetActive(true);
    // Switching the child on changes nothing yet, because its parent is off.
    EXPECT_EQ(Taken(), Calls{});
    parent.SetActive(true);
    EXPECT_EQ(Taken(), (Calls{"child created", "child enabled"}));
    RunFrames(2);
    // The first-frame call comes once, right before the first ordinary frame; the second frame
    // brings only its own call.
    EXPECT_EQ(Taken(), (Calls{"child first", "child frame", "child frame"}));
    witness.SetEnabled(false);
    RunFrames(1);
    // Moving to the root causes no call, and it takes the child out of the parent's fate: it still
    // exists after the parent is destroyed.
    child.SetParent(nullptr);
    witness.SetEnabled(true);
    EXPECT_EQ(Taken(), (Calls{"child disabled", "child enabled"}));
    Destroy(&parent);
    EXPECT_TRUE(child.Exists());
}

TEST_F(SceneTest, AReactionMaySwitchOffItsOwnObject) {
    Witness::react = [](Witness& witness, const std::string& call) {
        if (call == "enabled") witness.Object().SetActive(false);
    };
    SceneObject::Create("badge").AddComponent<Witness>();
    // The disabled call runs nested inside the enabled one. The object is off before its first
    // frame, so the next frame brings nothing.
    EXPECT_EQ(Taken(), (Calls{"badge created", "badge enabled", "badge disabled"}));
    RunFrames(1);
    EXPECT_EQ(Taken(), Calls{});
}

// Somebody who comes early does so however young he is.
TEST_F(SceneTest, FramesComeByOrderAndOnlyThenByAge) {
    auto takeFrame = [] {
        RunFrames(1);  // the first one of whoever is new
        Taken();
        RunFrames(1);
        return Taken();
    };
    Witness& oldest = SceneObject::Create("oldest").AddComponent<Witness>();
    SceneObject::Create("younger").AddComponent<Witness>();
    SceneObject::Create("early").AddComponent<EarlyWitness>();
    EXPECT_EQ(takeFrame(), (Calls{"early frame", "oldest frame", "younger frame"}));
    oldest.SetEnabled(false);
    RunFrames(1);
    oldest.SetEnabled(true);
    SceneObject::Create("youngest").AddComponent<EarlyWitness>();
    // Switching off and on does not make a component younger: the oldest still comes before the
    // younger one. The new early one passes both, but stays behind the early one that was there
    // before it.
    EXPECT_EQ(takeFrame(), (Calls{"early frame", "youngest frame", "oldest frame", "younger frame"}));
}

TEST_F(SceneTest, DestructionCountsAtOnceAndFreesLater) {
    SceneObject& parent = SceneObject::Create("parent");
    Ref<SceneObject> child = &SceneObject::Create("child", &parent);
    Ref<Witness> witness = &child->AddComponent<Witness>();
    Ref<Witness> sameWitness = witness;
    bool didAnswer = false;
    Witness::react = [&](Witness&, const std::string& call) {
        // Records whether the reference still answers inside the component's own last call. It
        // does there, though it refuses access before and is empty afterwards.
        if (call == "destroyed") didAnswer = bool(witness);
    };
    Taken();
    Destroy(child.Get());
    EXPECT_EQ(Taken(), (Calls{"child disabled"}));
    // From here on the object counts as gone: references to it are empty, the parent has lost it,
    // searches miss it and access through the component's reference throws. Only the destroyed
    // call and the release wait for the frame.
    EXPECT_FALSE(child);
    // Two references to the same dying component remain equal, although neither can be used.
    EXPECT_EQ(witness, sameWitness);
    EXPECT_EQ(parent.ChildCount(), 0);
    EXPECT_EQ(Scenes::FindFirst<Witness>(Include::Inactive), nullptr);
    EXPECT_THROW(witness->number = 1, std::exception);
    RunFrames(1);
    EXPECT_EQ(Taken(), (Calls{"child destroyed"}));
    EXPECT_TRUE(didAnswer);
    EXPECT_FALSE(witness);
}

TEST_F(SceneTest, WhatIsDestroyedWhileItsParentGoesOffHearsOfBoth) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    parent.AddComponent<Witness>();
    SceneObject::Create("grandchild", &child).AddComponent<Witness>();
    Taken();
    Witness::react = [&](Witness&, const std::string& call) {
        // This runs for both calls, so the child is destroyed a second time from within its own
        // destruction. The grandchild must still hear of being disabled just once.
        if (call == "disabled") Destroy(&child);
    };
    parent.SetActive(false);
    EXPECT_EQ(Taken(), (Calls{"parent disabled", "grandchild disabled"}));
}

// Whatever a reaction does to an object that is going already: everybody hears of his end once, and nobody lives on.
TEST_F(SceneTest, WhatIsGoingCanNeitherStayNorGoOnceMore) {
    struct {
        const char* name;
        void (*act)(Witness&);
    } deeds[] = {
        {"show", [](Witness& witness) { witness.Object().SetActive(true); }},
        {"hide and show",
         [](Witness& witness) {
             witness.Object().SetActive(false);
             witness.Object().SetActive(true);
         }},
        {"destroy", [](Witness& witness) { Destroy(&witness.Object()); }},
        {"destroy the parent", [](Witness& witness) { Destroy(witness.Object().Parent()); }},
        {"destroy the component", [](Witness& witness) { Destroy(&witness); }},
        {"switch off and on",
         [](Witness& witness) {
             witness.SetEnabled(false);
             witness.SetEnabled(true);
         }},
    };
    // Six deeds, two moments and two ways to go make 24 rounds, and all of them must end in the
    // same six calls.
    for (const auto& [name, act] : deeds)
        for (const char* moment : {"disabled", "destroyed"})
            for (bool isParentGoing : {false, true}) {
                SCOPED_TRACE(std::string(name) + " while " + moment + (isParentGoing ? " with the parent" : ""));
                SceneObject& parent = SceneObject::Create("parent");
                SceneObject& object = SceneObject::Create("a", &parent);
                object.AddComponent<Witness>();
                // With a second component on the same object, the deed of the first one happens
                // while its neighbour has yet to hear the call.
                object.AddComponent<Witness>();
                SceneObject::Create("b", &object).AddComponent<Witness>();
                Taken();
                LogCapture log;
                Witness::react = [&, act = act](Witness& witness, const std::string& call) {
                    // Only the components of "a" act; "b" is there to show that the children are
                    // told once as well.
                    if (call == moment && witness.Object().Name() == "a") act(witness);
                };
                Destroy(isParentGoing ? &parent : &object);
                RunFrames(3);
                Witness::react = nullptr;
                Calls calls = Taken();
                // The deeds change the order of the calls, so only their number is compared.
                std::ranges::sort(calls);
                EXPECT_EQ(calls, (Calls{"a destroyed", "a destroyed", "a disabled", "a disabled", "b destroyed",
                                        "b disabled"}));
                EXPECT_EQ(log.Count(LogLevel::Error), 0);
            }
}

// By then it is too late to save a child, above all in the arms of somebody who goes in the same frame.
TEST_F(SceneTest, NobodyIsGivenAwayAtTheEnd) {
    for (bool isHeirGoing : {false, true}) {
        SceneObject &parent = SceneObject::Create("parent"), &heir = SceneObject::Create("heir");
        parent.AddComponent<Witness>();
        SceneObject& child = SceneObject::Create("child", &parent);
        child.AddComponent<Witness>();
        Taken();
        Witness::react = [&](Witness& witness, const std::string& call) {
            // Acts once, in the last call of the parent, when the child has already been disabled
            // but not yet destroyed.
            if (call != "destroyed" || &witness.Object() != &parent) return;
            child.SetParent(&heir);
            // An object made under a parent that is ending never wakes: it gets the destroyed call
            // without having been created or enabled.
            SceneObject::Create("latecomer", &parent).AddComponent<Witness>();
            if (isHeirGoing) Destroy(&heir);
        };
        Destroy(&parent);
        RunFrames(1);
        EXPECT_EQ(Taken(), (Calls{"parent disabled", "child disabled", "parent destroyed", "child destroyed",
                                  "latecomer destroyed"}));
        // In the other round the hook has destroyed the heir already.
        if (!isHeirGoing) Destroy(&heir);
        RunFrames(1);
        // The child ended with its old parent, so the end of the heir must not bring its calls a
        // second time.
        EXPECT_EQ(Taken(), Calls{});
    }
}

TEST_F(SceneTest, ARemovedComponentMayTakeItsObjectAlong) {
    struct {
        const char* name;
        void (*act)(SceneObject&);
        Calls expected;
    } deeds[] = {
        {"hide", [](SceneObject& object) { object.SetActive(false); }, {"a destroyed"}},
        {"destroy", [](SceneObject& object) { Destroy(&object); }, {"a destroyed", "a destroyed", "b destroyed"}},
    };
    for (const auto& [name, act, expected] : deeds) {
        SCOPED_TRACE(name);
        SceneObject& object = SceneObject::Create("a");
        Witness& removed = object.AddComponent<Witness>();
        object.AddComponent<Witness>();
        SceneObject::Create("b", &object).AddComponent<Witness>();
        Taken();
        LogCapture log;
        Witness::react = [&, act = act](Witness& witness, const std::string&) {
            // The hook acts in both calls of the removed component, so the deed is done once while
            // it is disabled and again while it is destroyed.
            if (&witness == &removed) act(object);
        };
        Destroy(&removed);
        EXPECT_EQ(Taken(), (Calls{"a disabled", "a disabled", "b disabled"}));
        RunFrames(1);
        EXPECT_EQ(Taken(), expected);
        EXPECT_EQ(log.Count(LogLevel::Error), 0);
    }
}

TEST_F(SceneTest, AFailingComponentStopsNobodyElse) {
    LogCapture log;
    Witness::react = [](Witness& witness, const std::string&) {
        if (witness.number == 1) throw std::runtime_error("broken");
    };
    // The number is set after AddComponent has returned, so the created and enabled calls pass and
    // the failures begin with the first frame.
    SceneObject::Create("a").AddComponent<Witness>().number = 1;
    SceneObject::Create("b").AddComponent<Witness>();
    Taken();
    RunFrames(1);
    // The failure in the first-frame call does not even cost "a" its own frame call.
    EXPECT_EQ(Taken(), (Calls{"a first", "b first", "a frame", "b frame"}));
    EXPECT_TRUE(log.Contains("[Witness] OnFrame failed on \"a\": broken"));
}

TEST_F(SceneTest, TemplatesAreReadIncludedAndCloned) {
    WriteContent("templates/Arm.xml", R"(<Object name="Arm" active="false">
        <Witness number="7" friendOfMine="Hand"/>
        <Object name="Hand" position="0 1 0"><Witness/></Object>
    </Object>)");
    // What is written inside an included object overrides the template: number 8 replaces 7, the
    // hand moves from height 1 to 2, and the arm is active although its template is not. "#Hand"
    // finds the hand below the arm, though it is no direct child of the body.
    WriteContent("templates/Body.xml", R"(<Object name="Body" layer="Player">
        <Witness friendOfMine="#Hand" parts="Left Arm; #Left Arm/Hand; template:Arm"/>
        <Object name="Left Arm" from="Arm" active="true"><Witness number="8"/><Object name="Hand" position="0 2 0"/></Object>
    </Object>)");
    SceneObject* body = Resources::LoadTemplate("Body");
    ASSERT_TRUE(body);
    // A second load returns the same object, and loading wakes nothing; only clones get calls.
    EXPECT_EQ(body, Resources::LoadTemplate("Body"));
    EXPECT_EQ(Taken(), Calls{});

    SceneObject& parent = SceneObject::Create("parent");
    parent.SetPosition({5, 0, 0});
    SceneObject& copy = Clone(*body, &parent);
    // Waking goes from parent to child, and each object is created and enabled before the next one
    // begins.
    EXPECT_EQ(Taken(), (Calls{"Body created", "Body enabled", "Left Arm created", "Left Arm enabled", "Hand created",
                              "Hand enabled"}));
    Witness& witness = *copy.GetComponent<Witness>();
    SceneObject* hand = copy.FindChild("Left Arm/Hand");
    ASSERT_TRUE(hand);
    // References within the template lead to the matching objects of the copy, while the one to
    // another template still means that shared template.
    EXPECT_EQ(&witness.friendOfMine->Object(), hand);
    EXPECT_EQ(witness.parts[1], hand);
    EXPECT_EQ(witness.parts[2], Resources::LoadTemplate("Arm"));
    // The parent gives 5 along x and the overridden hand gives 2 along y; a cloned child keeps its
    // local place.
    EXPECT_EQ(hand->Position(), (Vector3{5, 2, 0}));
    EXPECT_EQ(copy.FindChild("Left Arm")->GetComponent<Witness>()->number, 8);

    witness.number = 3;
    EXPECT_EQ(Clone(witness).number, 3);
    EXPECT_FALSE(Clone(*Resources::LoadTemplate("Arm")).IsActiveSelf());
}

TEST_F(SceneTest, WrongTemplatesGiveOneClearMessageEach) {
    struct {
        const char* text;
        const char* message;
    } cases[] = {
        {"<Object><Witness colour='3'/></Object>", "Wrong0.xml:1: <Witness> has no field \"colour\""},
        {"<Object>\n<Witness number='x'/></Object>", "Wrong1.xml:2: \"x\" is no value for this field"},
        {"<Object>\n\n<Nobody/></Object>", "Wrong2.xml:3: no component is called \"Nobody\""},
        {"<Object><Witness friendOfMine='Gone'/></Object>", "Wrong3.xml:1: the reference \"Gone\" leads nowhere"},
        {"<Object>\n<Object>", "Wrong4.xml:2: "},
        {"<Object from='Wrong5'/>", "Wrong5.xml:1: no template \"Wrong5\""},
    };
    int number = 0;
    for (const auto& [text, message] : cases) {
        // The number is the position in the table, and the expected messages contain it. A case
        // put in the middle shifts the names of all that follow.
        std::string name = "Wrong" + std::to_string(number++);
        WriteContent("templates/" + name + ".xml", text);
        LogCapture log;
        Resources::LoadTemplate(name);
        EXPECT_TRUE(log.Contains(message)) << text;
        EXPECT_EQ(log.Count(LogLevel::Error), 1) << text;
    }
    // A name that leads out of the template folder gives null.
    EXPECT_EQ(Resources::LoadTemplate("../layers"), nullptr);
}

TEST_F(SceneTest, AReloadDestroysThenWakesByOrderAndKeepsWhatSurvives) {
    WriteContent("scenes/Game.xml", R"(<Scene>
        <Object name="late"><Witness/></Object>
        <Object name="off" active="false"><Witness/></Object>
        <Object name="early"><EarlyWitness/></Object>
    </Scene>)");
    Application::Stop();
    Start({"Start", "Game"});
    SceneObject::Create("lasting").SurviveSceneLoads();
    Scenes::Load("Game");
    // A load only takes effect during the next frame, so the old scene is still the active one.
    EXPECT_EQ(Scenes::ActiveName(), "Start");
    RunFrames(1);
    EXPECT_EQ(Taken(), (Calls{"early created", "early enabled", "late created", "late enabled"}));
    Scenes::Unloaded.Add([] { Witness::calls.push_back("unloaded"); });
    // Scenes are counted from 0, so 1 is "Game" again, this time as a reload.
    Scenes::Load(1);
    // Activating an object that has not woken yet wakes it at once.
    Witness::react = [](Witness& witness, const std::string& call) {
        if (witness.Object().Name() == "early" && call == "created")
            Scenes::Find("late", Include::Inactive)->SetActive(true);
    };
    RunFrames(1);
    // The old scene gets its whole frame before it goes. Then all are disabled before the first is
    // destroyed, in the order of the file. "off" never woke but hears of its end, and "late" wakes
    // inside the created call of "early", before that one is enabled.
    EXPECT_EQ(Taken(), (Calls{"early first", "late first", "early frame", "late frame", "late disabled",
                              "early disabled", "late destroyed", "off destroyed", "early destroyed", "unloaded",
                              "early created", "late created", "late enabled", "early enabled"}));
    EXPECT_TRUE(Scenes::Find("lasting"));
    // The event does not belong to this test and would go on writing into the lists of later ones.
    Scenes::Unloaded.Clear();
}

TEST_F(SceneTest, PlacesFollowTheirParents) {
    SceneObject& parent = SceneObject::Create("parent");
    SceneObject& child = SceneObject::Create("child", &parent);
    parent.SetEulerAngles({0, 90, 0});
    parent.SetLocalScale(2);
    child.SetLocalPosition({0, 0, 1});
    // A quarter turn about y takes forward to the right, and the scale doubles the distance: (0,
    // 0, 1) becomes (2, 0, 0).
    EXPECT_LT(Distance(child.Position(), {2, 0, 0}), 1e-5f);
    EXPECT_LT(Distance(child.Forward(), Vector3::Right), 1e-5f);
    Vector3 angles{20, 130, 40};
    child.SetEulerAngles(angles);
    EXPECT_LT(Distance(child.EulerAngles(), angles), 1e-3f);
    child.SetParent(nullptr);
    EXPECT_LT(Distance(child.Position(), {2, 0, 0}), 1e-5f);
    EXPECT_LT(Distance(child.LocalScale(), {2, 2, 2}), 1e-4f);
    // Under a scale of 0 no local scale can give the child its old size, yet that size must come
    // back when it leaves.
    parent.SetLocalScale(0);
    child.SetParent(&parent);
    child.SetParent(nullptr);
    EXPECT_LT(Distance(child.LocalScale(), {2, 2, 2}), 1e-4f) << "it is seen again after a parent that was not";
    // Looking at one's own place gives no direction; the result is no rotation at all, not the
    // quarter turn from before.
    parent.LookAt(parent.Position());
    EXPECT_EQ(parent.Rotation(), Quaternion::Identity);
    EXPECT_EQ(SceneObject::Create("late", &child).Position(), child.Position());
}

}
