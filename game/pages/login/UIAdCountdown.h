#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// What is seen in place of an advertisement: seconds running down over the whole screen. It can be closed early, which
// earns nothing.
class UIAdCountdown : public Component {
public:
    static void Show(float seconds, std::function<void(bool isWatched)> onClosed);

private:
    Routine Run(float seconds);
    void Close(bool isWatched);
    void OnCloseClicked() { Close(false); }

    Ref<Label> secondsText;
    Ref<Button> closeButton;
    std::function<void(bool)> onClosed;
    BOOST_DESCRIBE_CLASS(UIAdCountdown, (Component), (), (), (secondsText, closeButton))
};

}
