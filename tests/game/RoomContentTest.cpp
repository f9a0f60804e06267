/*
 * Loads the shipped campaign levels and tower floors and checks by measuring, without running a
 * fight, that they can be played. For each room CheckRoom builds the scenery as scene objects,
 * bakes a navigation surface and hands one reachability test, which begins at the hero's spawn, to
 * the checks of gaps and enemies. Complaints go through Refuse as non-fatal failures, so one run
 * can list many faults in many rooms. The scene, the shape store and the surface are global, so a
 * room has to stay alive during its checks and go before the next one is laid.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/navigation/Navigation.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/physics/Collider.h"
#include "engine/physics/ShapeStore.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/ShapeRenderer.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Resources.h"
#include "game/rules/campaign/LevelDropPoolStringParser.h"
#include "game/rules/campaign/LevelsDatabase.h"
#include "game/rules/tables/DropPoolTable.h"
#include "game/rules/tables/TrialLevelTable.h"
#include "game/world/enemies/BaseEnemyBehavior.h"
#include "game/world/level/scenery/RoomPlan.h"
#include "tests/game/ContentEngine.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The rooms as they are shipped. Whatever is wrong is told with its file and line.
class RoomContentTest : public testing::Test {
protected:
    RoomContentTest() { StartContentEngine(); }
    // This runs after the test's body and still counts towards that test. Errors that don't name a
    // path below content/levels/ are passed over here, and the lines are read before Stop, so
    // nothing logged while stopping is looked at.
    ~RoomContentTest() override {
        // What the readers complain about counts as well: pieces, kits and kinds that don't exist.
        for (const LogCapture::Line& line : log.Lines())
            if (line.level == LogLevel::Error && line.text.find("content/levels/") != line.text.npos)
                ADD_FAILURE() << line.text;
        Application::Stop();
    }

    template <class... Args>
    static void Refuse(const RoomPlan& plan, int line, fmt::format_string<Args...> complaint, Args&&... args) {
        ADD_FAILURE() << plan.FileName() << ":" << line << ": " << fmt::format(complaint, std::forward<Args>(args)...);
    }

    // A drop's pool string is parsed anew for each loop of the world, because the parser is told
    // the loop. With a LoopCount of 3 it gets {0, 0}, {1, 1} and {2, 2}. An empty string means no
    // pools and never reaches the parser.
    static void CheckRewards(const WorldData& world, const LevelData& level) {
        for (int round = 0; round < world.LoopCount(); ++round)
            for (const DropData& drop : level.DropData())
                for (int pool : drop.StringParam.empty()
                                    ? std::vector<int>()
                                    : LevelDropPoolStringParser::ParseDropPoolIds(drop.StringParam, {round, round}))
                    EXPECT_NE(DropPoolTable::Get(pool), nullptr) << world.Path() << ": there is no drop pool " << pool;
    }

    // The room with its walls and holes, baked.
    struct Laid {
        explicit Laid(const RoomPlan& plan) : room(SceneObject::Create(plan.Name())) {
            // Its light matters to nobody here.
            constexpr std::string_view baked = "room:";
            for (const CustomObjectData& object : plan.Scene().roomCustomObjects) {
                std::string_view name = object.TemplateName;
                // "room:wall" is looked up as "wall", while a name without the prefix is used as
                // it stands. A name that yields no template is skipped.
                if (name.starts_with(baked)) name.remove_prefix(baked.size());
                if (SceneObject* original = Resources::LoadTemplate(name))
                    Clone(*original, object.Position, object.Rotation, &room);
            }
            // Each chest is laid from the same template, which has to exist, since the result is
            // dereferenced at once.
            for (const RoomPlan::Chest& chest : plan.chests)
                Clone(*Resources::LoadTemplate("Chests/Standart"), chest.at.Position(), chest.at.Rotation(), &room);
            // The bake comes last, when scenery and chests are all in place below the room.
            room.AddComponent<NavigationSurface>().Bake();
        }
        // Whoever holds a Laid owns the room: the colliders the checks look at are gone after
        // this.
        ~Laid() { Destroy(&room); }
        SceneObject& room;
    };

    // layout gives scenery, spawn and chests, encounter gives the enemies. In the campaign both
    // are the same plan, in the tower they are two files, and a complaint names the plan its entry
    // stands in.
    static void CheckRoom(const RoomPlan& layout, const RoomPlan& encounter) {
        Laid laid(layout);
        Vector3 spawn = layout.spawn.Position();
        auto isReachable = [&](Vector3 point) { return Navigation::IsReachable(spawn, point); };
        // This is the one complaint that ends the check, because every reachability test starts
        // from the spawn and would fail without a place to stand there.
        if (!Navigation::NearestPoint(spawn, 0.3f)) return Refuse(layout, 1, "the hero begins inside something");
        // x runs to both sides of 0 and z from 0 to size.y, so this point lies on the middle line,
        // 1 m before the far edge: z = 19 in a room 20 m long.
        if (!isReachable({0, 0, layout.size.y - 1})) Refuse(layout, 1, "nobody gets to the gate");
        for (const RoomPlan::Chest& chest : layout.chests) {
            constexpr float reach = 1.7f, exitRing = 2.3f, chestRing = 1.3f, between = 0.4f, ringFromFarWall = 0.64f;
            Vector3 exit{0, 0, layout.size.y - ringFromFarWall};
            // The limit is 2.3 + 0.4 + 1.3 = 4 m. In a room 20 m long the exit lies at z = 19.36,
            // so a chest in the middle at z = 15.5 is 3.86 m away and refused, while one at z = 15
            // passes.
            if (Distance(chest.at.Position(), exit) < exitRing + between + chestRing)
                Refuse(layout, chest.line, "who opens this chest stands in the exit");
            // The chest's own place need not be walkable. What counts is the nearest walkable
            // point within reach, and that the hero can get to it.
            std::optional<Vector3> beside = Navigation::NearestPoint(chest.at.Position(), reach);
            if (!beside || !isReachable(*beside)) Refuse(layout, chest.line, "nobody gets to this chest");
        }
        CheckGaps(layout, laid.room, isReachable);
        CheckEnemies(layout, encounter, isReachable);
        CheckCover(layout, laid.room);
    }

    // The hero's shots sink lower than theirs, so what ends in between would protect them alone.
    static void CheckCover(const RoomPlan& layout, const SceneObject& room) {
        constexpr float sunkShot = 0.5f;
        for (const Collider* collider : room.GetComponentsInChildren<Collider>()) {
            // Only this layer matters for cover, the same one that CheckGaps looks at.
            if (collider->Object().Layer() != Layers::Number("Obstacle")) continue;
            Bounds cover = collider->WorldBounds();
            float top = cover.center.y + cover.extents.y;
            // Side walls drop out because their centres lie at or beyond half the width: in a room
            // 12 m wide a centre at x = 6 is outside, one at 5.9 inside. There is no far limit
            // here, so the far wall is still measured for cover, and only the look check below
            // leaves it out.
            bool isInside = std::abs(cover.center.x) < layout.size.x / 2 && cover.center.z > 0;
            if (isInside && top > sunkShot && top < BaseEnemyBehavior::HeightOfFire)
                Refuse(layout, 1, "cover at {:.1f} {:.1f} is {:.2f} m high: only enemies can shoot over it",
                       cover.center.x, cover.center.z, top);
            // The collider is taken to sit on a child of the piece, so the parent carries the
            // piece's name and all its meshes. What ends at or below sunkShot is not asked about
            // its looks.
            if (isInside && cover.center.z < layout.size.y && top > sunkShot)
                CheckLook(layout, *collider->Object().Parent());
        }
    }

    // No shot ends in the air above a sack. Only the near walls are low, so that they don't hide the floor.
    static void CheckLook(const RoomPlan& layout, const SceneObject& piece) {
        constexpr float lowEdgeOfShot = 0.7f;
        if (piece.Name() == "wall-low") return;
        // Starting from 0 means that a piece without any mesh is refused as well, as something
        // 0.00 m high that stops shots.
        float top = 0;
        for (const MeshRenderer* part : piece.GetComponentsInChildren<MeshRenderer>()) {
            Bounds seen = part->WorldBounds();
            top = std::max(top, seen.center.y + seen.extents.y);
        }
        if (top < lowEdgeOfShot)
            Refuse(layout, 1, "{} at {:.1f} {:.1f} stops shots but looks only {:.2f} m high", piece.Name(),
                   piece.Position().x, piece.Position().z, top);
    }

    // What looks like a way is one: two things stand together, or far enough apart for the hero.
    static void CheckGaps(const RoomPlan& layout, const SceneObject& room,
                          const std::function<bool(Vector3)>& isReachable) {
        // Widths from 0.45 to 1.18 m are the doubtful ones. The complaint asks for 1.2 m, which
        // leaves 0.02 m for rounding when somebody builds the gap as told.
        constexpr float looksClosed = 0.45f, isWide = 1.18f, overhead = 1, onTheFloor = 0.2f;
        // These pointers lead into the entries that OnLayer hands out, so no shape may come or go
        // while they are in use.
        std::vector<const ShapeStore::Entry*> things;
        // Left are solid things of this room that reach into the height of the hero's body: a beam
        // that begins at 1 m or higher and a step that ends at 0.2 m or lower don't narrow a way.
        for (const ShapeStore::Entry& entry : ShapeStore::OnLayer(Layers::Number("Obstacle")))
            if (!entry.isTrigger && entry.collider->Object().IsBelow(room) && entry.low.y < overhead &&
                entry.high.y > onTheFloor)
                things.push_back(&entry);
        // The place is moved to the height of each thing's centre, so only its position seen from
        // above decides.
        auto isFilled = [&](Vector3 place) {
            return std::ranges::any_of(things, [&](const ShapeStore::Entry* thing) {
                return thing->shape.Contains(place.WithY(thing->shape.center.y));
            });
        };
        // Both are needed: a walkable spot within 0.1 m, and a way to it from the spawn.
        auto canStand = [&](Vector3 place) { return Navigation::NearestPoint(place, 0.1f) && isReachable(place); };
        for (auto one = things.begin(); one != things.end(); ++one)
            for (auto other = one + 1; other != things.end(); ++other) {
                auto [start, end] = NearestPoints((*one)->shape, (*other)->shape);
                float width = Distance(start, end);
                // Besides sorting out harmless pairs this keeps the division below from meeting a
                // width of 0.
                if (width < looksClosed || width > isWide) continue;
                // Both points lie at height 0, so this is a level vector of length 1, at right
                // angles to the line between them. For a gap from (0, 0, 0) to (1, 0, 0) the
                // middle is (0.5, 0, 0) and the places tried are 1 m before and behind it, at z =
                // -1 and z = 1.
                Vector3 middle = Lerp(start, end, 0.5f), way = Cross(Vector3::Up, end - start) / width;
                // A third thing in the middle closes the gap already, and a gap without standing
                // room on both sides is no way through.
                if (!isFilled(middle) && canStand(middle + way) && canStand(middle - way))
                    Refuse(layout, 1,
                           "{:.2f} m between {} and {} at {:.1f} {:.1f}: close this gap or make it 1.2 m wide", width,
                           (*one)->collider->Object().Parent()->Name(), (*other)->collider->Object().Parent()->Name(),
                           middle.x, middle.z);
            }
    }

    // Seen from above. Of two boxes that don't touch, a corner of one is always the nearest to the other.
    static std::pair<Vector3, Vector3> NearestPoints(const PhysicsShape& a, const PhysicsShape& b) {
        std::pair<Vector3, Vector3> nearest;
        float least = std::numeric_limits<float>::max();
        // The nearest corner may belong to either box, so the four corners of each are held
        // against the other, eight tries in all.
        for (auto [one, other] : {std::pair{&a, &b}, std::pair{&b, &a}})
            for (float right : {-1.0f, 1.0f})
                for (float ahead : {-1.0f, 1.0f}) {
                    Vector3 corner = OnBox(*one, right * one->half.x, ahead * one->half.z),
                            way = corner - other->center;
                    // The two dot products say where the corner lies along the other box's own
                    // axes, and OnBox clamps that to the box. With unturned boxes of half size 0.5
                    // at x = 0 and x = 2, the corner (0.5, -0.5) gives -1.5 and -0.5, clamped to
                    // -0.5 and -0.5, which is the point (1.5, -0.5) at a distance of 1.
                    Vector3 there = OnBox(*other, Dot(way, other->axes[0]), Dot(way, other->axes[2]));
                    if (float distance = Distance(corner, there); distance < least) {
                        least = distance;
                        nearest = {corner, there};
                    }
                }
        return nearest;
    }
    // right and ahead are metres from the centre along the box's own axes, and values beyond the
    // box end at its edge. The height is dropped, so distances between such points are level.
    static Vector3 OnBox(const PhysicsShape& box, float right, float ahead) {
        Vector3 point = box.center + box.axes[0] * std::clamp(right, -box.half.x, box.half.x) +
                        box.axes[2] * std::clamp(ahead, -box.half.z, box.half.z);
        return point.WithY(0);
    }

    static void CheckEnemies(const RoomPlan& layout, const RoomPlan& encounter,
                             const std::function<bool(Vector3)>& isReachable) {
        constexpr float nearestOthers = 8, nearestBoss = 6, endOfPicture = 6.8f;
        if (encounter.enemies.empty()) Refuse(encounter, 1, "a room without enemies never opens its gate");
        // Entity i must come from enemy i: the positions are read here, but kind, elite mark and
        // line from encounter.enemies.
        std::vector<EnemyEntityData> placed = encounter.Encounter().enemyEntities;
        for (std::size_t i = 0; i < placed.size(); ++i) {
            int line = encounter.enemies[i].line;
            // Every kind from BossBomber on counts as a boss, here and in the count per room, so
            // the order of the enum matters.
            if (encounter.enemies[i].isElite && encounter.enemies[i].kind >= EnemyType::BossBomber)
                Refuse(encounter, line, "a boss is never elite");
            const std::vector<Vector3>& path = placed[i].PathPoints;
            // A walking enemy is taken to begin halfway between the first two points of his path:
            // with (0, 0, 10) and (4, 0, 10) that is (2, 0, 10). With fewer points his own
            // position counts.
            Vector3 start = path.size() > 1 ? Lerp(path[0], path[1], 0.5f) : placed[i].Position;
            float distance = Distance(start, layout.spawn.Position());
            // The captain waits until he is seen. She is there from the start, and must not be cut off.
            bool isLonglook = encounter.enemies[i].kind == EnemyType::BossSniper;
            // Together with nearestBoss this leaves her a narrow strip: straight ahead of the hero
            // 6.4 m is fine, 5.9 m is too near and 6.8 m is already outside the picture.
            bool isInPicture = std::abs(start.x - layout.spawn.x) < 3 && start.z - layout.spawn.z < endOfPicture;
            if (isLonglook && !isInPicture)
                Refuse(encounter, line, "she begins outside the picture, give her at most {} m", endOfPicture);
            float nearest = isLonglook ? nearestBoss : nearestOthers;
            if (distance < nearest) Refuse(encounter, line, "{:.1f} m from the hero; give him {} m", distance, nearest);
            if (!isReachable(start)) Refuse(encounter, line, "he stands where nobody gets to");
            for (Vector3 point : path)
                if (!isReachable(point)) Refuse(encounter, line, "his path leads through {} {}", point.x, point.z);
        }
    }

    // As a member it exists before the constructor's body starts the engine and until the
    // destructor's body has read it.
    LogCapture log;
};

TEST_F(RoomContentTest, EveryLevelCanBePlayed) {
    auto* database = Resources::Load<LevelsDatabase>("Levels Database");
    ASSERT_NE(database, nullptr);
    database->Init();
    for (const Ref<WorldData>& world : database->Worlds()) {
        for (const auto& level : world->Levels()) {
            CheckRewards(*world, *level);
            for (const auto& room : level->Rooms()) {
                // The template is dereferenced in the next statement, so this has to end the test
                // and not merely report.
                ASSERT_TRUE(room->sceneTemplate) << world->Path();
                const RoomPlan& plan = *Resources::Load<RoomPlan>(room->sceneTemplate->Path());
                CheckRoom(plan, plan);
                auto bosses = std::ranges::count_if(
                    plan.enemies, [](const RoomPlan::Enemy& enemy) { return enemy.kind >= EnemyType::BossBomber; });
                if (bosses != (level->Type() == LevelType::Boss ? 1 : 0))
                    Refuse(plan, 1, "{} bosses: each room of a boss level has one, no other has any", bosses);
                for (const RoomPlan::Item& item : plan.items)
                    if (!world->GetLevelItem(item.hash))
                        Refuse(plan, item.line, "{} has no item {}", world->Path(), item.hash);
            }
        }
    }
}

TEST_F(RoomContentTest, EveryFloorOfTheTowerCanBePlayed) {
    for (const TrialLevelTableRow* floor : TrialLevelTable::EnumerateRows()) {
        // A floor joins the scenery of one plan with the enemies of another, so an encounter has
        // to fit the layout it is paired with here, not the one in its own file.
        auto *layout = Resources::Load<RoomPlan>(floor->LevelData),
             *encounter = Resources::Load<RoomPlan>(floor->EnemyData);
        ASSERT_TRUE(layout && encounter) << floor->Id;
        CheckRoom(*layout, *encounter);
    }
}

// Who sees two rings touch, or stands in one, must not wait for nothing.
TEST_F(RoomContentTest, RingsOnTheFloorReachAsFarAsTheySeem) {
    auto ringOf = [](const char* name, const char* path) {
        return Resources::LoadTemplate(name)->FindChild(path)->GetComponent<ShapeRenderer>()->Radius();
    };
    auto zoneOf = [](const char* name) {
        return Resources::LoadTemplate(name)->GetComponent<SphereCollider>()->Radius();
    };
    float body = Resources::LoadTemplate("Player")->GetComponent<CapsuleCollider>()->Radius();
    // The rings touch when the centres are as far apart as both ring radii together, the colliders
    // when it is zone plus body. The second has to be larger, so that the chest has noticed the
    // hero by the time the rings meet.
    EXPECT_GT(zoneOf("Chests/Chest") + body, ringOf("Chests/Chest", "Ready/Ring") + ringOf("Player", "Foot Ring"));
    // At the gate his middle counts and not his ring, so zone plus body has to match the gate's
    // ring alone.
    EXPECT_NEAR(zoneOf("Rooms/Gate") + body, ringOf("Rooms/Gate", "Way Out/Ring"), 0.1f) << "where his middle is in it";
}

}

}
