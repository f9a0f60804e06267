/*
 * Tells whether the player has turned away from the game, from the focus and pause events that a
 * lasting listener component gathers.
 */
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
    // A hidden game computes no frames, and may be in front again before anybody asks.
    void OnPauseChanged(bool isPaused) override { wasHidden |= isPaused && !AdsManager::IsShowing(); }
    // A pause thus stays visible through the first frame after the return.
    void OnAfterFrame() override { wasHidden = false; }
    bool isElsewhere = false, wasHidden = false;
    BOOST_DESCRIBE_CLASS(AttentionListener, (Component), (), (), ())
};
ENGINE_COMPONENT(AttentionListener)

}

bool Attention::IsElsewhere() {
    // Created at the first call, so earlier focus changes go unnoticed.
    static Lasting<AttentionListener> listener("[ATTENTION]");
    return listener.Get().isElsewhere || listener.Get().wasHidden;
}

}
