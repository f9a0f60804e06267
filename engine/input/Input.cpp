#include "engine/input/Input.h"

#include <SDL2/SDL.h>

#include "engine/Application.h"

namespace Engine {

void Input::Sample() {
    if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        if (event.type == SDL_QUIT) Application::Quit();
}

}
