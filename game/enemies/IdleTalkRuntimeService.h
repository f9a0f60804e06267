#pragma once

namespace Tolvane {

// What hero and enemies say when nothing happens.
class IdleTalkRuntimeService {
public:
    static void OnRoomStarted() {}
    static void StopRoom() {}
};

}
