#pragma once

#include "engine/core/Event.h"

namespace Tolvane {

using namespace Engine;

// A window that is no page of its own but lies over one. It tells when it opens and closes.
class IPopupWindow {
public:
    virtual ~IPopupWindow() = default;

    static inline Event<IPopupWindow*> OnPopupWindowOpened, OnPopupWindowClosed;
};

}
