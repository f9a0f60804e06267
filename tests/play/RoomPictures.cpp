#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/Application.h"
#include "engine/animation/AnimationClip.h"
#include "engine/core/Log.h"
#include "engine/render/Camera.h"
#include "engine/render/Rendering.h"
#include "engine/scene/Resources.h"
#include "game/level/data/RoomPlan.h"

namespace Tolvane {

using namespace Engine;

namespace {

// Every room as the player sees it, from where he comes in and from halfway: build/pictures/levels. ROOMS=W1_ shows only
// those whose name begins so.
class RoomPictures : public testing::Test {
protected:
    RoomPictures() {
        ApplicationSettings settings;
        settings.packageIdentifier = "test";
        settings.dataFolder = "build/test-data";
        settings.display = Display::Pictures;
        settings.width = 540;
        settings.height = 960;
        LogCapture thereIsNoScene;
        Application::Start(std::move(settings));
    }
    ~RoomPictures() override { Application::Stop(); }

    static void Show(const RoomPlan& plan) {
        SceneObject& room = SceneObject::Create(plan.Name());
        for (const CustomObjectData& object : plan.Scene().roomCustomObjects)
            if (SceneObject* original = Resources::LoadTemplate(object.TemplateName))
                Clone(*original, object.Position, object.Rotation, &room);
        for (const EnemyEntityData& enemy : plan.Encounter().enemyEntities) AddEnemy(enemy, room);
        for (const RoomPlan::Chest& chest : plan.chests)
            Clone(*Resources::LoadTemplate(chest.kind == LevelChestType::Standart ? "model:pieces/common/chest"
                                                                                  : "model:pieces/common/chest-rewarded"),
                  chest.at.Position(), chest.at.Rotation(), &room).SetLocalScale(1.2f);
        SceneObject& hero = AddFigure("hero", plan.spawn.Position(), {}, room);
        int number = 0;
        for (float z : {plan.spawn.z, plan.size.y * 0.55f}) {
            hero.SetPosition({0, 0, z});
            Take(z, "build/pictures/levels/" + plan.Path() + "_" + std::to_string(++number) + ".png");
        }
        Destroy(&room);
    }

private:
    static void Take(float heroZ, const std::string& file) {
        SceneObject& eye = SceneObject::Create("Camera");
        Camera& camera = eye.AddComponent<Camera>();
        eye.SetPosition({0, 16.4545f, heroZ - 8.15f});
        eye.SetEulerAngles({60, 0, 0});
        camera.SetFieldOfView(50);
        camera.SetPlanes(8, 60);
        Application::RunFrame(0.016);
        EXPECT_TRUE(Rendering::SavePicture(file));
        Destroy(&eye);
    }
    static SceneObject& AddFigure(const std::string& name, Vector3 place, Quaternion rotation, SceneObject& room) {
        SceneObject& figure = Clone(*Resources::LoadTemplate("model:figures/" + name), place, rotation, &room);
        if (AnimationClip* pose = Resources::Load<AnimationClip>("figures/" + name + "/Idle")) pose->PutOn(figure, 0);
        return figure;
    }
    static void AddEnemy(const EnemyEntityData& enemy, SceneObject& room) {
        static const std::map<EnemyType, const char*> names{
            {EnemyType::Pistol, "pistol"}, {EnemyType::BatMelee, "bat"}, {EnemyType::Demo, "demolition"},
            {EnemyType::Sniper, "sniper"}, {EnemyType::Rifle, "rifle"}, {EnemyType::Cowboy, "cowboy"},
            {EnemyType::Grenader, "grenader"}, {EnemyType::Shotguner, "shotgunner"},
            {EnemyType::BossBomber, "bomber-boss"}, {EnemyType::BossSniper, "sniper-boss"}};
        Vector3 place = enemy.PathPoints.size() > 1 ? Lerp(enemy.PathPoints[0], enemy.PathPoints[1], 0.5f) : enemy.Position;
        AddFigure(names.at(enemy.EnemyType), place, enemy.Rotation, room);
    }
};

TEST_F(RoomPictures, Take) {
    const char* wanted = std::getenv("ROOMS");
    for (RoomPlan* plan : Resources::LoadAll<RoomPlan>(""))
        if (plan->kit && (!wanted || plan->Path().starts_with(wanted))) Show(*plan);
}

}

}
