#pragma once

#include <cstdlib>

// How long a frame lasts where tests play. FPS=15 ./test play is the game on a cheap phone.
inline const double FrameSeconds = std::getenv("FPS") ? 1 / std::atof(std::getenv("FPS")) : 0.02;
