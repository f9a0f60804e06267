#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/text/Label.h"

namespace Tolvane {

using namespace Engine;

// A parcel of ChestReplacementPanel: its picture and size, and how long it still takes if its lock is running,
// or that it is ready.
class ParcelChoice : public Component {
public:
    void Show(int chestItemId);
    void ShowSlot(int index);
    // It goes: pale and crossed out.
    void SetMakingRoom(bool isGoing);

    void OnFrame() override;

private:
    Ref<Image> icon;
    Ref<Label> tierText;
    Ref<SceneObject> timeSign;
    Ref<Label> timeText;
    Ref<CanvasGroup> parcel;
    Ref<SceneObject> cross;
    int slot = -1;  // where it lies; -1 for the new one
    BOOST_DESCRIBE_CLASS(ParcelChoice, (Component), (), (), (icon, tierText, timeSign, timeText, parcel, cross))
};

}
