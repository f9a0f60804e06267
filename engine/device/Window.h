#pragma once

#include <string>

namespace Engine {

enum class Display {
    Window,    // on the screen
    Pictures,  // drawn into memory; needs no display server
    None,      // nothing is drawn
};

// The window, or what stands in for it, and its OpenGL ES 3 context.
class Window {
public:
    // Throws when a window is wanted and the machine can't show one. Falls back from Pictures to None.
    static Display Open(const std::string& title, Display wanted, int width, int height);
    static void Close();
    static void SetIcon(const std::string& file);
    static void Present();
    static void SetVerticalSync(bool isOn);
    static int FrameRate();  // of the screen, in a second

    // Hands input to the input devices, and tells the application of focus, pause and the end.
    static void ReadEvents();
    static void WaitForEvents(double seconds);  // until one comes, at most so long
    static bool IsHidden();                     // minimised, or behind another application on a phone

    static Display Mode();
    static int ContextNumber();  // of the present OpenGL context, another one each time; 0: there is none
    static int Width();          // in pixels
    static int Height();
    static void Resize(int width, int height);
};

}
