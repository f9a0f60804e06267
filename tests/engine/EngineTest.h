/*
 * Gives each test a started engine whose files lie in a temporary folder. The constructor prepares
 * the content, SetUp starts the engine, and the destructor stops it before deleting the folder.
 * Tests that need a restart call Application::Stop and then start again on the same folder.
 */
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <string>
#include <thread>

#include "engine/Application.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"
#include "tests/FrameRate.h"

namespace Engine {

// An engine without a window, an empty scene "Start", and a content folder of its own to write into.
class EngineTest : public testing::Test {
protected:
    EngineTest() {
        std::string pattern = (std::filesystem::temp_directory_path() / "engine-test-XXXXXX").string();
        // mkdtemp replaces the six X in the buffer itself, which is why the pattern is a writable
        // string.
        folder = mkdtemp(pattern.data());
        WriteContent("scenes/Start.xml", "<Scene/>");
        // Needs the content folder that the line above created. The source is relative, so the
        // tests must run from the directory holding "content".
        std::filesystem::copy_file("content/layers.xml", folder / "content/layers.xml");
    }
    ~EngineTest() override {
        Application::Stop();
        std::filesystem::remove_all(folder);
    }

    void SetUp() override { Start({"Start"}); }
    void Start(std::vector<std::string> scenes, Display display = Display::None) {
        ApplicationSettings settings;
        settings.packageIdentifier = "test";
        settings.contentFolder = folder / "content";
        settings.dataFolder = folder / "data";
        settings.applicationDataFolder = folder / "overlay";
        settings.display = display;
        settings.scenes = std::move(scenes);
        Application::Start(std::move(settings));
    }
    void WriteContent(const std::string& path, std::string_view text) {
        std::filesystem::path file = folder / "content" / path;
        std::filesystem::create_directories(file.parent_path());
        std::ofstream(file) << text;
    }
    static void RunFrames(int count, double seconds = FrameSeconds) {
        for (int i = 0; i < count; ++i) Application::RunFrame(seconds);
    }
    // For what another thread or process does. A busy machine may take long; false if it doesn't happen at all.
    template <class Condition>
    static bool RunFramesUntil(Condition condition) {
        auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
        // Asked before the first frame, so a condition that already holds runs none.
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            RunFrames(1);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }

    std::filesystem::path folder;
};

}
