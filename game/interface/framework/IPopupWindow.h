#pragma once

#include "engine/core/Event.h"

namespace Tolvane {

// A window that is no page of its own but lies over one. It tells when it opens and closes.
class IPopupWindow {
public:
    virtual ~IPopupWindow() = default;

    static inline Engine::Event<IPopupWindow*> OnPopupWindowOpened, OnPopupWindowClosed;
};

}
