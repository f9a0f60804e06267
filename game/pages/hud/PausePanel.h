#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/core/Standstill.h"
#include "engine/ui/CanvasGroup.h"
#include "game/interface/framework/PopUpPanel.h"

namespace Tolvane {

using namespace Engine;

// Holds the run while it is open: go on, change the settings, or leave the level. Time stands still meanwhile.
class PausePanel : public Component {
public:
    void Init();
    void Open();
    // At once; time goes on.
    void Reset();

    static inline Event<> MenuWanted;  // the level has been left

private:
    void OnResumeClicked();
    void OnLeaveClicked();
    void OnSettingsClicked();
    void OnReturnClicked();
    void Leave();
    void LeaveLevel();
    void ShowMain();
    // The incoming panel pushes the other one away; it comes from the left with a negative distance.
    void Switch(CanvasGroup& outgoing, CanvasGroup& incoming, float distance);

    std::optional<Standstill> standstill;
    Ref<PopUpPanel> popUp;
    Ref<CanvasGroup> main, settings;
    RoutineHandle switching;
    BOOST_DESCRIBE_CLASS(PausePanel, (Component), (), (), ())
};

}
