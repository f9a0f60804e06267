#pragma once

#include <filesystem>
#include <functional>
#include <string>
#include <vector>

#include "engine/core/Rect.h"
#include "engine/device/Window.h"

namespace Engine {

// What a game tells the engine before it starts.
struct ApplicationSettings {
    std::string title;
    std::string icon;  // a picture in the content's folder
    std::string packageIdentifier;
    std::filesystem::path contentFolder = "content";
    // Where saves go, and where files lie that are laid over packaged ones. Empty: the places the system has for them.
    std::filesystem::path dataFolder, applicationDataFolder;
    Display display = Display::Window;
    int width = 1080, height = 1920;
    Insets notch;                   // in pixels; tries out a screen with covered edges
    bool runsInBackground = false;  // goes on while its window is hidden

    std::vector<std::string> scenes;  // the first one is loaded at the start
    // Operations that run outside any scene, in order. They may make persistent objects.
    std::vector<std::function<void()>> atProcessStart, beforeFirstScene, afterFirstScene;
};

// Starts the engine, runs its frames, ends it.
class Application {
public:
    static void Start(ApplicationSettings settings);  // throws when there is no window to be had
    static void Run();                                // until somebody quits
    static void RunFrame(double realSeconds);         // one frame that took so long; tests drive the game with it
    static bool IsInFrame();                          // what happens together may be only half done
    static void Stop();                               // destroys everything; Start may follow
    // Automatic play shows only the frames it wants to look at.
    static void SetDrawing(bool isOn);

    static void Quit();                                  // ends Run after this frame
    static void LeaveAtOnce();                           // saves and ends the process: the screen is gone
    static void SetFrameRateLimit(int framesPerSecond);  // 0: as the screen
    static bool RunsInBackground();

    // From the device: tells every component.
    static void ChangeFocus(bool hasFocus);
    static void ChangePause(bool isPaused);
    // Time that passed while the game stood still: the unscaled clock has it, no frame does.
    static void AddBackgroundTime(double seconds);
};

}
