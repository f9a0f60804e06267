#pragma once

#include <string>

namespace Engine {

// For components on an animator's own object: hears the events of the clips that it plays, by their names in the clip.
class IClipEventReceiver {
public:
    virtual ~IClipEventReceiver() = default;
    virtual void OnClipEvent(const std::string& name) = 0;
};

}
