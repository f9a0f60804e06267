#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/render/Camera.h"
#include "engine/render/Rendering.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/scene/Resources.h"
#include "tests/engine/DressedRoom.h"
#include "engine/scene/Scenes.h"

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

class PictureTest : public RenderTest {
protected:
    PictureTest() : RenderTest(Display::Pictures) {}
};

TEST_F(PictureTest, RoomsOfAllWorlds) {
    for (const DressedRoom::World& world : DressedRoom::Worlds()) {
        SceneObject& room = Clone(*DressedRoom::Pieces(world));
        SceneObject& fight = DressedRoom::AddFight(world);
        Camera& camera = DressedRoom::AddCamera();
        Application::RunFrame(0.016);
        EXPECT_TRUE(Rendering::SavePicture(fmt::format("build/pictures/room-{}.png", world.folder)));
        for (SceneObject* object : {&room, &fight, &camera.Object()}) Destroy(object);
    }
}

}

}
