#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <functional>
#include <string>
#include <string_view>

#include "engine/Application.h"
#include "engine/core/Event.h"
#include "engine/input/Keys.h"
#include "engine/ui/RectTransform.h"

namespace Tolvane {

using namespace Engine;

// Plays the real game through its own controls, as fast as it can be computed: fingers at places on the screen, found
// by the names of the objects there. Pictures go to build/pictures/play.
class GamePlayer {
public:
    // A new player, or one whose data lies in the folder already.
    explicit GamePlayer(const std::filesystem::path& dataFolder, int width = 540, int height = 960);
    ~GamePlayer();
    GamePlayer(const GamePlayer&) = delete;

    void Wait(float seconds);
    // False when it did not come true in that time.
    bool WaitUntil(const std::function<bool()>& condition, float atMostSeconds);

    // The first page after the login and after every run.
    bool WaitForLobby();
    // From there into the level.
    bool StartLevel();
    // And back by the pause, whatever it costs.
    bool LeaveLevel();
    // Before it has earned anything.
    void CloseAdvertisement();

    // Presses what a "/"-path or a name leads to, if it can be seen and is not covered.
    bool Tap(std::string_view objectName) { return Press(objectName, 0); }
    bool Press(std::string_view objectName, float seconds);
    void Press(const RectTransform& rect, float seconds = 0);
    void Press(Vector2 pixel, float seconds = 0);
    // Without looking first, as a hurried hand does.
    void PressAtOnce(Vector2 pixel, float seconds = 0);
    static Vector2 PlaceOf(std::string_view objectName);  // the middle of what is shown
    // As fingers do it: the last movement and the release arrive in one frame.
    void Flick(Vector2 from, Vector2 way, float seconds = 0.08f);
    // From the middle of one thing to the middle of another.
    bool Drag(std::string_view objectName, std::string_view targetName);
    // From now on he steers with a gamepad and touches nothing.
    void TakeGamepad() { hasGamepad = true; }
    void Press(GamepadButton button);
    // Holds the on-screen stick, or that of the gamepad; zero lets go.
    void Steer(Vector2 direction);

    void Picture(const std::string& name);

    // WINDOW=1080x1920+80 tries out another window, with 80 pixels below a notch.
    static void SetWindow(ApplicationSettings& settings, int width, int height);

    Event<> FrameEnded;

private:
    void Frame();
    void Look(Vector2 pixel);  // until he has seen what lies there
    static SceneObject* FindShown(std::string_view name);

    bool isSteering = false, hasGamepad = false;
    Vector2 thumb;
};

}
