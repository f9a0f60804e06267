#pragma once

#include "engine/core/Event.h"
#include "engine/core/Vector.h"
#include "game/guides/TutorialBaseSave.h"
#include "game/guides/TutorialID.h"
#include "game/interface/bubbles/ITutorial.h"

namespace Tolvane {

using namespace Engine;

class BaseEnemyBehavior;
class LineNavigationArrowCase;
class TutorialLabelBehaviour;

// Beat the first enemy of the room, then leave through the gate, which stays closed until then. Arrows show the way.
class FirstLevelTutorial : public ITutorial, public Referable {
public:
    explicit FirstLevelTutorial(TutorialID tutorialId = TutorialID::FirstLevel) : tutorialId(tutorialId) {}

    TutorialID ID() const override { return tutorialId; }
    bool IsActive() const override { return Record().isActive; }
    bool IsFinished() const override { return Record().isFinished; }
    bool IsInitialised() const override { return isInitialised; }
    int Progress() const override { return Record().progress; }

    void Init() override { isInitialised = true; }
    void StartTutorial() override;  // with every start of the level; nothing happens once it is finished
    void FinishTutorial() override;
    void Unload() override;

    // Who is to be beaten; empty while no lesson is given.
    BaseEnemyBehavior* Enemy() const;
    Event<> EnemyBeaten, Finished;

private:
    TutorialBaseSave& Record() const;
    void OnEnemyDied(BaseEnemyBehavior* enemy);
    void ShowArrow(Vector3 target);
    void HideArrow();
    void HideLabel();
    void StopListening();

    TutorialID tutorialId;
    bool isInitialised = false;
    Ref<BaseEnemyBehavior> enemyBehavior;
    Ref<LineNavigationArrowCase> arrowCase;
    Ref<TutorialLabelBehaviour> tutorialLabelBehaviour;
};

}
