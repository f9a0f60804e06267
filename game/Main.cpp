#include "game/flow/Startup.h"

int main() {
    Engine::Application::Start(Tolvane::GameApplication());
    Engine::Application::Run();
    Engine::Application::Stop();
}
