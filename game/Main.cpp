/*
 * Starts, runs and stops the application; a standard exception during the start is printed, and
 * the program ends with 1.
 */
#include <cstdio>
#include <exception>

#include "game/flow/Startup.h"

int main() {
    using Engine::Application;
    try {
        Application::Start(Tolvane::GameApplication());
    } catch (const std::exception& error) {
        std::fprintf(stderr, "Lantern Post can't start: %s\n", error.what());
        return 1;
    }
    Application::Run();
    Application::Stop();
}
