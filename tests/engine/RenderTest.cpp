#include <GLES3/gl3.h>
#include <gtest/gtest.h>

#include <numeric>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Rendering.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/StillRoom.h"
#include "engine/render/WorldLight.h"
#include "engine/render/bake/BackgroundBaker.h"
#include "engine/render/bake/RoomBaker.h"
#include "engine/render/bake/RoomTemplate.h"
#include "engine/render/bake/SkyLight.h"
#include "engine/scene/Layers.h"
#include "engine/ui/Image.h"
#include "tests/engine/DressedRoom.h"

namespace Engine {

namespace {

// The game's own models, without a window.
class RenderTest : public testing::Test {
protected:
    explicit RenderTest(Display display = Display::None) {
        ApplicationSettings settings;
        settings.packageIdentifier = "test";
        settings.dataFolder = "build/test-data";
        settings.display = display;
        LogCapture thereIsNoScene;
        Application::Start(std::move(settings));
    }
    ~RenderTest() override { Application::Stop(); }

    static SceneObject& Make(const char* model) { return Clone(*Resources::LoadTemplate(model)); }
    static MeshRenderer& Skin(SceneObject& figure) { return *figure.FindChild("Skin")->GetComponent<MeshRenderer>(); }
};

TEST_F(RenderTest, ModelsAreTemplatesWithOneLookSwitchedOn) {
    SceneObject& enemy = Make("model:figures/pistol");
    EXPECT_FLOAT_EQ(enemy.LocalScale().x, 1.18f);
    EXPECT_FALSE(enemy.FindChild("Skin Elite")->IsActive());
    EXPECT_EQ(enemy.GetComponentsInChildren<MeshRenderer>().size(), 1u);
    auto& skin = static_cast<SkinnedMeshRenderer&>(Skin(enemy));
    ASSERT_FALSE(skin.Bones().empty());
    for (const auto& bone : skin.Bones()) EXPECT_TRUE(bone->IsBelow(enemy)) << "bones are those of the copy";

    SceneObject& gun = Make("model:figures/gun-pistol");
    ASSERT_EQ(gun.GetComponentsInChildren<MeshRenderer>().size(), 1u);
    EXPECT_EQ(gun.GetComponentInChildren<MeshRenderer>()->Object().Name(), "Quality 1");
    EXPECT_EQ(Resources::LoadTemplate("model:figures/nobody"), nullptr);
}

TEST_F(RenderTest, BoundsFollowPlaceAndPoseAtOnce) {
    SceneObject& enemy = Make("model:figures/pistol");
    enemy.SetActive(false);
    Bounds before = Skin(enemy).WorldBounds();
    EXPECT_GT(before.Size().y, 1.4f);
    EXPECT_LT(before.Size().y, 2.6f);
    enemy.SetPosition({10, 0, 0});
    EXPECT_NEAR(Skin(enemy).WorldBounds().center.x, before.center.x + 10, 1e-4f);
    enemy.FindDeep("Head")->SetLocalPosition({0, 3, 0});
    EXPECT_GT(Skin(enemy).WorldBounds().High().y, before.High().y + 2);
}

TEST_F(RenderTest, MaterialsAndPropertiesBelongToOneObjectUnlessShared) {
    MeshRenderer &first = Skin(Make("model:figures/pistol")), &second = Skin(Make("model:figures/pistol"));
    auto shared = first.Materials();
    ASSERT_EQ(shared[0]->ShaderName(), "Tolv/UniversalWithOutline");
    first.OwnMaterial()->SetColor("_BaseColor", Color::Black);
    EXPECT_EQ(second.Materials()[0]->ColorOf("_BaseColor"), Color::White);
    first.SetMaterials(shared);
    EXPECT_EQ(first.Materials()[0]->ColorOf("_BaseColor"), Color::White);

    EXPECT_EQ(Material::Create("Tolv/Missing"), nullptr);
    std::unique_ptr<Material> preview = shared[0]->Copy();
    EXPECT_TRUE(preview->IsPassOn("Outline"));
    ASSERT_TRUE(preview->SetShader("Tolv/Universal Inventory Preview"));
    EXPECT_FALSE(preview->HasPass("Outline"));
    EXPECT_FALSE(preview->HasProperty("_OutlineOn"));
}

TEST_F(RenderTest, CameraTurnsPointsIntoPixelsAndBack) {
    Camera& camera = SceneObject::Create("Camera").AddComponent<Camera>();
    camera.Object().SetPosition({0, 16.5f, -8.2f});
    camera.Object().SetEulerAngles({60, 0, 0});
    camera.SetFieldOfView(50);
    Vector3 right = camera.WorldToScreen({2, 0, 3}), left = camera.WorldToScreen({-2, 0, 3});
    EXPECT_GT(right.x, left.x);
    EXPECT_GT(camera.WorldToScreen({0, 0, 5}).y, right.y) << "up the screen";
    Ray ray = camera.ScreenToRay({right.x, right.y});
    Vector3 onFloor = ray.At(-ray.origin.y / ray.direction.y);
    EXPECT_NEAR(onFloor.x, 2, 1e-3f);
    EXPECT_NEAR(onFloor.z, 3, 1e-3f);
    Vector3 behind = camera.WorldToScreen({3, 16.5f, -30});
    EXPECT_LT(behind.z, 0);
    EXPECT_LT(behind.x, camera.PixelSize().x / 2) << "mirrored through the middle";
}

TEST_F(RenderTest, OnlyWhatNeverMovesIsMerged) {
    auto read = [](const char* text) { return TemplateReader("room").Read(XmlElement::Read(text, "room")); };
    std::unique_ptr<SceneObject> authored = read(R"(<Object name="Room">
        <StillRoom light="Light/Meadows"/>
        <Object name="Ground"><GroundPlate size="6 6" color="#C9BE82"/></Object>
        <Object name="Wall" from="model:pieces/meadows/wall-1"/>
        <Object name="Gate" from="model:pieces/meadows/gate" position="0 0 4"><Animator/></Object>
    </Object>)");
    std::unique_ptr<SceneObject> room = RoomTemplate::Merge(*authored, "test");
    EXPECT_EQ(room->FindChild("Ground"), nullptr);
    EXPECT_NE(room->FindChild("Wall/collider"), nullptr);
    EXPECT_EQ(room->FindChild("Wall/Model"), nullptr);
    EXPECT_NE(room->FindChild("Gate/Model/Leaf L")->GetComponent<MeshRenderer>(), nullptr);

    RoomMesh& mesh = *room->GetComponent<StillRoom>()->CurrentMesh();
    EXPECT_GT(mesh.triangles.size(), 100u);
    std::vector<RoomPieces::Triangle> pieces = RoomPieces::Of(*authored);
    const WorldLight& light = *room->GetComponent<StillRoom>()->Light();
    BackgroundBaker::Begin(*authored, light);
    std::unique_ptr<RoomMesh> again = RoomBaker::Bake(pieces, light),
                              prepared = BackgroundBaker::Finish(*authored, light);
    for (const RoomMesh* other : {again.get(), prepared.get()}) {
        EXPECT_EQ(other->triangles, mesh.triangles);
        EXPECT_TRUE(
            std::ranges::equal(other->points, mesh.points, {}, &RoomMesh::Point::inShade, &RoomMesh::Point::inShade));
    }
}

// Seen from a single tile by the camera of the game.
TEST_F(RenderTest, LandFillsThePictureOfEveryWindow) {
    constexpr const char* text = R"(<Object name="Room">
        <Object name="Land" position="0 -0.1 20"><GroundPlate size="80 80" color="#7CC656"/></Object>
        <Object name="Tile" from="model:pieces/meadows/floor-plain-1"/>
    </Object>)";
    std::unique_ptr<SceneObject> room = TemplateReader("room").Read(XmlElement::Read(text, "room"));
    std::unique_ptr<RoomMesh> mesh =
        RoomBaker::Bake(RoomPieces::Of(*room), *Resources::Load<WorldLight>("Light/Meadows"));
    std::vector<Vector3> corners;
    for (std::uint32_t point : mesh->triangles) {
        const auto& [x, y, z, unused] = mesh->points[point].place;
        corners.push_back(mesh->FromPlace().TransformPoint(Vector3{float(x), float(y), float(z)} / 65535.0f));
    }
    auto isLand = [&](Vector3 place) {
        for (std::size_t i = 0; i < corners.size(); i += 3) {
            auto isInside = [&](std::size_t a, std::size_t b) {
                return Cross(corners[i + b] - corners[i + a], place - corners[i + a]).y >= 0;
            };
            if (isInside(0, 1) && isInside(1, 2) && isInside(2, 0)) return true;
        }
        return false;
    };
    const Vector3 farthestSeen[] = {{21.6f, 0, 15.4f}, {12.4f, 0, -6.7f}, {5, 0, 20.6f}, {4, 0, -8.2f}};
    for (Vector3 place : farthestSeen)
        for (float side : {-1.0f, 1.0f})
            EXPECT_TRUE(isLand({side * place.x, 0, place.z})) << side * place.x << ", " << place.z;
}

TEST_F(RenderTest, ALanternShinesOnWhatIsNearAndTurnedToIt) {
    std::unique_ptr<SceneObject> room = TemplateReader("room").Read(XmlElement::Read(
        R"(<Object name="Room"><Object from="model:pieces/common/lantern" position="0 1 0"/></Object>)", "room"));
    SkyLight evening(RoomPieces::Of(*room), *Resources::Load<WorldLight>("Light/Harbour Lanterns"));
    auto brightness = [&](float x, Vector3 normal) { return evening.At({x, 0, 0}, normal).light.x; };
    EXPECT_GT(brightness(1, Vector3::Up), 1.5f * brightness(9, Vector3::Up));
    EXPECT_NEAR(brightness(1, Vector3::Right), brightness(9, Vector3::Right), 0.05f);
}

class ParticleTest : public RenderTest {
protected:
    static SceneObject& MakeEffect(const char* text) {
        return Clone(*TemplateReader("effect").Read(XmlElement::Read(text, "effect")));
    }
    static ParticleSystem& System(SceneObject& effect) { return *effect.GetComponent<ParticleSystem>(); }
};

TEST_F(ParticleTest, AreBornWhereTheObjectIsByThen) {
    SceneObject& effect =
        MakeEffect(R"(<Object><ParticleSystem playsAtStart="false" burst="5" lifetime="1 1"/></Object>)");
    System(effect).Play();
    EXPECT_EQ(System(effect).ParticleCount(), 0);
    effect.SetPosition({7, 0, 0});
    Application::RunFrame(0.02);
    EXPECT_EQ(System(effect).ParticleCount(), 5);
    EXPECT_GT(System(effect).WorldBounds().Low().x, 6);
}

TEST_F(ParticleTest, RunOutOrAreCleared) {
    SceneObject& effect =
        MakeEffect(R"(<Object><ParticleSystem rate="100" isLoop="true" lifetime="0.5 0.5"/></Object>)");
    ParticleSystem& system = System(effect);
    for (int i = 0; i < 5; ++i) Application::RunFrame(0.02);
    system.StopEmitting();
    int alive = system.ParticleCount();
    Application::RunFrame(0.02);
    EXPECT_EQ(system.ParticleCount(), alive);
    for (int i = 0; i < 30; ++i) Application::RunFrame(0.02);
    EXPECT_EQ(system.ParticleCount(), 0);
    system.Play();
    Application::RunFrame(0.02);
    system.StopAndClear();
    EXPECT_EQ(system.ParticleCount(), 0);
}

TEST_F(ParticleTest, SwitchOffWhenTheLastOneBelowIsGone) {
    SceneObject& effect = MakeEffect(R"(<Object>
        <ParticleSystem burst="3" duration="0.1" lifetime="0.1 0.1" endAction="SwitchOff"/>
        <Object name="Smoke"><ParticleSystem burst="3" duration="0.1" lifetime="0.5 0.5"/></Object>
    </Object>)");
    for (int i = 0; i < 15; ++i) Application::RunFrame(0.02);
    EXPECT_TRUE(effect.IsActive()) << "the smoke is still there";
    for (int i = 0; i < 20; ++i) Application::RunFrame(0.02);
    EXPECT_FALSE(effect.IsActive());
    effect.SetActive(true);
    Application::RunFrame(0.02);
    EXPECT_EQ(System(effect).ParticleCount(), 3) << "a pool hands it out again";
}

// Draws into memory and looks at the pixels.
class PictureTest : public RenderTest {
protected:
    PictureTest() : RenderTest(Display::Pictures) {}
    void SetUp() override {
        if (Window::Mode() == Display::None) GTEST_SKIP() << "this machine draws nothing";
    }

    // Of the sum of all colours in a part of what is bound, x and y from the lower left corner.
    static long Brightness(int x, int y, int width, int height) {
        std::vector<unsigned char> pixels = Read(x, y, width, height);
        return std::accumulate(pixels.begin(), pixels.end(), 0L);
    }
    static std::vector<unsigned char> Read(int x, int y, int width, int height) {
        std::vector<unsigned char> pixels(static_cast<std::size_t>(width * height * 4));
        glReadPixels(x, y, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
        return pixels;
    }
};

TEST_F(PictureTest, RoomsOfAllWorlds) {
    for (const DressedRoom::World& world : DressedRoom::Worlds()) {
        SceneObject& room = Clone(*RoomTemplate::Merge(*DressedRoom::Pieces(world), world.name));
        SceneObject& fight = DressedRoom::AddFight(world);
        Camera& camera = DressedRoom::AddCamera();
        for (int i = 0; i < 3; ++i) Application::RunFrame(0.03);
        EXPECT_TRUE(Rendering::SavePicture(fmt::format("build/pictures/room-{}.png", world.folder)));
        EXPECT_LE(Rendering::DrawCalls(), 60);
        EXPECT_TRUE(room.GetComponent<StillRoom>()->IsVisible());
        for (SceneObject* object : {&room, &fight, &camera.Object()}) Destroy(object);
    }
}

TEST_F(PictureTest, AFlashTouchesOneCopyOnly) {
    DressedRoom::AddCamera();
    SceneObject &left = Make("model:figures/pistol"), &right = Make("model:figures/pistol");
    left.SetPosition({-2, 0, 0});
    right.SetPosition({2, 0, 0});
    int half = Window::Width() / 2, height = Window::Height();
    auto look = [&] {
        Application::RunFrame(0.016);
        return std::pair(Brightness(0, 0, half, height), Brightness(half, 0, half, height));
    };
    auto before = look();
    MaterialProperties flash = Skin(left).Properties();
    flash.SetColor("_EmissionColor", {0.6f, 0.6f, 0.6f, 1});
    Skin(left).SetProperties(flash);
    auto during = look();
    EXPECT_GT(during.first, before.first);
    EXPECT_EQ(during.second, before.second);
    Skin(left).ClearProperties();
    EXPECT_EQ(look(), before);
}

TEST_F(PictureTest, AShapeIsSeenThroughOtherFiguresAlone) {
    DressedRoom::AddCamera();
    SceneObject &hero = Make("model:figures/hero"), &boss = Make("model:figures/bomber-boss");
    Skin(hero).SetShapeBehindFigures(Color::Hex("#00FF00"));
    auto greenPixels = [&](Vector3 place) {
        hero.SetPosition(place);
        Application::RunFrame(0.016);
        std::vector<unsigned char> pixels = Read(0, 0, Window::Width(), Window::Height());
        int count = 0;
        for (std::size_t i = 0; i < pixels.size(); i += 4) count += pixels[i] < 90 && pixels[i + 1] > 240;
        return count;
    };
    EXPECT_GT(greenPixels({0, 0, 1.5f}), 100);
    EXPECT_EQ(greenPixels({0, 0, -2.5f}), 0) << "he stands before the boss";
    boss.SetActive(false);
    EXPECT_EQ(greenPixels({0, 0, 1.5f}), 0) << "he doesn't shine through himself";
}

TEST_F(PictureTest, ParticlesLieAmongTheCanvases) {
    auto make = [](const char* text) -> SceneObject& {
        return Clone(*TemplateReader("page").Read(XmlElement::Read(text, "page")));
    };
    SceneObject& page = make(R"(<Object><Canvas order="5"/>
        <Object rect="fill"><Image color="#0000FF"/></Object>
        <Object name="Effect" rect="0 0 10 10" scale="100">
            <ParticleSystem look="Disc" burst="1" lifetime="9 9" size="3 3" color="#00FF00" order="15"/>
        </Object>
    </Object>)");
    auto middle = [] {
        Application::RunFrame(0.02);
        std::vector<unsigned char> pixel = Read(Window::Width() / 2, Window::Height() / 2, 1, 1);
        return Color{pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f};
    };
    auto& effect = *page.FindChild("Effect")->GetComponent<ParticleSystem>();
    EXPECT_EQ(middle(), Color::Hex("#00FF00")) << "in front of its page";
    effect.SetOrder(2);
    EXPECT_EQ(middle(), Color::Hex("#0000FF"));
    effect.SetOrder(15);
    make(R"(<Object><Canvas order="20"/><Object rect="fill"><Image color="#FF0000"/></Object></Object>)");
    EXPECT_EQ(middle(), Color::Hex("#FF0000"));
}

TEST_F(PictureTest, PagesThatFillTheScreenRestUntilSomethingChanges) {
    SceneObject& page = Clone(*TemplateReader("page").Read(XmlElement::Read(R"(<Object><Canvas/>
        <Object name="Back" rect="fill"><Image color="#FF0000"/></Object>
        <Object name="Ground" rect="fill"><Image color="#0000FF"/></Object>
        <Object name="Sign" rect="0 0 200 200"><Image color="#00FF00"/></Object>
    </Object>)",
                                                                            "page")));
    auto middle = [] {
        Application::RunFrame(0.02);
        std::vector<unsigned char> pixel = Read(Window::Width() / 2, Window::Height() / 2, 1, 1);
        return Color{pixel[0] / 255.0f, pixel[1] / 255.0f, pixel[2] / 255.0f};
    };
    auto part = [&](const char* name) -> Image& { return *page.FindChild(name)->GetComponent<Image>(); };
    EXPECT_EQ(middle(), Color::Hex("#00FF00"));
    EXPECT_FALSE(Rendering::IsStill());
    EXPECT_EQ(middle(), Color::Hex("#00FF00"));
    EXPECT_TRUE(Rendering::IsStill());
    part("Sign").Object().SetActive(false);
    EXPECT_EQ(middle(), Color::Hex("#0000FF"));
    part("Ground").SetAlpha(0);
    EXPECT_EQ(middle(), Color::Hex("#FF0000")) << "what lies behind is back";
    page.SetActive(false);
    EXPECT_NE(middle(), Color::Hex("#FF0000")) << "so is the world";
}

TEST_F(PictureTest, PreviewsHaveATransparentGround) {
    SceneObject& figure = Make("model:figures/hero");
    Camera& camera = SceneObject::Create("Preview").AddComponent<Camera>();
    camera.SetEnabled(false);
    camera.SetClearColor(Color::Clear);
    camera.SetFieldOfView(30);
    camera.Object().SetPosition({0, 2, 5});
    camera.Object().LookAt({0, 2, 0});
    RenderTexture texture(200, 200);
    camera.SetTarget(&texture);
    Application::RunFrame(0.016);
    camera.Render();
    // The figure stands in the lower half of the view, and a texture's first row is its upper one.
    EXPECT_EQ(Brightness(0, 0, 200, 20), 0);
    EXPECT_EQ(Read(100, 150, 1, 1)[3], 255);
    EXPECT_EQ(Skin(figure).IsVisible(), true);
    camera.SetLayerMask(Layers::Mask({"InventoryPreview"}));
    camera.Render();
    EXPECT_EQ(Brightness(0, 0, 200, 200), 0);
}

}

}
