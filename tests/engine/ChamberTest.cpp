/*
 * Plays a whole small scene in which two walkers pass a barrier, a doorbell, a preview and a list
 * of letters, to show that navigation, physics, animation, particles, interface and drawing work
 * together. The components below are the scene's own logic: the scene file fills in their
 * described fields, and they keep notes that the test reads afterwards. One test runs the scene
 * until both walkers arrive and then scrolls and taps the list. The other compares pictures from
 * before and after the graphics context is lost.
 */
#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include "engine/animation/Animator.h"
#include "engine/input/InputDevices.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Physics.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Rendering.h"
#include "engine/render/ShapeRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "engine/render/bake/RoomTemplate.h"
#include "engine/scene/ComponentType.h"
#include "engine/ui/Button.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/text/Label.h"
#include "tests/engine/DressedRoom.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

// Goes to its goal and moves its legs as fast as it gets on.
class Walker : public Component {
public:
    void OnFirstFrame() override { GetComponent<NavigationAgent>()->SetDestination(goal); }
    void OnFrame() override {
        // The speed actually reached is used, not the one wished for, so the legs stop when the
        // walker is held up. The parameter is 1 at 4 units per second; its name comes from the
        // scene, as controllers may name it differently.
        float pace = GetComponent<NavigationAgent>()->Velocity().Length();
        auto* animator = GetComponentInChildren<Animator>();
        animator->SetFlag("IsRunning", pace > 0.1f);
        animator->SetFloat(runsBy, pace / 4);
    }
    bool HasArrived() const { return Distance(Object().Position(), goal) < 0.3f; }

private:
    Vector3 goal;
    std::string runsBy;
    BOOST_DESCRIBE_CLASS(Walker, (Component), (), (), (goal, runsBy))
};
ENGINE_COMPONENT(Walker)

class Barrier : public Component {
public:
    void OnFrame() override {
        auto hit =
            Physics::Raycast(Object().Position(), Object().Forward(), 8, Layers::Mask({"Obstacle", "Enemy", "Player"}));
        // Without a hit the beam has its full length of 8. The drawn radius always follows the
        // latest ray, while seen gathers the layers met during the whole run.
        float length = hit ? hit->distance : 8;
        GetComponent<ShapeRenderer>()->SetRadius(length);
        shortest = std::min(shortest, length);
        if (hit) seen.insert(Layers::Name(hit->Object().Layer()));
    }
    float shortest = 8;
    std::set<std::string> seen;
    BOOST_DESCRIBE_CLASS(Barrier, (Component), (), (), ())
};
ENGINE_COMPONENT(Barrier)

class Doorbell : public Component {
public:
    // Counts everything that enters, so the test can tell that one visitor came and came once. The
    // text mixes Latin and Chinese letters, which the label's fonts must both provide.
    void OnTriggerEntered(Collider& other) override {
        ++rings;
        visitor = other.Object().Name();
        sign->SetText("Delivered! 已送达");
        effect->Play();
    }
    int rings = 0;
    std::string visitor;
    Ref<ParticleSystem> effect;

private:
    Ref<Label> sign;
    BOOST_DESCRIBE_CLASS(Doorbell, (Component), (effect), (), (sign))
};
ENGINE_COMPONENT(Doorbell)

class Letter : public Component {
public:
    void OnCreated() override { GetComponent<Button>()->Clicked.Add(this, &Letter::Open); }
    // Shared by all letters, and it outlasts the scene, so SetUp has to clear it.
    static inline std::vector<std::string> opened;

private:
    void Open() { opened.push_back(Object().Name()); }
    BOOST_DESCRIBE_CLASS(Letter, (Component), (), (), ())
};
ENGINE_COMPONENT(Letter)

class Preview : public Component {
public:
    void OnCreated() override {
        // The camera draws into the texture and the picture shows it. Both are handed a pointer to
        // this member, so the component must last as long as they use it.
        camera->SetTarget(&texture);
        picture->SetTexture(&texture);
    }
    RenderTexture texture{504, 584};

private:
    Ref<Camera> camera;
    Ref<RawImage> picture;
    BOOST_DESCRIBE_CLASS(Preview, (Component), (), (), (camera, picture))
};
ENGINE_COMPONENT(Preview)

namespace {

// The scene in tests/engine/chamber, with the game's models, sprites, fonts and settings.
class ChamberTest : public EngineTest {
protected:
    ChamberTest() {
        // Makes the folders above the link first. For templates/Widgets only the inner folder is
        // linked, which leaves templates a real folder that Letter.xml can be linked into. The
        // target is absolute because a relative one would be looked up from the link's folder.
        auto link = [&](const std::filesystem::path& from, const char* to) {
            std::filesystem::create_directories((folder / "content" / to).parent_path());
            std::filesystem::create_symlink(absolute(from), folder / "content" / to);
        };
        for (const char* part : {"models", "settings", "sprites", "materials", "templates/Widgets"})
            link(std::filesystem::path("content") / part, part);
        link("tests/engine/chamber/Chamber.xml", "scenes/Chamber.xml");
        link("tests/engine/chamber/Letter.xml", "templates/Letter.xml");
    }
    void SetUp() override {
        Letter::opened.clear();
        Application::SetDrawing(false);
        Start({"Chamber"}, Display::Pictures);
    }
    // The setting belongs to the application and not to the test, so it is put back for whatever
    // runs next.
    void TearDown() override { Application::SetDrawing(true); }

    template <class T>
    static T& The(std::string_view object) {
        // Throws when the object or its component is missing, so a wrong name ends the test with a
        // message instead of a null reference.
        SceneObject* found = Scenes::Find(object);
        if (!found || !found->GetComponent<T>()) throw std::runtime_error(fmt::format("no {} with it", object));
        return *found->GetComponent<T>();
    }
    static void TakePicture() {
        // Without a display there is nothing to save or to read pixels from. Otherwise drawing is
        // on only for these 0.16 s, in which the trail, the preview and the picture get drawn.
        if (Window::Mode() == Display::None) return;
        Application::SetDrawing(true);
        PassTime(0.16);
        EXPECT_TRUE(Rendering::SavePicture("build/pictures/chamber.png"));
        Application::SetDrawing(false);
        EXPECT_GT(The<TrailRenderer>("Hero").WorldBounds().Size().Length(), 0.5f);
        EXPECT_EQ(Opacity(10, 10), 0) << "nothing stands in the preview's corner";
        EXPECT_EQ(Opacity(250, 300), 255) << "the figure stands in its middle";
    }
    static int Opacity(int x, int y) {
        unsigned char pixel[4];
        // Reading pixels takes them from whatever is bound, so the preview's texture is bound
        // first. OpenGL counts y from the bottom; for a texture of 504 by 584 the point 250, 300
        // is close to the middle.
        The<Preview>("Preview").texture.Bind();
        glReadPixels(x, y, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
        return pixel[3];
    }
    static void Tap(Vector2 point) {
        // Press and release each get a frame, as the interface would otherwise not see the finger
        // go down before it is up.
        InputDevices::Touch(1, point);
        RunFrames(1);
        InputDevices::Lift(1);
        RunFrames(1);
    }
    static float HandGap(const char* hand, const char* grip) {
        SceneObject& hero = *Scenes::Find("Hero");
        return Distance(hero.FindDeep(hand)->Position(), hero.FindDeep(grip)->Position());
    }
};

}

TEST_F(ChamberTest, EverythingWorksAtOnce) {
    LogCapture log;
    // The walkers find their way on this surface, so it is baked before the loop runs its frames.
    The<NavigationSurface>("Level").Bake();
    auto &hero = The<Walker>("Hero"), &guard = The<Walker>("Guard");
    float worstGap = 0;
    double time = 0;
    bool hasPicture = false;
    while ((time += FrameSeconds) < 8 && !(hero.HasArrived() && guard.HasArrived())) {
        RunFrames(1);
        // Keeps the worst gap of the whole walk, so a hand that slips for a single frame still
        // fails the check below.
        worstGap = std::max({worstGap, HandGap("Hand L", "Left Grip"), HandGap("Hand R", "Right Grip")});
        for (Walker* walker : {&hero, &guard}) {
            Vector3 place = walker->Object().Position();
            // The wall runs along z = 2 and ends at x = 2, where the gap begins. The 0.35 to
            // either side leaves room for the wall's thickness and the walker's body.
            EXPECT_FALSE(place.x < 2 && std::fabs(place.z - 2) < 0.35f) << walker->Object().Name() << " is in the wall";
        }
        // Stops after the first bad frame instead of repeating the same failure for each one that
        // follows.
        if (HasFailure()) break;
        // The order matters: the exchange happens only once the effect is playing. The other way
        // round, the first frame would mark the picture as taken.
        if (The<Doorbell>("Doorbell").effect->IsPlaying() && !std::exchange(hasPicture, true)) TakePicture();
    }
    EXPECT_TRUE(hero.HasArrived() && guard.HasArrived());
    EXPECT_LT(worstGap, 0.01f) << "the parcel is carried by both hands";

    auto& barrier = The<Barrier>("Barrier");
    EXPECT_EQ(barrier.seen, (std::set<std::string>{"Obstacle", "Enemy", "Player"}));
    EXPECT_NEAR(The<ShapeRenderer>("Barrier").Radius(), 2, 0.1f) << "the gap is free again";

    auto& bell = The<Doorbell>("Doorbell");
    EXPECT_EQ(bell.rings, 1);
    EXPECT_EQ(bell.visitor, "Hero");
    EXPECT_EQ(bell.effect->ParticleCount(), 24);

    // The list follows the finger. What has gone beyond its edge can't be pressed there.
    InputDevices::Touch(1, {500, 150});
    // The finger goes 270 down in steps of 30 with a frame for each, so the list sees a drag and
    // not one jump.
    for (float y = 150; y <= 420; y += 30) {
        InputDevices::MoveTouch(1, {500, y});
        RunFrames(1);
    }
    InputDevices::Lift(1);
    // The list may glide on after the finger has left. It has to be at rest before the taps, or
    // they would land on other letters.
    PassTime(3);
    EXPECT_LT(The<ScrollView>("List").VerticalPosition(), 0.7f);
    Tap({500, 300});
    EXPECT_EQ(Letter::opened.size(), 1u);
    Tap({500, 575});
    EXPECT_EQ(Letter::opened.size(), 1u);

    // Anything logged during the whole run counts as a failure, and the test shows its text.
    for (const LogCapture::Line& line : log.Lines()) ADD_FAILURE() << line.text;
}

namespace {

// In a real window on a screen that nobody sees.
class LostContextTest : public ChamberTest {
protected:
    // Replaces the SetUp above without calling it, so drawing stays on. The drivers must be chosen
    // before Start opens the window. Where no such window can be made, Start throws and the test
    // is skipped.
    void SetUp() override {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        try {
            Start({"Chamber"}, Display::Window);
        } catch (const std::runtime_error& error) {
            GTEST_SKIP() << error.what();
        }
    }
    // As phones do it while a game lies in the background.
    static void LoseContext() {
        // The window is asked for first, because SDL knows it only through the current context.
        // The new context starts out empty, without the textures, buffers and shaders of the old
        // one. The pushed event tells the engine, which has to rebuild them in the next frame.
        SDL_Window* window = SDL_GL_GetCurrentWindow();
        SDL_GL_DeleteContext(SDL_GL_GetCurrentContext());
        ASSERT_TRUE(SDL_GL_CreateContext(window));
        SDL_Event event{.type = SDL_RENDER_DEVICE_RESET};
        SDL_PushEvent(&event);
    }
    // Of the same moment, whenever it is taken.
    static std::string Picture(const std::string& name) {
        // A frame of no length draws the scene without moving it, so particles and figures stand
        // alike in every picture. The whole file is returned, and a single differing byte counts.
        RunFrames(1, 0);
        std::string file = "build/pictures/chamber-" + name + ".png";
        EXPECT_TRUE(Rendering::SavePicture(file));
        std::ifstream picture(file, std::ios::binary);
        return {std::istreambuf_iterator<char>(picture), {}};
    }
};

}

TEST_F(LostContextTest, ThePictureIsAsBefore) {
    Clone(*RoomTemplate::Merge(*DressedRoom::Pieces(DressedRoom::Worlds().front()), "room"));
    Rendering::SetQuality(Rendering::Quality::Full);
    The<Doorbell>("Doorbell").effect->Play();
    PassTime(0.5);
    std::string before = Picture("before");
    // The second round shows that what was rebuilt after the first loss can be rebuilt again.
    for (int time = 0; time < 2; ++time) {
        LoseContext();
        // Compared inside EXPECT_TRUE so that a failure doesn't print two whole picture files.
        EXPECT_TRUE(Picture("after") == before);
    }
    EXPECT_EQ(glGetError(), static_cast<GLenum>(GL_NO_ERROR));
}

}
