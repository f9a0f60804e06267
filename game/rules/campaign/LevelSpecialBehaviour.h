#pragma once

#include "engine/scene/Asset.h"

namespace Tolvane {

using namespace Engine;

// What is special about one level, such as the tutorial of the first.
class LevelSpecialBehaviour : public SettingsAsset {
public:
    // Lessons are the same for everybody, however often he has failed.
    virtual bool IsLesson() const { return false; }

    virtual void OnLevelInitialised() = 0;  // once a run, before the first room
    virtual void OnLevelLoaded() = 0;       // with every room
    virtual void OnLevelUnloaded() = 0;
    virtual void OnLevelStarted() = 0;  // the hero may move
    virtual void OnLevelFailed() = 0;   // the revive page opens
    virtual void OnLevelCompleted() = 0;
    virtual void OnRoomEntered() = 0;
    virtual void OnRoomLeaved() = 0;
    BOOST_DESCRIBE_CLASS(LevelSpecialBehaviour, (SettingsAsset), (), (), ())
};

}
