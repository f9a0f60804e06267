#pragma once

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "game/services/GameServices.h"
#include "game/services/PlayerProfileManager.h"
#include "game/services/SaveController.h"
#include "game/services/SaveCrypto.h"
#include "tests/engine/EngineTest.h"

namespace Tolvane {

using namespace Engine;

// An engine without a window, with a player who is new and content of the test's own.
class GameTest : public EngineTest {
protected:
    void SetUp() override {
        WriteContent("settings/Build.xml", R"(<BuildSettings packageIdentifier="test"
            saveKey="AAECAwQFBgcICQoLDA0ODxAREhMUFRYXGBkaGxwdHh8=" saveSalt="AAECAwQFBgcICQoLDA0ODw=="/>)");
        StartGame();
    }
    void TearDown() override {
        GameServices::SetSaveStorage(nullptr);
        // They read what belongs to a test, also to one that has failed in the middle.
        Random::SetSource(nullptr);
        Clock::SetSource(nullptr);
    }
    void StartGame() {
        Start({"Start"});
        SaveCrypto::Init();
        GameServices::SetSaveStorage(std::make_shared<FileJsonSaveStorage>());
        PlayerProfileManager::Init();
        SaveController::Init(0, false);
    }
    // Before the table is first used.
    void WriteTable(const std::string& name, std::string_view text) { WriteContent("tables/" + name + ".csv", text); }

    // Chance follows a script: shares of the range that is drawn from, 0 for its lowest value, 0.5 for its middle.
    // Drawing more often than that fails the test.
    static void Draw(std::vector<double> shares) {
        Random::SetSource([shares = std::move(shares), next = std::size_t(0)]() mutable { return shares.at(next++); });
    }
};

}
