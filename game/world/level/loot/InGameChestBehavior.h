#pragma once

#include "engine/ui/Image.h"
#include "game/world/level/loot/AbstractChestBehavior.h"

namespace Tolvane {

using namespace Engine;

// Opens while the hero stands beside it. A circle shows how far it is.
class InGameChestBehavior : public AbstractChestBehavior {
public:
    void SetOpenDuration(float duration) { openDuration = duration; }
    void Init(const std::vector<DropData>& drop) override;

protected:
    void BeginOpening() override;
    void StopOpening() override;

private:
    Routine OpenSlowly();
    void ShowCircle(bool isShown) { fillCircleImage->Object().Parent()->SetActive(isShown); }

    float openDuration = 3;
    Ref<Image> fillCircleImage;  // its parent is the whole circle
    RoutineHandle openRoutine;
    BOOST_DESCRIBE_CLASS(InGameChestBehavior, (AbstractChestBehavior), (), (), (openDuration, fillCircleImage))
};

}
