/*
 * Rolls a label from the number it shows to a new one within half a second of unscaled time.
 */
#include "game/interface/widgets/RollingCounter.h"

#include "engine/core/Motion.h"
#include "engine/core/Numbers.h"
#include "engine/core/Time.h"
#include "engine/scene/ComponentType.h"
#include "game/rules/tables/LocalizedNumberFormatter.h"

namespace Tolvane {

using namespace Engine;

ENGINE_COMPONENT(RollingCounter)

namespace {

constexpr float RollSeconds = 0.5f;

}

void RollingCounter::Show(int amount) {
    // Nothing but 0 has been shown so far, so there is nothing to roll from.
    if (!isRolling && displayed == 0 && target == 0) {
        target = amount;
        return Write(amount);
    }
    if (amount == target) return;
    target = amount;
    // A change in mid-roll goes on from the number on the label, without a jump.
    start = displayed;
    startTime = Time::UnscaledNow();
    isRolling = true;
}

void RollingCounter::OnFrame() {
    if (!isRolling) return;
    float part = Clamp01((Time::UnscaledNow() - startTime) / RollSeconds);
    // The double keeps the difference from overflowing, and the last step lands exactly on the
    // target.
    int amount = part < 1 ? Numbers::ToInteger(start + (double(target) - start) * Motion::Smooth(part)) : target;
    isRolling = part < 1;
    if (amount != displayed) Write(amount);
}

void RollingCounter::Write(int amount) {
    displayed = amount;
    GetComponent<Label>()->SetText(LocalizedNumberFormatter::Format(amount));
}

}
