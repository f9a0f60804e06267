#include <gtest/gtest.h>

#include "engine/scene/Resources.h"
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
        StartContentEngine();
        SaveCrypto::Init();
        SaveController::Init(0, true);
        SceneObject::Create("Controller").AddComponent<WeaponsController>().Init(nullptr);
        Carry("Weapon_Pistol_001", 0);
        Carry("Weapon_Minigun_001", 1);
        WeaponsController::SelectWeaponFromHudSlot(0);
        SceneObject& page = SceneObject::Create("Page");
        page.AddComponent<Canvas>();
        page.SetActive(false);
        hero = &Clone(*Resources::LoadTemplate("Equipment/Hero"), &page);
        model = hero->FindChild("heroRoot/Maple");
    }
    ~HeroPreviewTest() override { Application::Stop(); }

    static void Carry(const char* id, int slot) {
        WeaponData* weapon = WeaponsController::GetWeapon(id);
        WeaponsController::EnsureWeaponHasInventoryInstance(weapon);
        WeaponsController::SetHudSlotWeaponIndex(slot, WeaponsController::GetWeaponIndex(weapon));
    }
    void Show(bool isShown) {
        hero->Parent()->SetActive(isShown);
        for (int i = 0; i < 20; ++i) Application::RunFrame(0.02);
    }
    std::vector<BaseGunBehavior*> Guns() const {
        return hero->GetComponentsInChildren<BaseGunBehavior>(Include::Inactive);
    }
    Renderer& Skin() const { return *model->FindDeep("Skin")->GetComponent<Renderer>(); }
    Vector3 CameraPlace() const { return hero->FindDeep("InventoryPreviewCamera")->Position(); }

    LogCapture log;  // there is no scene
    SceneObject *hero = nullptr, *model = nullptr;
};

}

TEST_F(HeroPreviewTest, HeHoldsTheWeaponThatIsChosen) {
    Show(true);
    for (int slot : {0, 1, 1, 0}) {
        WeaponsController::SelectWeaponFromHudSlot(slot);
        ASSERT_EQ(Guns().size(), 1u) << "in the same frame";
        BaseGunBehavior& gun = *Guns().front();
        EXPECT_EQ(gun.WeaponDataRef(), WeaponsController::GetWeaponDataAtHudSlot(slot));
        for (int i = 0; i < 15; ++i) Application::RunFrame(0.02);
        EXPECT_EQ(gun.Object().LocalScale(), gun.GetCurrentUpgrade()->WeaponTemplate()->LocalScale());
    }
    Show(false);
    EXPECT_TRUE(Guns().empty());
}

TEST_F(HeroPreviewTest, AFingerTurnsTheCameraRoundHimUntilThePageIsOpenedAgain) {
    Show(true);
    Vector3 start = CameraPlace(), middle = model->Position();
    PointerEvent drag;
    drag.movement = {100, 40};
    hero->FindChild("Picture")->GetComponent<PointerTrigger>()->Run(PointerEventKind::Drag, drag);
    Application::RunFrame(0.02);
    auto direction = [&](Vector3 place) { return (place - middle).WithY(0); };
    EXPECT_NEAR(Angle(direction(start), direction(CameraPlace())), 35, 1.5f);
    EXPECT_FLOAT_EQ(CameraPlace().y, start.y);
    EXPECT_EQ(model->Parent()->LocalRotation(), Quaternion::Identity);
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
    model->Parent()->Parent()->Parent()->SetActive(true);
    Skin().SetMaterials(materials);
    EXPECT_TRUE(removal.IsNeededAgain(*model)) << "somebody dressed him anew";
    removal.Apply(*model);
    removal.Restore();
    EXPECT_EQ(Skin().Materials(), materials);
}

}
