#pragma once

namespace Engine {

// The sound device. Without one everything plays silently.
class Audio {
public:
    static void Start();
    static void Stop();
};

}
