#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"

namespace Tolvane {

using namespace Engine;

// Lets a panel pop in over a dimmed page and shrink away again, also while the game is paused. Its object holds both
// and is off while the panel is closed:
//
//     <Object name="Settings" rect="fill" active="false">
//         <PopUpPanel mask="BG" content="SetPanel" maskAlpha="0.86"/>
class PopUpPanel : public Component {
public:
    void Open();
    void Close();
    void CloseAtOnce();

private:
    void SetPressable(bool isPressable);  // what is leaving is only seen
    void StopMoving();
    void ShowContent(float alpha, float scale);

    Ref<Image> mask;
    Ref<CanvasGroup> content;
    float maskAlpha = 0.7f;
    RoutineHandle maskFade, contentMove;
    BOOST_DESCRIBE_CLASS(PopUpPanel, (Component), (), (), (mask, content, maskAlpha))
};

}
