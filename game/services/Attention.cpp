#include "game/services/Attention.h"

#include "engine/scene/ComponentType.h"
#include "game/services/Lasting.h"
#include "game/services/platform/AdsManager.h"

namespace Tolvane {

using namespace Engine;

namespace {

class AttentionListener : public Component {
public:
    void OnFocusChanged(bool hasFocus) override { isElsewhere = !hasFocus && !AdsManager::IsShowing(); }
    bool isElsewhere = false;
    BOOST_DESCRIBE_CLASS(AttentionListener, (Component), (), (), ())
};
ENGINE_COMPONENT(AttentionListener)

}

bool Attention::IsElsewhere() {
    static Lasting<AttentionListener> listener("[ATTENTION]");
    return listener.Get().isElsewhere;
}

}
