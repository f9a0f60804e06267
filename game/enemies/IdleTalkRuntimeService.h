#pragma once

namespace Tolvane {

// What hero and enemies say now and then, in bubbles above their heads.
class IdleTalkRuntimeService {
public:
    static void OnRoomStarted() {}
    static void StopRoom() {}
};

}
