#pragma once

namespace Tolvane {

enum class TutorialID;

// A lesson within a level. Its progress lies in the record "TUTORIAL:" and its name.
class ITutorial {
public:
    virtual ~ITutorial() = default;
    virtual TutorialID ID() const = 0;
    virtual bool IsActive() const = 0;  // has been begun
    virtual bool IsFinished() const = 0;
    virtual bool IsInitialised() const = 0;
    virtual int Progress() const = 0;

    virtual void Init() = 0;
    virtual void StartTutorial() = 0;
    virtual void FinishTutorial() = 0;
    virtual void Unload() = 0;
};

}
