#pragma once

#include <functional>
#include <utility>

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

// What the lobby shows.
struct MainMenuDisplayState {
    int Diamonds = 0, Coins = 0;
    int Experience = 0;  // within the level
    int Level = 1;
    int NextLevelExperience = 0;
    int WorldIndex = 0, LevelIndex = 0;
    bool IsBossLevel = false;
    bool ShowMainCampaignLoopText = false;
    int MainCampaignLoopCurrent = 0, MainCampaignLoopTotal = 0;
};

enum class MainMenuTab { Shop, Equip, Main, Reward };

// From the lobby into a run.
class MainMenuFlowService {
public:
    // With which tab the next lobby opens. Every way back from a run loads the lobby anew.
    static void SetFirstTab(MainMenuTab tab) { firstTab = tab; }
    static MainMenuTab TakeFirstTab() { return std::exchange(firstTab, MainMenuTab::Main); }

    static MainMenuDisplayState BuildDisplayState();

    // Both ask for room in the backpack first; without it nothing changes. The operation runs just before the start.
    // What then begins to play is up to GameFlowService.
    static void StartGameFromMainMenu(const std::function<void()>& beforeStart = {});
    struct TrialStart {
        std::function<void()> beforeStart;
        int rowId = 0;         // 0: the floor the player stands at
        bool isSweep = false;  // settled at once, without playing
        bool opensChestByItself = false;
        bool hasChestBonus = false;
    };
    static void StartTrialChallengeFromMainMenu(const TrialStart& start);
    // From a scene with a menu alone: the game scene follows behind the black layer.
    static void LoadGameScene();
    // What is to be played or settled stands in the game state.
    static inline Event<> RunWanted;

private:
    static inline MainMenuTab firstTab = MainMenuTab::Main;
};

}
