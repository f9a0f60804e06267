/*
 * Loads real .glb files from a copy in the test's folder and checks what the loader makes of them.
 * The first test follows the nodes, skin, triangles and clips of a figure into the engine's space.
 * The second spoils files in single places and expects no model and exactly one error for each.
 */
#include "engine/render/Model.h"
#include "engine/scene/Resources.h"
#include "tests/engine/EngineTest.h"

namespace Engine {

class ModelTest : public EngineTest {
protected:
    // The path has no ending, as Resources::Load expects it. copy_file throws if the target is
    // already there, so a test can load each path only once.
    Model* Load(const std::string& path) {
        std::filesystem::create_directories((folder / "content/models" / path).parent_path());
        std::filesystem::copy_file("content/models/" + path + ".glb", folder / "content/models" / (path + ".glb"));
        return Resources::Load<Model>(path);
    }
};

TEST_F(ModelTest, FiguresAreTurnedIntoOurSpace) {
    Model* hero = Load("figures/hero");
    ASSERT_TRUE(hero);
    // Multiplies each node with its parent in a single pass. That works only while parents stand
    // before their children, which the assertion in the loop makes sure of.
    std::vector<Matrix4> toModel;
    for (const Model::Node& node : hero->nodes) {
        Matrix4 local = Matrix4::Compose(node.position, node.rotation, node.scale);
        ASSERT_LT(node.parent, static_cast<int>(toModel.size()));
        toModel.push_back(node.parent < 0 ? local : toModel[static_cast<std::size_t>(node.parent)] * local);
    }
    EXPECT_LT(toModel[static_cast<std::size_t>(hero->FindNode("Hand L"))].Position().x, -0.2f);
    EXPECT_EQ(hero->nodes[0].extras.at("line"), "0.024");

    // At rest the skin stands as it was modelled.
    ASSERT_EQ(hero->skin.joints.size(), 24u);
    for (std::size_t joint = 0; joint < hero->skin.joints.size(); ++joint) {
        // A joint's place times its inverse bind matrix must be the identity, or the skin would be
        // bent before any clip plays.
        Matrix4 product = toModel[static_cast<std::size_t>(hero->skin.joints[joint])] * hero->skin.inverseBind[joint];
        for (int i = 0; i < 16; ++i) EXPECT_NEAR(product.m[i], Matrix4().m[i], 1e-4f);
    }

    // Clockwise triangles face the viewer: their normal agrees with those of their corners.
    const Model::Mesh& skin = hero->meshes[0];
    std::size_t agreeing = 0;
    for (std::size_t i = 0; i < skin.indices.size(); i += 3) {
        Vector3 a = skin.positions[skin.indices[i]], b = skin.positions[skin.indices[i + 1]],
                c = skin.positions[skin.indices[i + 2]];
        // Adds 1 for each triangle whose normal points to the same side as that of its first
        // corner. More than 95 in 100 have to agree.
        agreeing += Dot(Cross(b - a, c - a), skin.normals[skin.indices[i]]) > 0;
    }
    EXPECT_GT(agreeing, skin.indices.size() / 3 * 95 / 100);
    EXPECT_TRUE(skin.bounds.Contains(skin.positions.back()));

    const Model::Clip* jump = hero->FindClip("Jump");
    ASSERT_TRUE(jump);
    EXPECT_FLOAT_EQ(jump->length, 0.6f);
    ASSERT_EQ(jump->events.size(), 1u);
    EXPECT_EQ(jump->events[0].name, "JumpEnding");
    EXPECT_EQ(hero->FindClip("Shot")->layer, "upper");
}

TEST_F(ModelTest, ADamagedFileIsReportedAndEmpty) {
    auto bytesOf = [](const char* file) {
        std::ifstream whole(file, std::ios::binary);
        return std::string{std::istreambuf_iterator<char>(whole), {}};
    };
    std::string chest = bytesOf("content/models/pieces/common/chest.glb"),
                hero = bytesOf("content/models/figures/hero.glb");
    // Half a file: the sizes in its header promise more bytes than there are.
    WriteContent("models/cut.glb", chest.substr(0, chest.size() / 2));
    // Each replacement is as long as what it replaces, so the lengths stored in the file stay
    // right and only the meaning is wrong.
    struct {
        const char* name;
        std::string bytes;
        std::string_view from, to;
    } slips[] = {
        {"short", chest, "\"count\":306", "\"count\":106"},
        {"mesh", hero, "\"mesh\":0", "\"mesh\":9"},
        {"weights", hero, "\"WEIGHTS_0\"", "\"WEIGHTS_8\""},
    };
    for (auto& [name, bytes, from, to] : slips) {
        std::size_t place = bytes.find(from);
        // If the content changes and the text is gone, the test stops here with a name; replace
        // would throw at npos.
        ASSERT_NE(place, bytes.npos) << name;
        WriteContent(std::string("models/") + name + ".glb", bytes.replace(place, from.size(), to));
    }
    for (const char* name : {"cut", "short", "mesh", "weights"}) {
        LogCapture log;
        EXPECT_EQ(Resources::Load<Model>(name), nullptr) << name;
        EXPECT_EQ(log.Count(LogLevel::Error), 1) << name;
    }
}

}
