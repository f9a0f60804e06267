/*
 * Shows the hero on an equipment page and checks the gun he holds, how a drag turns him or the
 * camera, and what closing the page undoes. The fixture prepares the save and the weapons first,
 * then clones the hero's template onto a page that is still inactive. Show opens or closes that
 * page and lets time pass. Drag speaks to the picture's trigger directly, and the tests then read
 * the model, the camera and the skin from the cloned tree.
 */
#include <gtest/gtest.h>

#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerTrigger.h"
#include "game/pages/equipment/InventoryRoleShowHeroController.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "game/world/weapons/WeaponsController.h"
#include "tests/game/ContentEngine.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Maple on a page, with two weapons on the bar.
class HeroPreviewTest : public testing::Test {
protected:
    HeroPreviewTest() {
        SaveCrypto::Init();
        SaveController::Init(0, true);
        SceneObject::Create("Controller").AddComponent<WeaponsController>().Init(nullptr);
        Carry("Weapon_Pistol_001", 0);
        Carry("Weapon_Minigun_001", 1);
        WeaponsController::SelectWeaponFromHudSlot(0);
        page.AddComponent<Canvas>();
        // The page stays closed until Show, so a test can read the layer and the materials before
        // the preview has touched them.
        page.SetActive(false);
        Place(*Resources::LoadTemplate("Equipment/Hero"));
    }
    static void Carry(const char* id, int slot) {
        WeaponData* weapon = WeaponsController::GetWeapon(id);
        WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
        WeaponsController::SetHudSlotWeaponIndex(slot, WeaponsController::GetWeaponIndex(weapon));
    }
    void Place(const SceneObject& original) {
        hero = &Clone(original, &page);
        model = hero->FindChild("heroRoot/Maple");
    }
    // The event goes straight to the trigger, without a touch or a hit test. One frame then lets
    // the turn reach the model or the camera.
    void Drag(Vector2 pixels) {
        PointerEvent drag;
        drag.movement = pixels;
        hero->FindChild("Picture")->GetComponent<PointerTrigger>()->Run(PointerEventKind::Drag, drag);
        Application::RunFrame(FrameSeconds);
    }
    void Show(bool isShown) {
        page.SetActive(isShown);
        PassTime(0.4);
    }
    std::vector<BaseGunBehavior*> Guns() const {
        return hero->GetComponentsInChildren<BaseGunBehavior>(Include::Inactive);
    }
    Renderer& Skin() const { return *model->FindDeep("Skin")->GetComponent<Renderer>(); }
    Vector3 CameraPlace() const { return hero->FindDeep("InventoryPreviewCamera")->Position(); }

    // Members are built before the constructor's body and destroyed in reverse order. Being first,
    // the engine runs before the page is created and stops after everything below is gone.
    struct Running {
        Running() { StartContentEngine(); }
        ~Running() { Application::Stop(); }
    } engine;
    LogCapture log;  // there is no scene
    SceneObject& page = SceneObject::Create("Page");
    SceneObject *hero = nullptr, *model = nullptr;
};

}

TEST_F(HeroPreviewTest, HeHoldsTheWeaponThatIsChosen) {
    Show(true);
    // Slot 0 is already chosen at the start and 1 comes twice, so choosing the same weapon again
    // must leave a single gun as well.
    for (int slot : {0, 1, 1, 0}) {
        WeaponsController::SelectWeaponFromHudSlot(slot);
        ASSERT_EQ(Guns().size(), 1u) << "in the same frame";
        BaseGunBehavior& gun = *Guns().front();
        EXPECT_EQ(gun.WeaponDataRef(), WeaponsController::GetWeaponDataAtHudSlot(slot));
        PassTime(0.3);
        EXPECT_EQ(gun.Object().LocalScale(), gun.GetCurrentUpgrade()->WeaponTemplate()->LocalScale());
    }
    Show(false);
    EXPECT_TRUE(Guns().empty());
}

TEST_F(HeroPreviewTest, AFingerTurnsHimWhereHeStands) {
    Show(true);
    Vector3 start = CameraPlace(), front = model->Forward();
    Drag({100, 40});
    // 100 pixels sideways make 50 degrees, half a degree each. The 40 pixels of vertical movement
    // add nothing.
    EXPECT_NEAR(Angle(front, model->Forward()), 50, 0.1f);
    EXPECT_LT(Distance(CameraPlace(), start), 1e-3f);
}

TEST_F(HeroPreviewTest, OrTheCameraGoesRoundHimUntilThePageIsOpenedAgain) {
    // The constructor has already placed a hero. He goes, so that the page holds the one whose
    // camera orbits.
    Destroy(hero);
    std::unique_ptr<SceneObject> orbiting = TemplateReader("orbit").Read(XmlElement::Read(
        R"(<Object from="Equipment/Hero"><InventoryRoleShowHeroController useBoundsFraming="true"
           rtOrbitCameraInsteadOfCharacter="true" degreesPerPixel="0.35"/></Object>)",
        "orbit"));
    Place(*orbiting);
    Show(true);
    Vector3 start = CameraPlace(), front = model->Forward();
    // The height is dropped, so that the angle between two directions is the camera's turn about
    // the upright axis alone.
    auto direction = [this](Vector3 place) { return (place - model->Position()).WithY(0); };
    Drag({100, 40});
    // 100 pixels at 0.35 degrees each make 35.
    EXPECT_NEAR(Angle(direction(start), direction(CameraPlace())), 35, 2);
    EXPECT_FLOAT_EQ(CameraPlace().y, start.y);
    EXPECT_EQ(model->Forward(), front);
    Show(false);
    Show(true);
    EXPECT_LT(Angle(direction(start), direction(CameraPlace())), 3);
}

TEST_F(HeroPreviewTest, HisLooksAreGivenBack) {
    int layer = Skin().Object().Layer();
    auto materials = Skin().Materials();
    Show(true);
    EXPECT_EQ(Skin().Object().Layer(), ModelPicture::Layer());
    Show(false);
    EXPECT_EQ(Skin().Object().Layer(), layer);
    EXPECT_EQ(Skin().Materials(), materials);
    EXPECT_EQ(hero->FindDeep("InventoryPreviewCamera"), nullptr);
}

TEST_F(HeroPreviewTest, LinesCanBeTakenOffAModelAndComeBack) {
    auto materials = Skin().Materials();
    OutlineRemoval removal;
    removal.Apply(*model);
    EXPECT_EQ(Skin().Materials()[0]->ShaderName(), "Tolv/Universal Inventory Preview");
    EXPECT_FALSE(removal.IsNeededAgain(*model));
    page.SetActive(true);
    // Puts the first materials back behind the removal's back, as a change of clothes would. The
    // second Apply must take them up again, or Restore would have nothing right to return.
    Skin().SetMaterials(materials);
    EXPECT_TRUE(removal.IsNeededAgain(*model)) << "somebody dressed him anew";
    removal.Apply(*model);
    removal.Restore();
    EXPECT_EQ(Skin().Materials(), materials);
}

}
