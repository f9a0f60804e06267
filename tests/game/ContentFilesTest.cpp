#include <gtest/gtest.h>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/ContentCheck.h"
#include "engine/scene/Resources.h"
#include "game/world/enemies/EnemiesDatabase.h"
#include "game/world/enemies/EnemyConfigTable.h"
#include "tests/game/ContentEngine.h"

namespace Tolvane {

using namespace Engine;

namespace {

// The names of all files below a folder of the content, as Resources knows them.
std::vector<std::string> NamesIn(std::string_view folder) {
    std::vector<std::string> names;
    std::filesystem::path root = Resources::Folder() / folder;
    for (const auto& file : std::filesystem::recursive_directory_iterator(root))
        if (file.path().extension() == ".xml")
            names.push_back(file.path().lexically_relative(root).replace_extension().generic_string());
    return names;
}

}

// A misspelt sound, picture, part or field is a line in the log, and a silent gun in the game.
TEST(ContentFiles, AreReadWithoutAComplaint) {
    StartContentEngine();
    {
        LogCapture log;
        for (const std::string& name : NamesIn("settings"))
            EXPECT_TRUE(Resources::Load<SettingsAsset>(name)) << "settings/" << name;
        for (const std::string& name : NamesIn("templates"))
            EXPECT_TRUE(Resources::LoadTemplate(name)) << "templates/" << name;
        for (const EnemyData& enemy : Resources::Load<EnemiesDatabase>("Enemies Database")->Enemies())
            EXPECT_TRUE(EnemyConfigTable::For(enemy)) << "EnemyConfig.csv has no row of enemy " << enemy.ConfigId();
        for (const LogCapture::Line& line : log.Lines())
            if (line.level != LogLevel::Info) ADD_FAILURE() << line.text;
        EXPECT_EQ(FindDamagedContent(Resources::Folder()), "") << "the game would not start";
    }
    Application::Stop();
}

}
