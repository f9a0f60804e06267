#pragma once

#include <string_view>

namespace Tolvane {

// The way of a run: from the menu into the level, to victory or defeat, and back.
class GameFlowService {
public:
    // The scene is up: the menu, the login page, or at once the run that was asked for before the scene was loaded.
    static void OnGameSceneReady();
    // After a login without a new scene: what the scene could not know about the player is made up for.
    static void EnterMenuAfterLogin();
    // No run outlives the scene it was played in. Whoever has closed the game in the middle finds his coins as if he
    // had left the stage; the tickets for a floor come back.
    static void SettleLastRun();

    // What the lobby has put into the game state: a level, a floor, or a floor that is settled at once.
    static void BeginWantedRun();
    static void LeaveMenuForWantedRun();
    static void StartGameFromMainMenu();  // once MainMenuFlowService has let the player in
    // A floor of the tower that is settled without being played.
    static void RunTrialSweepInstantSettlement();
    static void ShowLevelComplete(int experience);
    static void ShowGameOver();
    static void OpenFailPanel();
    static void ReviveAfterGameOver();
    static void ExitToMenu();
    // Begins the present level again, without settling what was found so far.
    static void ReplayLevel();

    static void SetGameState(bool isGameActive, bool isPopupOpen, std::string_view currentPageName);
    static void SetCurrentPage(std::string_view currentPageName, bool isPopupOpen);
};

}
