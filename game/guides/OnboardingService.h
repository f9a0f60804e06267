#pragma once

#include "engine/scene/Component.h"
#include "game/guides/GuideNeeds.h"
#include "game/guides/GuideStep.h"

namespace Engine {
class RectTransform;
}

namespace Tolvane {

using namespace Engine;

class TutorialDialogBoxBehaviour;

// Leads the player through the menu, bubble by bubble: to put on a new weapon, upgrade, recycle, make gear, climb the
// tower. It looks at what he owns, chooses the guide that helps him most, and listens to the pages for what he does. A
// press on anything else ends the guide until something changes. What he has learned stays learned; what he has read
// twice without following it never comes again. Only new weapons are always worth another look.
//
// It outlives every scene. Guides are for the menu: nothing happens during a run.
class OnboardingService : public Component {
public:
    // With the first game scene.
    static void Bootstrap();
    // A run has ended in whatever way: the next guide may come.
    static void NotifyGameplaySessionFinished();

    void OnCreated() override;
    void OnFrame() override;

private:
    void ListenToPages();  // OnboardingNotices.cpp

    // ---- which guide ----
    void EvaluateAndRefreshPendingGuide();
    TutorialID SelectHighestPriorityGuide() const;
    bool IsWanted(TutorialID guide) const;
    bool IsUnderWay() const;
    void SetPendingGuide(TutorialID guide);
    void RefreshGuideRedDots() const;
    void OnSaveLoaded();

    // ---- its steps ----
    int StepNumber() const;
    const GuideStep* CurrentStep() const { return GuideStep::Find(pendingGuideId, StepNumber()); }
    void TryShowStep(const GuideStep& step);
    bool StandsStill(const RectTransform& target);
    void WatchStep(const GuideStep& step);
    void TapTarget();
    void ShowGuideDialog(const GuideStep& step, RectTransform& target);
    void ClearActiveGuideVisuals();
    void CancelActiveGuide(const char* reason);

    // ---- what the player does ----
    void OnPlayerDid(PlayerAction action);
    void OnPlayerBegan(PlayerAction action);  // its result comes a little later
    void EndGuide();
    bool PointsAt(const ItemData& item) const;

    TutorialID pendingGuideId = TutorialID::None;
    GuideNeeds needs;
    bool needsAreStale = true;

    bool isStepOpen = false, isAwaitingResult = false;
    Ref<RectTransform> activeTarget;
    Ref<TutorialDialogBoxBehaviour> activeDialog;
    float activeGuideExpireTime = 0, readAtTime = 0;
    float vainSeconds = 0;
    Vector3 cornerOfTarget;
    Vector2 shownOnScreen;

    static inline Ref<OnboardingService> instance;
    BOOST_DESCRIBE_CLASS(OnboardingService, (Component), (), (), ())
};

}
