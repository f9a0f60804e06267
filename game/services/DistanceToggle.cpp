/*
 * Keeps a list of things to show near the player; a watcher on the player compares their distances
 * every fifth frame and calls those whose visibility has to change. The list holds bare pointers,
 * so a thing must leave it before it is destroyed.
 */
#include "game/services/DistanceToggle.h"

#include <algorithm>
#include <vector>

#include "engine/scene/ComponentType.h"

namespace Tolvane {

using namespace Engine;

namespace {

constexpr int FramesBetweenLooks = 5;

std::vector<IDistanceToggle*> toggles;
Ref<SceneObject> player;

void Look() {
    // Those who hear of it may leave the list.
    for (IDistanceToggle* toggle : std::vector(toggles)) {
        // A toggle that an earlier call removed in this round is still in the copy, so it is
        // looked for in the live list before it is touched.
        if (std::ranges::find(toggles, toggle) == toggles.end() || !toggle->IsShowing()) continue;
        bool isNear = DistanceToggle::IsInRange(*toggle);
        if (isNear == toggle->IsVisible()) continue;
        if (isNear) toggle->PlayerEnteredZone();
        else toggle->PlayerLeavedZone();
    }
}

// Lives on the player.
class DistanceWatcher : public Component {
public:
    void OnFrame() override {
        if (++frames % FramesBetweenLooks == 0 && DistanceToggle::IsActive()) Look();
    }

private:
    int frames = 0;
    BOOST_DESCRIBE_CLASS(DistanceWatcher, (Component), (), (), ())
};
ENGINE_COMPONENT(DistanceWatcher)

}

void DistanceToggle::Init(SceneObject& newPlayer) {
    player = &newPlayer;
    player->GetOrAddComponent<DistanceWatcher>();
    Enable();
    // Looks at once, so that the first state does not wait for the watcher's fifth frame.
    Look();
}

void DistanceToggle::AddObject(IDistanceToggle* toggle) { toggles.push_back(toggle); }
void DistanceToggle::RemoveObject(IDistanceToggle* toggle) { std::erase(toggles, toggle); }

bool DistanceToggle::IsInRange(const IDistanceToggle& toggle) {
    // Without a player nothing counts as near.
    if (!player) return false;
    return (toggle.DistancePointPosition() - player->Position()).Length() <= toggle.ShowingDistance();
}

}
