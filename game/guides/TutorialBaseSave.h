#pragma once

#include "game/services/SaveRecords.h"

namespace Tolvane {

// Whether a lesson within a level has been learned. Record "TUTORIAL:" and the lesson's name.
struct TutorialBaseSave : ISaveObject {
    bool isActive = false;  // has been begun
    bool isFinished = false;
    int progress = 0;
    BOOST_DESCRIBE_CLASS(TutorialBaseSave, (), (isActive, isFinished, progress), (), ())
};

}
