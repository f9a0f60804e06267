/*
 * Builds rooms from their plans without running a game in them and saves pictures for somebody to
 * look at. The fixture starts the application in picture mode, and Show gathers scenery, enemies,
 * items, chests and the hero under one room object, which is destroyed after the pictures. Take
 * puts a camera over a given place, runs frames and writes the file. One test goes through the
 * room plans, the other lays out pickups, chests and an open gate in a single room. Apart from a
 * file that can't be saved or a filter that matches nothing, little is checked.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/Application.h"
#include "engine/animation/AnimationClip.h"
#include "engine/core/Log.h"
#include "engine/render/Rendering.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"
#include "game/rules/campaign/LevelsDatabase.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/level/ExitPointBehaviour.h"
#include "game/world/level/loot/AbstractChestBehavior.h"
#include "game/world/level/loot/DropCardLook.h"
#include "game/world/level/scenery/RoomPlan.h"
#include "tests/play/GamePlayer.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Every room as the player sees it: build/pictures/levels. ROOMS=W1_ shows
// only those whose name begins so.
class RoomPictures : public testing::Test {
protected:
    RoomPictures() {
        ApplicationSettings settings;
        settings.packageIdentifier = "test";
        settings.dataFolder = "build/test-data";
        settings.display = Display::Pictures;
        GamePlayer::SetWindow(settings, 540, 960);
        // Lives until the constructor returns, so it covers what is logged while the application
        // starts.
        LogCapture thereIsNoScene;
        Application::Start(std::move(settings));
    }
    ~RoomPictures() override { Application::Stop(); }

    // Whatever is cloned here becomes a child of the room, so that destroying the room at the end
    // clears the scene for the next plan.
    static void Show(const RoomPlan& plan) {
        SceneObject& room = SceneObject::Create(plan.Name());
        for (const CustomObjectData& object : plan.Scene().roomCustomObjects)
            if (SceneObject* original = Resources::LoadTemplate(object.TemplateName))
                Clone(*original, object.Position, object.Rotation, &room);
        for (const EnemyEntityData& enemy : plan.Encounter().enemyEntities) AddEnemy(enemy, room);
        auto* database = Resources::Load<LevelsDatabase>("Levels Database");
        // Must come before the lookups by hash in the loop below.
        database->Init();
        for (const ItemEntityData& item : plan.Scene().itemEntities)
            Clone(*database->TryFindLevelItemInAnyWorld(item.Hash).item->Template(), item.Position, item.Rotation,
                  &room);
        for (const RoomPlan::Chest& chest : plan.chests)
            Clone(
                *Resources::LoadTemplate(chest.kind == LevelChestType::Standart ? "model:pieces/common/chest"
                                                                                : "model:pieces/common/chest-rewarded"),
                chest.at.Position(), chest.at.Rotation(), &room)
                .SetLocalScale(1.2f);
        SceneObject& hero = AddFigure("hero", plan.spawn.Position(), {}, room);
        // Where he comes in, from the middle, and from a corner.
        int number = 0;
        // One unit inside the side wall. A plan of 12 by 20 gives x = 5 and z = 16 for the corner,
        // and z = 11 for the middle.
        float corner = plan.size.x / 2 - 1;
        for (Vector3 place :
             {plan.spawn.Position(), Vector3{0, 0, plan.size.y * 0.55f}, {corner, 0, plan.size.y - 4}}) {
            hero.SetPosition(place);
            Take(place, "build/pictures/levels/" + plan.Path() + "_" + std::to_string(++number) + ".png");
        }
        Destroy(&room);
    }

    static void Take(Vector3 hero, const std::string& file, int frames = 1) {
        // Read once and kept as a template; each picture clones it and destroys the clone, so two
        // main cameras never stand in the scene together.
        static const std::unique_ptr<SceneObject> camera = TemplateReader("camera").Read(XmlElement::Read(
            R"(<Object name="Camera"><Camera isMain="true" fieldOfView="50" nearPlane="8" farPlane="60"/></Object>)",
            "camera"));
        // Tilted by 60 degrees at this height, the middle of the view meets the floor 16.4545 /
        // tan 60 = 9.5 ahead of the eye, which is 1.35 beyond the hero. The distance is 19,
        // between the near and far planes.
        SceneObject& eye = Clone(*camera, hero + Vector3{0, 16.4545f, -8.15f}, Quaternion::Euler({60, 0, 0}));
        for (int i = 0; i < frames; ++i) Application::RunFrame(0.02);
        EXPECT_TRUE(Rendering::SavePicture(file));
        Destroy(&eye);
    }

private:
    static SceneObject& AddFigure(const std::string& name, Vector3 place, Quaternion rotation, SceneObject& room) {
        SceneObject& figure = Clone(*Resources::LoadTemplate("model:figures/" + name), place, rotation, &room);
        // A figure without an Idle clip keeps the pose of its template.
        if (AnimationClip* pose = Resources::Load<AnimationClip>("figures/" + name + "/Idle")) pose->PutOn(figure, 0);
        return figure;
    }
    // What is seen of him; nobody walks or shoots.
    static void AddEnemy(const EnemyEntityData& enemy, SceneObject& room) {
        const EnemyData& kind = *Resources::Load<EnemiesDatabase>("Enemies Database")->GetEnemyDataForEntity(enemy);
        // One who patrols is put halfway along the first leg of his path: points at x = 0 and x =
        // 4 place him at x = 2. With fewer than two points his own position counts.
        Vector3 place =
            enemy.PathPoints.size() > 1 ? Lerp(enemy.PathPoints[0], enemy.PathPoints[1], 0.5f) : enemy.Position;
        Clone(*kind.Template()->FindChild("Body"), place, enemy.Rotation, &room);
    }
};

// What lies and stands in rooms besides their scenery.
TEST_F(RoomPictures, LootAndGate) {
    const RoomPlan& plan = *Resources::Load<RoomPlan>("W1_L1_R2");
    SceneObject& room = SceneObject::Create("Room");
    for (const CustomObjectData& object : plan.Scene().roomCustomObjects)
        Clone(*Resources::LoadTemplate(object.TemplateName), object.Position, object.Rotation, &room);
    room.GetComponentInChildren<ExitPointBehaviour>()->OnExitActivated();
    int number = 0;
    for (const char* name :
         {"Item Coin", "Item Diamond", "Heart", "WeaponCard", "Item Weapon", "Item Gear", "Item Table Chest",
          "Item Sailcloth", "Item Spring", "Item Parts", "Item Ticket", "Item Star Gear"}) {
        // Six in a row, 1.3 apart, the next row 1.6 nearer: number 0 lies at x = -3.2, z = 15,
        // number 5 at x = 3.3, and number 6 starts again at x = -3.2 with z = 13.4.
        SceneObject& pickup =
            Clone(*Resources::LoadTemplate(std::string("DropModels/") + name),
                  {-3.2f + 1.3f * static_cast<float>(number % 6), 0.1f, 15.0f - 1.6f * static_cast<float>(number / 6)},
                  Quaternion::Euler({0, 180, 0}), &room);
        // Pickups with a card take turns with three items, by their number: 3 % 3 = 0 shows the
        // first of them.
        if (auto* card = pickup.GetComponent<DropCardLook>())
            card->ShowItem(std::array{30000201, 20010501, 50020301}[number % 3]);
        ++number;
    }
    for (const char* name : {"Chests/Standart", "Chests/Rewarded"}) {
        // The eighth letter tells the two names apart, S or R.
        SceneObject& chest = Clone(*Resources::LoadTemplate(name), {name[7] == 'S' ? -2.0f : 2.0f, 0, 11},
                                   Quaternion::Euler({0, 180, 0}), &room);
        chest.GetComponent<AbstractChestBehavior>()->Init({});
        chest.GetComponent<AbstractChestBehavior>()->RefreshPickupEffectVisibility();
        chest.GetComponent<AbstractChestBehavior>()->ChestApproached();
        // A second rewarded chest, nearer to the camera, shows the hint, so both looks are in one
        // picture.
        if (name[7] == 'R') Clone(chest, {0, 0, 8}, chest.Rotation(), &room).GetComponent<ChestHint>()->Show();
    }
    // 60 frames of 0.02 s give whatever moves 1.2 s before the picture is taken.
    Take({0, 0, 12}, "build/pictures/levels/loot.png", 60);
    Destroy(&room);
}

TEST_F(RoomPictures, Take) {
    const char* wanted = std::getenv("ROOMS");
    int shown = 0;
    // Plans without a kit are passed over. ROOMS is compared with the beginning of Path(), which
    // also names the files; if it is not set, the rest are shown.
    for (RoomPlan* plan : Resources::LoadAll<RoomPlan>(""))
        if (plan->kit && (!wanted || plan->Path().starts_with(wanted))) Show(*plan), ++shown;
    EXPECT_GT(shown, 0) << "no room is called so";
}

}

}
