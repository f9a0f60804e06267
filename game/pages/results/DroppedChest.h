#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// The parcel that a won level gives, as the victory page shows it.
class DroppedChest : public Component {
public:
    void Show(int chestItemId, int tier);
    // It hops in from the right, lands like jelly, and its glow begins to breathe.
    Routine BounceIn();
    // There is no place for it.
    Routine Dim();

    Button& LookButton() const { return *icon->GetComponent<Button>(); }

    void OnFrame() override;

private:
    Ref<Image> icon;
    Ref<CanvasGroup> glow;
    Ref<Label> nameText, levelText;
    bool isGlowing = false;
    BOOST_DESCRIBE_CLASS(DroppedChest, (Component), (), (), (icon, glow, nameText, levelText))
};

}
