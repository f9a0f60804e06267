/*
 * Composes a furnished room as XML text and has TemplateReader turn it into objects. Pieces
 * returns what stands still as a template, while AddFight puts figures, coins, floor signs and
 * effects into the scene. Both use a short-lived DressedRoom whose helpers append elements to one
 * shared text; figures bypass the text and are cloned at once, since they need a pose and weapons
 * in their hands. Run and AddCamera then work on objects in the scene.
 */
#pragma once

#include <fmt/format.h>

#include <set>
#include <string>
#include <vector>

#include "engine/animation/AnimationClip.h"
#include "engine/core/XmlElement.h"
#include "engine/render/Camera.h"
#include "engine/scene/Resources.h"
#include "engine/scene/TemplateReader.h"

namespace Engine {

// A room of each world as the design pictures show it: eight metres wide, in the middle of a fight.
class DressedRoom {
public:
    // The pairs name floor tiles by their lower x and z corner, as AddGround counts them: x from
    // -4 to 2 and z from -8 to 8, in steps of 2. A pair off that grid matches no tile. The name
    // picks the light, the folder the pieces.
    struct World {
        const char *name, *folder, *joints, *land;
        std::set<std::pair<int, int>> patterned, soft;
    };
    static const std::vector<World>& Worlds() {
        // Built once and kept until the program ends, so references to a world stay valid.
        static const std::vector<World> worlds{
            {"Meadows",
             "meadows",
             "#C9BE82",
             "#7CC656",
             {{0, 0}, {0, 8}, {-2, 4}, {0, 4}},
             {{-4, 2}, {-4, 4}, {2, -8}, {2, -6}, {2, 6}, {-4, -6}, {2, 8}, {-4, 8}, {2, -2}}},
            {"Harbour",
             "harbour",
             "#E0B27E",
             "#E39A5C",
             {{0, 8}, {-2, 2}, {0, 2}, {0, -4}},
             {{-4, -6}, {-4, -4}, {2, 6}, {2, 8}, {-4, 0}, {2, -2}}},
            {"Fair",
             "fair",
             "#5D63B8",
             "#3B3A80",
             {{-4, 0}, {2, 0}, {-4, 6}, {2, 6}, {-2, 8}, {0, 8}},
             {{0, 2}, {-2, -4}, {-4, -8}}},
        };
        return worlds;
    }

    // The pieces that never move, as a template.
    static std::unique_ptr<SceneObject> Pieces(const World& world) {
        DressedRoom room(world);
        room.AddGround();
        room.AddWalls();
        room.AddThings();
        std::string text = "<Object name=\"Room\"><StillRoom light=\"Light/" + std::string(world.name) + "\"/>" +
                           room.text + "</Object>";
        return TemplateReader("dressed room").Read(XmlElement::Read(text, "dressed room"));
    }

    // Everything that moves, and the signs on the floor.
    static SceneObject& AddFight(const World& world) {
        DressedRoom room(world);
        SceneObject& fight = SceneObject::Create("Fight");
        // The others face this point, and the signs around the hero are laid from it. The hero in
        // turn faces the place of the pistol figure.
        Vector3 hero{-1.3f, 0, -1.1f};
        room.AddFigure(fight, "hero", hero, {2, 0, -2}, "Shot Idle", "gun-pistol");
        room.AddFigure(fight, "pistol", {2, 0, -2}, hero, "Aim", "held-pistol");
        room.AddFigure(fight, "bat", {-2.5f, 0, 2.2f}, hero, "Idle", "held-bat");
        room.AddFigure(fight, "cowboy", {0.1f, 0, 5.7f}, hero, "Aim", "held-cowboy");
        room.AddFigure(fight, "demolition", {2.6f, 0, 2.4f}, hero, "Idle", "");
        room.text.clear();
        room.Add("common/chest", -2.9f, 6.9f, 24, 1.2f);
        for (auto [x, z] :
             {Vector2{0.9f, -4.4f}, {1.5f, -5.5f}, {0.3f, -5.2f}, {-0.5f, -4.5f}, {2.3f, -3.9f}, {0.9f, -6.3f}})
            room.Add("common/coin", x, z, 0, 1.25f);
        // Stands at the same z as the end walls and posts from AddWalls, in the opening between
        // them.
        room.Add(std::string(world.folder) + "/gate", 0, 10.36f);
        auto shape = [&](float x, float y, float z, const std::string& fields) {
            // The fields are pasted in as they are and must be well-formed XML attributes.
            room.text += fmt::format("<Object position=\"{} {} {}\"><ShapeRenderer {}/></Object>", x, y, z, fields);
        };
        // Flat signs that overlap get slightly different heights, here 0.03, 0.035 and 0.04, so
        // that they don't share a plane and flicker.
        shape(hero.x, 0.035f, hero.z, R"(shape="Dashes" radius="4.14" width="0.085" color="#FFFFFFEB")");
        shape(hero.x, 0.03f, hero.z, R"(shape="Disc" radius="4.1" hole="0.8" inner="0" outer="1" color="#35C8FF33")");
        shape(hero.x, 0.04f, hero.z, R"(shape="Ring" radius="0.76" width="0.08" color="#35C8FFF2")");
        shape(2, 0.045f, -2, R"(shape="Ring" radius="0.97" width="0.09" color="#FF3355")");
        for (int i = 0; i < 3; ++i)
            shape(0, 0.04f, 8.5f + 0.5f * static_cast<float>(i),
                  fmt::format("shape=\"Arrow\" radius=\"0.5\" width=\"0.2\" color=\"#35DB7B{:02X}\"", 115 + 64 * i));
        shape(0, 0.03f, 9.5f, R"(shape="Disc" radius="1.7" color="#35DB7B80" isGlow="true")");
        shape(-2.9f, 0.03f, 6.9f, R"(shape="Disc" radius="1.2" color="#FFC21F66" isGlow="true")");
        // Each ball is a glow on the floor and two discs turned to the camera. The brighter one
        // has a radius of 0.155 against 0.19, which leaves a dark rim of 0.035.
        for (Vector3 ball : {Vector3{-0.4f, 0.6f, 1.1f}, {0.2f, 0.6f, 3.2f}}) {
            shape(ball.x, 0.03f, ball.z, R"(shape="Disc" radius="0.45" color="#FF335566" isGlow="true")");
            shape(ball.x, ball.y, ball.z,
                  R"(shape="Disc" radius="0.19" inner="1" outer="1" color="#8E1038" facesCamera="true")");
            shape(ball.x, ball.y + 0.02f, ball.z,
                  R"(shape="Disc" radius="0.155" inner="1" outer="1" color="#FF4F6D" facesCamera="true")");
        }
        // The 105 degrees are the hero's own heading. From (-1.3, -1.1) to (2, -2) it is 3.3 along
        // x and -0.9 along z, an angle of about 105 from the z axis. Whoever moves the hero or the
        // target must change this and the muzzle flash below.
        auto shot = [&](const char* fields) {
            room.text += fmt::format(
                "<Object position=\"0.7 0.75 -1.62\" rotation=\"0 105 0\"><ShapeRenderer {}/></Object>", fields);
        };
        shot(R"(shape="Disc" radius="0.7" color="#35C8FF80" isGlow="true")");
        shot(R"(shape="Beam" radius="0.3" width="0.26" color="#35C8FF")");
        shot(R"(shape="Beam" radius="0.3" width="0.17" color="#FFFFFF")");
        room.text += R"(<Object from="Effects/Death Cloud" position="2.6 0.3 -5.3"/>)";
        room.text +=
            R"(<Object from="Effects/Muzzle Flash" position="0.1 0.8 -1.45" rotation="0 105 0"><ParticleSystem playsAtStart="true"/></Object>)";
        // The text becomes a template first, and its clone joins the figures as one more child.
        // The template itself goes away on return.
        std::unique_ptr<SceneObject> things = room.Read();
        Clone(*things, &fight);
        return fight;
    }

    // Everybody runs on the spot.
    static void Run(SceneObject& fight, float time) {
        for (SceneObject* figure : fight.Children()) {
            // Relies on a figure's object bearing the name of its clip folder. Children for which
            // no clip is found, such as the one holding the signs, stay as they are.
            std::string path = "figures/" + figure->Name() + "/" + (figure->Name() == "hero" ? "Run Forward" : "Run");
            if (AnimationClip* clip = Resources::Load<AnimationClip>(path))
                clip->PutOn(*figure, std::fmod(time, clip->Length()));
        }
    }

    static Camera& AddCamera() {
        std::unique_ptr<SceneObject> camera = TemplateReader("camera").Read(XmlElement::Read(
            R"(<Object name="Camera" position="0 16.4545 -8.15" rotation="60 0 0">
                 <Camera isMain="true" fieldOfView="50" nearPlane="8" farPlane="60" hiddenLayers="InventoryPreview"/>
               </Object>)",
            "camera"));
        return *Clone(*camera).GetComponent<Camera>();
    }

private:
    explicit DressedRoom(const World& world) : world(world) {}

    std::unique_ptr<SceneObject> Read() const {
        return TemplateReader("dressed room")
            .Read(XmlElement::Read("<Object name=\"Things\">" + text + "</Object>", "dressed room"));
    }

    // Turned against the clock seen from above; 0 faces the viewer.
    void Add(const std::string& piece, float x, float z, float turn = 0, float scale = 1, float y = 0) {
        // Models are turned by 180 degrees to face the viewer at turn 0. A turn of 90 is written
        // as 90, and one of -90 as 270.
        text += fmt::format("<Object from=\"model:pieces/{}\" position=\"{} {} {}\" rotation=\"0 {} 0\" scale=\"{}\"/>",
                            piece, x, y, z, 180 - turn, scale);
    }
    void AddKit(const char* piece, float x, float z, float turn = 0, float scale = 1, float y = 0) {
        Add(std::string(world.folder) + "/" + piece, x, z, turn, scale, y);
    }
    void AddPlate(float x, float y, float z, float width, float depth, const char* color) {
        text += fmt::format("<Object position=\"{} {} {}\"><GroundPlate size=\"{} {}\" color=\"{}\"/></Object>", x, y,
                            z, width, depth, color);
    }

    void AddGround() {
        // The plate for the joints lies lowest and shows where the tiles don't cover it. It
        // reaches to 4.4 on both sides, while the land begins at 4.3 and 0.01 higher, so no gap
        // opens. The side plates end at z 10.3, where the last one begins.
        AddPlate(0, -0.05f, 1, 8.8f, 18.8f, world.joints);
        AddPlate(-17.15f, -0.04f, -4.85f, 25.7f, 30.3f, world.land);
        AddPlate(17.15f, -0.04f, -4.85f, 25.7f, 30.3f, world.land);
        AddPlate(0, -0.04f, 25.15f, 60, 29.7f, world.land);
        for (int i = 0; i < 4; ++i)
            for (int j = 0; j < 9; ++j) {
                int x = -4 + 2 * i, z = -8 + 2 * j;
                const char* plain[] = {"floor-plain-1", "floor-plain-2", "floor-plain-3"};
                // Soft wins over patterned. The plain tiles vary by a fixed sum, so every picture
                // of a world comes out alike. In the Meadows i = 1 and j = 2 give the corner (-2,
                // -4), the sum 4 and thus "floor-plain-2", placed at its middle (-1, -3).
                const char* tile = world.soft.contains({x, z})        ? "floor-soft"
                                   : world.patterned.contains({x, z}) ? "floor-pattern"
                                                                      : plain[(i * 2 + j + (i * j) % 2) % 3];
                AddKit(tile, static_cast<float>(x + 1), static_cast<float>(z + 1));
            }
        for (int j = 0; j < 3; ++j) AddKit("floor-plain-1", 0, 11.9f + 2 * static_cast<float>(j), 0, 1, 0.09f);
    }

    void AddWalls() {
        for (int z = -8; z < 10; z += 2) {
            // The remainder of a negative odd number is -1, so comparing with 0 keeps the two
            // kinds alternating across z = 0.
            const char* wall = (z / 2) % 2 == 0 ? "wall-1" : "wall-2";
            AddKit(wall, -4.36f, static_cast<float>(z + 1), 90);
            AddKit(wall, 4.36f, static_cast<float>(z + 1), -90);
        }
        for (float side : {-1.0f, 1.0f}) {
            AddKit("wall-185", side * 3.08f, 10.36f);
            AddKit("post", side * 4.36f, 10.36f);
            AddKit("post", side * 4.36f, 0);
        }
    }

    void AddThings() {
        AddKit("cover", -1.9f, 4);
        AddKit("cover", 2.7f, 4.4f);
        Add("common/crate", -3.3f, -3.4f, 8);
        Add("common/crate", -3.35f, -4.5f, -5);
        // Smaller and raised by 0.95, it rests on the first crate.
        Add("common/crate", -3.3f, -3.5f, 30, 0.7f, 0.95f);
        AddKit("barrel", 3.4f, 0.5f);
        AddKit("barrel", 3.4f, -0.5f, 40);
        // A std::string, because == on two char pointers would compare addresses and not text. A
        // folder unknown to the choices below gets crystals.
        std::string folder = world.folder;
        const char* plant = folder == "meadows" ? "potted-tree" : folder == "harbour" ? "cactus" : "crystals";
        AddKit(plant, -3.3f, 8.9f);
        AddKit(plant, 3.3f, 8.9f, 60);
        const char* around = folder == "meadows" ? "shrub" : folder == "harbour" ? "boulders" : "crystals";
        for (int i = 0; i < 40; ++i) {
            // Spreads 40 places over x from -9 to 9 and z from -8 to 19, the same ones on each
            // run.
            float x = std::fmod(static_cast<float>(i) * 7.31f, 18.0f) - 9,
                  z = std::fmod(static_cast<float>(i) * 11.17f, 27.0f) - 8;
            // Keeps the room and its walls clear. For i = 1 the place is (-1.69, 3.17) and is
            // dropped; for i = 2 it is (5.62, 14.34) and gets a piece turned by 80 at scale 1.
            if (std::fabs(x) > 5.5f || z > 13)
                AddKit(around, x, z, static_cast<float>(i * 40), 0.9f + 0.05f * static_cast<float>(i % 12));
        }
    }

    void AddFigure(SceneObject& parent, const std::string& name, Vector3 place, Vector3 target, const std::string& clip,
                   const std::string& weapon) {
        // The template must exist, and target must differ from place, or there is no direction to
        // look in.
        SceneObject& figure = Clone(*Resources::LoadTemplate("model:figures/" + name), place,
                                    Quaternion::LookRotation(target - place), &parent);
        if (AnimationClip* pose = Resources::Load<AnimationClip>("figures/" + name + "/" + clip))
            pose->PutOn(figure, 0);
        // Whichever of the two hands the model has gets a weapon of its own, so a figure with both
        // holds two. An empty name leaves them bare.
        for (const char* hand : {"Weapon R", "Weapon L"})
            if (SceneObject* holder = figure.FindDeep(hand); holder && !weapon.empty())
                Clone(*Resources::LoadTemplate("model:figures/" + weapon), holder);
    }

    // Only referred to, so the world must outlive the room.
    const World& world;
    std::string text;
};

}
