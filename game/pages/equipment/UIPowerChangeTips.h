#pragma once

#include <cstdint>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/text/Label.h"
#include "game/interface/framework/UIPage.h"

namespace Tolvane {

using namespace Engine;

class ItemData;

// Tells how the hero's power has changed: counts from the old number to the new one, stays a moment and hides itself.
// Presses go through it.
class UIPowerChangeTips : public UIPage {
public:
    // Nothing to see when both are equal.
    static void Show(std::int64_t previousPower, std::int64_t currentPower);
    void Play(std::int64_t previousPower, std::int64_t currentPower);

    // Whether raising this weapon changes the hero's power: it stands in a quick slot.
    static bool IsCurrentlyEquippedWeapon(const ItemData* item);

    void Init() override;
    void PlayShowAnimation() override { canvasGroup->SetAlpha(1); }
    void PlayHideAnimation() override;
    int SortingOrder() const override { return 320; }

private:
    Routine Count();
    void SetText(std::int64_t shownPower);

    Ref<Label> txtDes;
    Ref<CanvasGroup> canvasGroup;
    RoutineHandle counting;
    std::int64_t startPower = 0, targetPower = 0;
    BOOST_DESCRIBE_CLASS(UIPowerChangeTips, (UIPage), (), (), (txtDes, canvasGroup))
};

}
