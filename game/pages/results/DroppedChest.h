#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

// The parcel that a won level gives, as the victory page shows it.
class DroppedChest : public Engine::Component {
public:
    void Show(int chestItemId, int tier);
    // It hops in from the right, lands like jelly, and its glow begins to breathe.
    Engine::Routine BounceIn();
    // There is no place for it.
    Engine::Routine Dim();

    void OnFrame() override;

private:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::CanvasGroup> glow;
    Engine::Ref<Engine::Label> nameText, levelText;
    bool isGlowing = false;
    BOOST_DESCRIBE_CLASS(DroppedChest, (Engine::Component), (), (), (icon, glow, nameText, levelText))
};

}
